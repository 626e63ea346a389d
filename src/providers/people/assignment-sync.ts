import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { AppManagerProvider } from '../screen/app-manager';
import { Sync1Provider } from '../synchronisation/sync1';

const { ErrorMessage, LoaderMessage } = AppConstants;

/** Brings to the device what the server has changed about who works on which ship. */
@Injectable({ providedIn: 'root' })
export class AssignmentSyncProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly sync = inject(Sync1Provider);

  /** Whether a synchronisation stands in the way at the moment; the user has then been told. */
  isRefused(): boolean {
    if (this.sync.syncIsInProcess) this.appManager.presentToast('Sync is in process. Please wait!');
    return this.sync.syncIsInProcess;
  }

  /** True once the change is there; otherwise the user has been told, and a later synchronisation brings it. */
  async startSynchronousSync(): Promise<boolean> {
    if (this.isRefused()) return false;
    this.sync.syncIsInProcess = true;
    this.sync.setPercentage(0);
    this.appManager.showProgressLoader(LoaderMessage.SYNC_MESSAGE, 'ASSIGN');
    const outcome = await this.sync.replicateRemoteDbToLocalDbForUserProfile('ASSIGN', 'LastAccessed');
    this.appManager.hideProgressLoader();
    if (outcome !== 'complete') this.appManager.showFailure(ErrorMessage.SYNC_FAIL);
    return outcome === 'complete';
  }
}
