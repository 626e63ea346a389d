import { Injectable, inject } from '@angular/core';
import { AlertController, LoadingController, ToastController } from '@ionic/angular';
import { escapeMarkup, messageMarkup } from './message-markup';

export type ToastPosition = 'top' | 'middle' | 'bottom';

export interface AlertLook {
  readonly cssClass?: string;
  /** Whether a tap beside the alert closes it; true unless told otherwise. */
  readonly backdropDismiss?: boolean;
}

const OPEN_DIALOG = ':is(ion-alert, ion-action-sheet, ion-modal, ion-popover):not(.overlay-hidden)';
const TOAST_DURATION = 3000;
/** Longer than any request may take: a loader that nobody hid goes away by itself. */
const LOADER_DURATION = 5 * 60_000;

/** Opens the screen framework's loaders, alerts and toasts. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly loaders = inject(LoadingController);
  private readonly alerts = inject(AlertController);
  private readonly toasts = inject(ToastController);

  openLoader(text: string): Promise<HTMLIonLoadingElement> {
    return present(this.loaders.create({ message: escapeMarkup(text), duration: LOADER_DURATION }));
  }

  /** Completes with the text of the pressed button, or with `undefined` when the alert is left without one. */
  async ask<Button extends string>(
    title: string,
    message: string,
    buttons: readonly Button[],
    look: AlertLook = {},
  ): Promise<Button | undefined> {
    const content = { header: title, message: messageMarkup(message) };
    const choices = buttons.map((text) => ({ text, role: text }));
    const alert = this.alerts.create({ ...content, ...look, buttons: choices });
    const closing = alert.then((element) => element.onWillDismiss());
    await present(alert);
    const { role } = await closing;
    return buttons.find((button) => button === role);
  }

  async openToast(message: string, position: ToastPosition): Promise<void> {
    const toast = await this.toasts.create({ message: escapeMarkup(message), position, duration: TOAST_DURATION });
    await toast.present();
  }

  /** Closes the dialog on top if a tap beside it would; tells whether there is one. */
  closeDialog(): boolean {
    const dialog = [...document.querySelectorAll<HTMLIonModalElement>(OPEN_DIALOG)].at(-1);
    if (dialog?.backdropDismiss) void dialog.dismiss();
    return dialog !== undefined;
  }
}

/** An overlay appears a moment after it is asked for: until then a shield keeps a second press from the page. */
async function present<Overlay extends HTMLIonLoadingElement | HTMLIonAlertElement>(
  creation: Promise<Overlay>,
): Promise<Overlay> {
  const shield = document.createElement('div');
  shield.style.cssText = 'position: fixed; inset: 0; z-index: 100000';
  document.body.append(shield);
  try {
    const overlay = await creation;
    await overlay.present();
    return overlay;
  } finally {
    shield.remove();
  }
}
