import { Injectable, inject } from '@angular/core';
import { App } from '@capacitor/app';
import { Platform } from '@ionic/angular/platform';
import { AppConstants } from '../../models/app-constants';
import type { PageName } from '../../models/page-parameters';
import { Events } from './events';
import { LEAVING_QUESTIONS } from './back-button';
import { dataURLtoFile } from './data-url';
import { Feedback } from './feedback';
import { fetchFileUrl, fetchFileUrlFromS3Url } from './file-address';
import { removeSpecialCharacters } from './file-name';
import { filterItems, sortData, sortDatawithKey } from './lists';
import { getCheckResultColorCode, getReportSupportingDocName, getUserRoleName } from './names';
import { randomNumber, randomStr } from './random-id';
import { isASCII, isNumber, isValidEmailId, removeNonAsciiChara } from './text-checks';
import { chagneDateFormat, getCurrentTimeStamp, getCurrentYear, timeAgo } from './time-stamp';

const { ALERT_TXT } = AppConstants;
/** Below the priorities with which the screen framework closes the dialog or menu on top. */
const BACK_BUTTON_PRIORITY = 10;

/**
 * What every screen needs. The classes below it add one subject each: `StepCounters` of the wizards, `StoredSession`,
 * `Feedback` to the user. Here are the way back, and small helpers by the names under which screens know them.
 */
@Injectable({ providedIn: 'root' })
export class AppManagerProvider extends Feedback {
  private readonly platform = inject(Platform);
  private readonly events = inject(Events);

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
  /** Where diagnostic messages would go; this build writes none. */
  readonly ConsoleLog: (title: string, message: unknown) => void = () => undefined;

  /** Read-only forms set it to false: the next way back asks nothing. */
  showBackBtnPopup = true;
  private isGoingBack = false;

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
}

function exitApp(): void {
  App.exitApp().catch(() => undefined);
}
