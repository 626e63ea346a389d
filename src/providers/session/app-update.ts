import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { InstalledAppProvider } from '../device/installed-app';
import { NavigationProvider } from '../screen/navigation';
import { WebServiceHelperProvider } from '../server/web-service-helper';

/** What the update service knows of the latest published version. */
interface LatestVersion {
  readonly data?: {
    /** 0 leaves the update to the user. */
    readonly a_force?: number;
    readonly a_v_code?: number;
    /** An HTML fragment. */
    readonly notes?: string;
  } | null;
}

/** Points out a newer version of the application to the users of phones and tablets. */
@Injectable({ providedIn: 'root' })
export class AppUpdateProvider {
  private readonly installedApp = inject(InstalledAppProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly server = inject(WebServiceHelperProvider);

  async checkForPlayStoreLatestVersion(): Promise<void> {
    const app = await this.installedApp.getInfo();
    if (!app) return;
    const request = getAppUpdateRequestParam(app.versionCode, app.versionNumber);
    const reply = await this.server.CallRestAppUpdateWebService<LatestVersion>(
      AppConstants.GET_PLAYSTORE_VERSION,
      request,
    );
    const latest = reply.ok ? reply.body.data : undefined;
    if (!latest || !isHigherVersionAvailable(app.versionCode, latest.a_v_code)) return;
    // The answer may take minutes: whoever has logged in meanwhile is left to work.
    if ((await this.navigation.topPage()) === 'LoginPage') await this.openAppUpdatePopup(latest.a_force, latest.notes);
  }

  private async openAppUpdatePopup(isForceUpdate?: number, releaseNotes = ''): Promise<void> {
    const answer = await this.navigation.openModal('AppUpdatePopupPage', { isForceUpdate, releaseNotes });
    if (answer === 'update') await this.installedApp.openStoreListing();
  }
}

function getAppUpdateRequestParam(versionCode: number, versionNumber: string) {
  return {
    gap_code: 'IHM',
    platform: 1,
    is_baidu: 0,
    version: versionNumber,
    v_code: versionCode,
    d_id: 'XXX',
    d_id2: 'XXX',
  };
}

function isHigherVersionAvailable(installedCode: number, offeredCode = 0): boolean {
  return installedCode > 0 && installedCode < offeredCode;
}
