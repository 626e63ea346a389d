import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { AppManagerProvider } from '../app-manager/app-manager';
import { NativeApiProvider } from '../native-api/native-api';
import { NavigationProvider } from '../navigation/navigation';
import { Sync1Provider } from '../sync1/sync1';

const { ErrorMessage } = AppConstants;

/** Ends a session. */
@Injectable({ providedIn: 'root' })
export class LogOutProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly sync = inject(Sync1Provider);

  async logOutClicked(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      this.appManager.presentToast(ErrorMessage.NO_NEWTROK_FOUND_MESSAGE);
      return;
    }
    if (this.sync.syncIsInProcess) {
      this.appManager.presentToast(ErrorMessage.SYNC_LOGOUT);
      return;
    }
    await this.endSession();
  }

  private async endSession(): Promise<void> {
    await this.appManager.resetAppData();
    await this.navigation.setRoot('LoginPage');
  }
}
