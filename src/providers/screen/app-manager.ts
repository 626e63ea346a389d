import { Injectable, inject } from '@angular/core';
import { App } from '@capacitor/app';
import { Platform } from '@ionic/angular/platform';
import { AppConstants } from '../../models/app-constants';
import { Feedback } from './feedback';
import { fetchFileUrl, fetchFileUrlFromS3Url } from '../formats/file-address';
import { removeSpecialCharacters } from '../formats/file-name';
import { sortData, sortDatawithKey } from '../formats/lists';
import { LeavingProvider } from './leaving';
import { getUserRoleName } from '../formats/names';
import { randomStr } from '../formats/random-id';
import { isASCII, isValidEmailId, removeNonAsciiChara } from '../formats/text-checks';
import { chagneDateFormat, getCurrentTimeStamp, timeAgo } from '../formats/time-stamp';

const { ALERT_TXT } = AppConstants;
/** Below the priorities with which the screen framework closes the dialog or menu on top. */
const BACK_BUTTON_PRIORITY = 10;

/**
 * What every screen needs. The classes below it add one subject each: `StoredSession`, and `Feedback` to the user. Here are
 * the way back, and small helpers by the names under which screens know them.
 */
@Injectable({ providedIn: 'root' })
export class AppManagerProvider extends Feedback {
  private readonly platform = inject(Platform);
  private readonly leaving = inject(LeavingProvider);

  readonly getCurrentTimeStamp = getCurrentTimeStamp;
  readonly chagneDateFormat = chagneDateFormat;
  readonly timeAgo = timeAgo;
  readonly randomStr = randomStr;
  readonly sortData = sortData;
  readonly sortDatawithKey = sortDatawithKey;
  readonly isValidEmailId = isValidEmailId;
  readonly isASCII = isASCII;
  readonly removeNonAsciiChara = removeNonAsciiChara;
  readonly removeSpecialCharacters = removeSpecialCharacters;
  readonly fetchFileUrl = fetchFileUrl;
  readonly fetchFileUrlFromS3Url = fetchFileUrlFromS3Url;
  readonly getUserRoleName = getUserRoleName;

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
