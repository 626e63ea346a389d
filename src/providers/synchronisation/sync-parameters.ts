import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DbHelperProvider } from '../documents/db-helper';
import { StorageProvider } from '../device/storage';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { SyncInfo, SyncParameters, readSyncInfo } from './sync-info';

type Failure = 'error' | 'unreachable';

const NONE: SyncParameters = { gatewayUrl: '', gatewayUser: '', gatewayPassword: '', baseUrl: '', noticeKey: '' };

/** What a synchronisation has to know of the server: fetched once in a session, and each user's own. */
@Injectable({ providedIn: 'root' })
export class SyncParametersProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly server = inject(WebServiceHelperProvider);
  private readonly storage = inject(StorageProvider);

  private owner?: string;
  private fetching?: Promise<SyncParameters | Failure>;

  /**
   * Completes with nothing once the parameters are in place, with "error" when the server refuses them, and with
   * "unreachable" when it can't be asked.
   */
  async callSyncGatewayInfoApiFromServer(): Promise<Failure | undefined> {
    if (this.owner !== AppConstants.USERNAME) this.forget();
    this.owner = AppConstants.USERNAME;
    const fetching = (this.fetching ??= this.fetch(this.owner));
    const parameters = await fetching;
    if (this.fetching !== fetching) return 'error';
    if (typeof parameters === 'object') {
      this.apply(parameters);
      return undefined;
    }
    this.fetching = undefined;
    return parameters;
  }

  /** For log-out: nobody goes on with somebody else's rights. Notices of maintenance concern everybody. */
  forget(): void {
    this.owner = undefined;
    this.fetching = undefined;
    this.apply({ ...NONE, noticeKey: AppConstants.MAINTENANCE_URL });
  }

  /** Finds out whether the server still accepts the user, who may have other credentials for its gateway. */
  async checkToken(): Promise<Failure | undefined> {
    const parameters = await this.fetch(AppConstants.USERNAME);
    return typeof parameters === 'object' ? undefined : parameters;
  }

  private async fetch(username: string): Promise<SyncParameters | Failure> {
    const token = await this.storage.get('token');
    if (!token) return 'error';
    const reply = await this.server.CallRestWebService<SyncInfo>(AppConstants.GET_SYNC_INFO, { username }, token);
    if (!reply.ok) return (reply.status ?? 500) < 500 ? 'error' : 'unreachable';
    const info = reply.body.response?.data;
    return (info && readSyncInfo(info)) || 'error';
  }

  private apply(parameters: SyncParameters): void {
    AppConstants.SYNC_GATEWAY_URL = parameters.gatewayUrl;
    AppConstants.SYNC_GATEWAY_USER = parameters.gatewayUser;
    AppConstants.SYNC_GATEWAY_USERPWD = parameters.gatewayPassword;
    AppConstants.BASE_URL = parameters.baseUrl || this.server.apiUrl;
    AppConstants.MAINTENANCE_URL = parameters.noticeKey;
    this.database.initializeRemoteDb();
  }
}
