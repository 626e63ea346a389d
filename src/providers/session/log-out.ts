import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { AppManagerProvider } from '../screen/app-manager';
import { DeviceFacts } from '../device/device-facts';
import { NavigationProvider } from '../screen/navigation';
import { FileSyncProvider } from '../synchronisation/file-sync';
import { SyncParametersProvider } from '../synchronisation/sync-parameters';
import { Sync1Provider } from '../synchronisation/sync1';

const { ErrorMessage, LoaderMessage } = AppConstants;
const REFUSALS = {
  documents: 'The server does not accept some of what was recorded on this device.',
  user: 'The server does not accept your login any more.',
};
const [LEAVE, STAY] = ['Log out', 'Stay logged in'];
/** Lets the progress dialog appear first. */
const SYNC_DELAY = 1000;

/** Ends a session once everything recorded on the device has reached the server, or the user knows what hasn't. */
@Injectable({ providedIn: 'root' })
export class LogOutProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  private readonly files = inject(FileSyncProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly sync = inject(Sync1Provider);
  private readonly syncParameters = inject(SyncParametersProvider);

  async logOutClicked(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      this.appManager.presentToast(ErrorMessage.NO_NEWTROK_FOUND_MESSAGE);
      return;
    }
    if (this.sync.syncIsInProcess) {
      this.appManager.presentToast("Sync already is in process. You can't logout");
      return;
    }
    this.sync.syncIsInProcess = true;
    this.sync.setPercentage(0);
    this.appManager.showProgressLoader(LoaderMessage.SYNC_MESSAGE, 'LOGOUT');
    await new Promise((resolve) => setTimeout(resolve, SYNC_DELAY));
    const outcome = await this.sync.replicateRemoteDbToLocalDbForUserProfile('Logout');
    this.appManager.hideProgressLoader();
    if (outcome !== 'complete' && !this.sync.refused) return this.appManager.showFailure(ErrorMessage.SYNC_FAIL);
    if (await this.mayLeave()) await this.endSession();
  }

  /** Asks when the server hasn't everything. */
  private async mayLeave(): Promise<boolean> {
    const { refused } = this.sync;
    const files = await this.files.filesOnlyHere();
    const left = [
      refused && REFUSALS[refused],
      files.length && `Photos and PDF files that only this device has: ${files.length}.`,
    ].filter(Boolean);
    if (left.length === 0) return true;
    left.push('The rest stays on this device and is sent when somebody synchronises here again.');
    return (await this.appManager.ask('Not everything has been sent', left.join(' '), [LEAVE, STAY])) === LEAVE;
  }

  private async endSession(): Promise<void> {
    this.syncParameters.forget();
    await this.appManager.resetAppData();
    await this.navigation.setRoot('LoginPage');
  }
}
