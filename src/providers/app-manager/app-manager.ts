import { Injectable, inject } from '@angular/core';
import { App } from '@capacitor/app';
import { Platform } from '@ionic/angular/platform';
import { AppConstants } from '../../models/app-constants';
import type { UserRole } from '../../models/app-constants/users';
import type { PageName, PageParameters } from '../../models/page-parameters';
import { Events } from '../events/events';
import { NavigationProvider } from '../navigation/navigation';
import { StorageProvider } from '../storage/storage';
import { LEAVING_QUESTIONS } from './back-button';
import { dataURLtoFile } from './data-url';
import { fetchFileUrl, fetchFileUrlFromS3Url } from './file-address';
import { removeSpecialCharacters } from './file-name';
import { filterItems, sortData, sortDatawithKey } from './lists';
import { getCheckResultColorCode, getReportSupportingDocName, getUserRoleName } from './names';
import { Overlays, type AlertLook, type ToastPosition } from './overlays';
import { randomNumber, randomStr } from './random-id';
import { StepCounters } from './step-counters';
import { isASCII, isNumber, isValidEmailId, removeNonAsciiChara } from './text-checks';
import { chagneDateFormat, getCurrentTimeStamp, getCurrentYear, timeAgo } from './time-stamp';

const { ALERT_TXT, BUTTON_NAMES } = AppConstants;
const CONNECT = 'Connect';
/** Below the priorities with which the screen framework closes the dialog or menu on top. */
const BACK_BUTTON_PRIORITY = 10;

/** What every screen needs: messages and questions, the way back, session values, and small helpers. */
@Injectable({ providedIn: 'root' })
export class AppManagerProvider extends StepCounters {
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly events = inject(Events);
  private readonly navigation = inject(NavigationProvider);
  private readonly storage = inject(StorageProvider);

  readonly getCurrentTimeStamp = getCurrentTimeStamp;
  readonly getCurrentYear = getCurrentYear;
  readonly chagneDateFormat = chagneDateFormat;
  readonly timeAgo = timeAgo;
  readonly randomStr = randomStr;
  readonly randomNumber = randomNumber;
  readonly sortData = sortData;
  readonly sortDatawithKey = sortDatawithKey;
  readonly filterItems = filterItems;
  readonly isValidEmailId = isValidEmailId;
  readonly isNumber = isNumber;
  readonly isASCII = isASCII;
  readonly removeNonAsciiChara = removeNonAsciiChara;
  readonly removeSpecialCharacters = removeSpecialCharacters;
  readonly dataURLtoFile = dataURLtoFile;
  readonly fetchFileUrl = fetchFileUrl;
  readonly fetchFileUrlFromS3Url = fetchFileUrlFromS3Url;
  readonly getUserRoleName = getUserRoleName;
  readonly getCheckResultColorCode = getCheckResultColorCode;
  readonly getReportSupportingDocName = getReportSupportingDocName;

  /** True from the request for a loader until it has gone. */
  showLoaderStatus = false;
  /** Read-only forms set it to false: the next way back asks nothing. */
  showBackBtnPopup = true;

  private loading?: AbortController;
  private progressloading?: AbortController;
  private isGoingBack = false;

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
    return this.overlays.ask(title, message, buttons, look);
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

  /** Takes over the device's back button. */
  deviceBackClicked(): void {
    this.platform.backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, () => {
      if (this.progressloading || this.overlays.closeDialog()) return;
      void (this.showLoaderStatus ? this.leavePage() : this.backClicked());
    });
  }

  /** The action of the back arrow in a wizard's header. */
  async backClicked(): Promise<void> {
    await (this.showBackBtnPopup ? this.showPopUpForExit() : this.leavePage());
  }

  /** Goes back from the page on top, after the question that belongs to it. */
  async showPopUpForExit(): Promise<void> {
    if (this.isGoingBack) return;
    this.isGoingBack = true;
    try {
      const page = await this.navigation.topPage();
      if (!page) await this.showAlert('', AppConstants.ErrorMessage.SOME_THING_WRONG);
      else if (page === 'LoginPage') exitApp();
      else if (page === 'DashboardPage') await this.ShowConfirmAlert();
      else if (await this.mayLeave(page)) await this.leavePage();
    } finally {
      this.isGoingBack = false;
    }
  }

  /** Asks whether to end the application. */
  async ShowConfirmAlert(): Promise<void> {
    const buttons = [ALERT_TXT.TXT_CANCEL, ALERT_TXT.TXT_CONFIRM];
    const answer = await this.ask(ALERT_TXT.TIT_CONFIRMATION, 'Are you sure want to exit app?', buttons);
    if (answer === ALERT_TXT.TXT_CONFIRM) exitApp();
  }

  async returnUserToHomePage(): Promise<void> {
    await this.navigation.setRoot('DashboardPage');
  }

  private async mayLeave(page: PageName): Promise<boolean> {
    const question = LEAVING_QUESTIONS[page];
    if (!question) return true;
    const buttons = [ALERT_TXT.TXT_CONFIRM, ALERT_TXT.TXT_CANCEL];
    if ((await this.ask(ALERT_TXT.TIT_CONFIRMATION, question, buttons)) !== ALERT_TXT.TXT_CONFIRM) return false;
    this.events.clear('imageAfterTagging');
    return (await this.navigation.topPage()) === page;
  }

  private async leavePage(): Promise<void> {
    this.showBackBtnPopup = true;
    await this.navigation.pop();
  }

  /** The stored value, `undefined` when there is none. */
  getLocalData<T>(key: string): Promise<T | undefined> {
    return this.storage.get<T>(key);
  }

  getCurrentUserName(): Promise<string | undefined> {
    return this.storage.get<string>('username');
  }

  /** Without a stored role, the list holds one absent entry. */
  async getCurrentUserRole(): Promise<readonly (UserRole | undefined)[]> {
    const stored = await this.storage.get<UserRole | readonly UserRole[]>('user_role');
    return stored instanceof Array ? stored : [stored];
  }

  /** The channels of a ship owner's ships. */
  async getClientShipChannles(): Promise<readonly string[]> {
    return (await this.storage.get<readonly string[] | ''>('client_ship_list')) || [];
  }

  async getShipChannels(): Promise<readonly string[]> {
    return (await this.storage.get<readonly string[] | ''>('ship_channels')) || [];
  }

  setShipChannels(channels: readonly string[]): void {
    void this.storage.set('ship_channels', channels);
  }

  /** Forgets the session at log-out, but not when this device last synchronised each ship, nor that the terms are accepted. */
  async resetAppData(): Promise<void> {
    const shipSyncStatus = await this.storage.get('LocalShipSyncStatus');
    await this.storage.clear();
    await this.storage.set('LocalShipSyncStatus', shipSyncStatus);
    await this.storage.set('isTermsAccepted', true);
  }

  userRole(): boolean {
    return false;
  }

  /** Where diagnostic messages would go; this build writes none. */
  readonly ConsoleLog: (title: string, message: unknown) => void = () => undefined;
}

function exitApp(): void {
  App.exitApp().catch(() => undefined);
}

async function openDeviceSettings(): Promise<void> {
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
  const settings = { optionAndroid: AndroidSettings.Settings, optionIOS: IOSSettings.App };
  await NativeSettings.open(settings).catch(() => undefined);
}
