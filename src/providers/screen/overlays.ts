import { Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { escapeMarkup, messageMarkup } from './message-markup';

export type ToastPosition = 'top' | 'middle' | 'bottom';

export interface AlertLook {
  readonly cssClass?: string;
  /** A line of its own above the message. */
  readonly subHeader?: string;
  /** Whether a tap beside the alert closes it; true unless told otherwise. */
  readonly backdropDismiss?: boolean;
}

const OPEN_DIALOG = ':is(ion-alert, ion-action-sheet, ion-modal, ion-popover):not(.overlay-hidden)';
const TOAST_DURATION = 3000;
/** What is done sooner shows no loader: its coming and going would take longer than the work. */
const LOADER_DELAY = 500;
/** Longer than any request may take: a loader that nobody hid goes away by itself. */
const LOADER_DURATION = 5 * 60_000;
/** So long after a press, and so many pixels around it, another one belongs to a double tap. */
const DOUBLE_TAP = { time: 400, distance: 40 };

/** Opens the screen framework's loaders, alerts and toasts. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly loaders = inject(LoadingController);
  private readonly alerts = inject(AlertController);
  private readonly toasts = inject(ToastController);
  private lastPress = { clientX: 0, clientY: 0 };

  constructor() {
    document.addEventListener('pointerdown', (press) => (this.lastPress = press), { capture: true });
  }

  /** Covers the screen until the signal; completes when the page can be used again. */
  showLoader(text: string, done: AbortSignal): Promise<void> {
    return behindShield(async () => {
      await delay(LOADER_DELAY, done);
      if (!done.aborted) await this.presentLoader(text, done);
    });
  }

  /** Keeps the second press of a double tap from whatever the first one brings under the finger. */
  async holdBackDoubleTap(): Promise<void> {
    const { time, distance } = DOUBLE_TAP;
    const { clientX, clientY } = this.lastPress;
    const place = `left: ${clientX - distance}px; top: ${clientY - distance}px; padding: ${distance}px`;
    await behindShield(() => delay(time), place);
  }

  /**
   * Completes with the text of the pressed button, or with `undefined` when the alert is left without one. The last button
   * stands out: where something would be lost, it is the one that keeps it.
   */
  async ask<Button extends string>(
    title: string,
    message: string,
    buttons: readonly Button[],
    look: AlertLook = {},
  ): Promise<Button | undefined> {
    const content = { header: title, message: messageMarkup(message) };
    const choices = buttons.map((text) => ({ text, role: text, cssClass: text === buttons.at(-1) ? 'main' : 'other' }));
    const { closing } = await behindShield(async () => {
      const alert = await this.alerts.create({ ...content, ...look, buttons: choices });
      const closing = alert.onWillDismiss();
      await alert.present();
      // Beside the alert, the second press would close it unread.
      void this.holdBackDoubleTap();
      return { closing };
    });
    const { role } = await closing;
    void this.holdBackDoubleTap();
    return buttons.find((button) => button === role);
  }

  /** A failure looks different, and stays long enough to be read twice. */
  async openToast(message: string, position: ToastPosition, isFailure = false): Promise<void> {
    const toast = await this.toasts.create({
      message: escapeMarkup(message),
      position,
      positionAnchor: position === 'bottom' ? footerInView() : undefined,
      duration: isFailure ? 2 * TOAST_DURATION : TOAST_DURATION,
      cssClass: isFailure ? 'failure' : '',
      swipeGesture: position === 'middle' ? undefined : 'vertical',
    });
    toast.addEventListener('ionToastDidDismiss', () => endAnimations(toast));
    await toast.present();
  }

  /** Closes the dialog on top if a tap beside it would; tells whether there is one. */
  closeDialog(): boolean {
    const dialog = [...document.querySelectorAll<HTMLIonModalElement>(OPEN_DIALOG)].at(-1);
    if (dialog?.backdropDismiss) void dialog.dismiss(undefined, 'backdrop');
    return dialog !== undefined;
  }

  private async presentLoader(text: string, done: AbortSignal): Promise<void> {
    const loader = await this.loaders.create({ message: escapeMarkup(text), duration: LOADER_DURATION });
    const closed = loader.onDidDismiss();
    await loader.present();
    if (done.aborted) void loader.dismiss();
    done.addEventListener('abort', () => void loader.dismiss());
    await closed;
  }
}

/**
 * The screen framework never ends the one by which a message can be wiped away: with it, the browser would keep the message,
 * and the page at whose footer that stood.
 */
function endAnimations({ shadowRoot }: HTMLElement): void {
  for (const animation of shadowRoot?.getAnimations() ?? []) animation.cancel();
}

/** The buttons at the lower edge, which a message may not cover. */
function footerInView(): HTMLElement | undefined {
  const footers = [...document.querySelectorAll<HTMLElement>('.ion-page:not(.ion-page-hidden) .footer-bar')];
  return footers.findLast((footer) => footer.offsetParent !== null);
}

/** An overlay appears a moment after it is asked for: until then this keeps a second press from the page. */
async function behindShield<T>(opening: () => Promise<T>, place = 'inset: 0'): Promise<T> {
  const shield = document.createElement('div');
  shield.style.cssText = `position: fixed; z-index: 100000; ${place}`;
  // The second press would take the focus from where the first one has brought it.
  shield.addEventListener('mousedown', (press) => press.preventDefault());
  document.body.append(shield);
  try {
    return await opening();
  } finally {
    shield.remove();
  }
}

/** Ends early at the signal. */
function delay(duration: number, signal?: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    setTimeout(resolve, duration);
    signal?.addEventListener('abort', () => resolve());
  });
}
