import { inject } from '@angular/core';
import { AppLauncher } from '@capacitor/app-launcher';
import { Capacitor } from '@capacitor/core';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import type { Refusal } from '../server/refusal';
import { NavigationProvider } from './navigation';
import { Overlays, type AlertLook, type ToastPosition } from './overlays';
import { StoredSession } from './stored-session';

const { ALERT_TXT, BUTTON_NAMES } = AppConstants;
const { TIT_CONFIRMATION, TXT_CANCEL, TXT_CONFIRM } = ALERT_TXT;
const CONNECT = 'Connect';

/** Loaders, messages and questions. */
export abstract class Feedback extends StoredSession {
  protected readonly overlays = inject(Overlays);
  protected readonly navigation = inject(NavigationProvider);

  /** True from the request for a loader until it has gone. */
  showLoaderStatus = false;

  private loading?: AbortController;
  /** What the loader stands for, the latest last: an alert interrupts it, and gives it back. */
  private readonly works: string[] = [];
  protected progressloading?: AbortController;

  /** Covers the screen while something is under way. A loader that shows already keeps its text. */
  showLoader(text: string = BUTTON_NAMES.PLZ_WAIT): void {
    this.showLoaderStatus = true;
    if (this.loading) return;
    const done = new AbortController();
    this.loading = done;
    void this.overlays.showLoader(text, done.signal).then(() => {
      if (this.loading === done) this.loading = undefined;
      this.showLoaderStatus = this.loading !== undefined;
    });
  }

  /** Covers the screen as long as the work lasts. */
  async during<T>(work: () => Promise<T>, text: string = BUTTON_NAMES.PLZ_WAIT): Promise<T> {
    this.works.push(text);
    this.showLoader(text);
    try {
      return await work();
    } finally {
      this.works.splice(this.works.lastIndexOf(text), 1);
      if (this.works.length === 0) this.hideLoader();
    }
  }

  hideLoader(): void {
    this.loading?.abort();
    this.loading = undefined;
  }

  /** Shows how far a long operation is, until `hideProgressLoader`. */
  showProgressLoader(message: string, type: PageParameters['ProgressPopupPage']['type']): void {
    this.hideProgressLoader();
    const closing = new AbortController();
    this.progressloading = closing;
    const look = { cssClass: 'editSamplePopup', backdropDismiss: false, signal: closing.signal };
    void this.navigation.openModal('ProgressPopupPage', { message, type }, look);
  }

  hideProgressLoader(): void {
    this.progressloading?.abort();
    this.progressloading = undefined;
  }

  presentToast(message: string): void {
    void this.overlays.openToast(message, 'bottom');
  }

  showToast(message: string, position: ToastPosition): void {
    void this.overlays.openToast(message, position);
  }

  /** Says that something went wrong, without standing in the way. */
  showFailure(message: string): void {
    void this.overlays.openToast(message, 'top', true);
  }

  /** Says why something was refused; what has a title of its own, be it empty, has to be read before the user goes on. */
  async tell({ title, message }: Refusal): Promise<void> {
    if (title === undefined) this.showFailure(message);
    else await this.showAlert(title, message);
  }

  /** Completes when the alert is closed. */
  async showAlert(title: string, message: string, look?: AlertLook): Promise<void> {
    await this.ask(title, message, [BUTTON_NAMES.TXT_OK], look);
  }

  async showAlertWithoutTitle(title: string, message: string): Promise<void> {
    await this.showAlert(title, message, { cssClass: 'modficationAlert' });
  }

  /**
   * Completes with the text of the pressed button, or with `undefined` when the alert is left without an answer.
   * Line breaks and bold type in the message work; put a user's or a document's value into it with `escapeMarkup`.
   */
  async ask<Button extends string>(
    title: string,
    message: string,
    buttons: readonly Button[],
    look?: AlertLook,
  ): Promise<Button | undefined> {
    this.hideLoader();
    const answer = await this.overlays.ask(title, message, buttons, look);
    const work = this.works.at(-1);
    if (work) this.showLoader(work);
    return answer;
  }

  /** Whether the user agrees to what is about to happen; `warning` stands above the question. */
  async confirm(question: string, warning?: string): Promise<boolean> {
    const look = { subHeader: warning };
    return (await this.ask(TIT_CONFIRMATION, question, [TXT_CONFIRM, TXT_CANCEL], look)) === TXT_CONFIRM;
  }

  /** For want of a connection: the user goes to the device's settings, or on without one. */
  async showNetworkAlert(title: string, message: string, offlineButton: string): Promise<void> {
    const answer = await this.ask(title, message, [CONNECT, offlineButton], { backdropDismiss: false });
    if (answer === CONNECT) this.showSettings();
    else AppConstants.SETOFFLINE = true;
  }

  showSettings(): void {
    void openDeviceSettings();
  }
}

/** On iPhones an application may open its own settings alone. */
async function openDeviceSettings(): Promise<void> {
  if (Capacitor.getPlatform() === 'ios') {
    await AppLauncher.openUrl({ url: 'app-settings:' }).catch(() => undefined);
    return;
  }
  const { AndroidSettings, NativeSettings } = await import('capacitor-native-settings');
  await NativeSettings.openAndroid({ option: AndroidSettings.Settings }).catch(() => undefined);
}
