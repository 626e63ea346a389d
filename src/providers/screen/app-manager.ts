import { Injectable, inject } from '@angular/core';
import { App } from '@capacitor/app';
import { Platform } from '@ionic/angular/platform';
import { AppConstants } from '../../models/app-constants';
import { Feedback } from './feedback';
import { LeavingProvider } from './leaving';

const { ALERT_TXT } = AppConstants;
/** Below the priorities with which the screen framework closes the dialog or menu on top. */
const BACK_BUTTON_PRIORITY = 10;

/**
 * What every screen needs. The classes below it add one subject each: `StoredSession`, and `Feedback` to the user. Here is
 * the way back.
 */
@Injectable({ providedIn: 'root' })
export class AppManagerProvider extends Feedback {
  private readonly platform = inject(Platform);
  private readonly leaving = inject(LeavingProvider);

  /** Takes over the device's back button. */
  deviceBackClicked(): void {
    this.platform.backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, () => {
      if (this.progressloading || this.overlays.closeDialog()) return;
      void (this.showLoaderStatus ? this.navigation.pop() : this.showPopUpForExit());
    });
  }

  /** The action of a header's back arrow: leaves the page in view, after the question that belongs to it. */
  async backClicked(): Promise<void> {
    if (await this.leaving.mayLeaveTop()) await this.navigation.pop();
  }

  /** The action of a header's home button: leaves all pages, after the questions that belong to them. */
  async homeButtonClicked(): Promise<void> {
    if (await this.leaving.mayLeaveAll()) await this.returnUserToHomePage();
  }

  /** Goes back from the page in view; from the first page, out of the application. */
  async showPopUpForExit(): Promise<void> {
    const page = await this.navigation.topPage();
    if (!page) await this.showAlert('', AppConstants.ErrorMessage.SOME_THING_WRONG);
    else if (page === 'LoginPage') exitApp();
    else if (page === 'DashboardPage') await this.ShowConfirmAlert();
    else await this.backClicked();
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
}

function exitApp(): void {
  App.exitApp().catch(() => undefined);
}
