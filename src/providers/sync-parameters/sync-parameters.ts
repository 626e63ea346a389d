import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DbHelperProvider } from '../db-helper/db-helper';
import { StorageProvider } from '../storage/storage';
import { WebServiceHelperProvider } from '../web-service-helper/web-service-helper';
import { SyncInfo, SyncParameters, readSyncInfo } from './sync-info';

const NONE: SyncParameters = { gatewayUrl: '', gatewayUser: '', gatewayPassword: '', baseUrl: '', noticeKey: '' };

/** What a synchronisation has to know of the server: fetched once in a session, and each user's own. */
@Injectable({ providedIn: 'root' })
export class SyncParametersProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly server = inject(WebServiceHelperProvider);
  private readonly storage = inject(StorageProvider);

  private owner?: string;
  private fetching?: Promise<SyncParameters | undefined>;

  /** Completes with nothing once the parameters are in place, with "error" when the server refuses them. */
  async callSyncGatewayInfoApiFromServer(): Promise<'error' | undefined> {
    if (this.owner !== AppConstants.USERNAME) this.forget();
    this.owner = AppConstants.USERNAME;
    const fetching = (this.fetching ??= this.fetch(this.owner));
    const parameters = await fetching;
    if (this.fetching !== fetching) return 'error';
    if (parameters) {
      this.apply(parameters);
      return undefined;
    }
    this.fetching = undefined;
    return 'error';
  }

  /** For log-out: nobody goes on with somebody else's rights. */
  forget(): void {
    this.owner = undefined;
    this.fetching = undefined;
    this.apply(NONE);
  }

  private async fetch(username: string): Promise<SyncParameters | undefined> {
    const token = await this.storage.get<string>('token');
    if (!token) return undefined;
    const reply = await this.server.CallRestWebService<SyncInfo>(AppConstants.GET_SYNC_INFO, { username }, token);
    const info = reply.ok ? reply.body.response?.data : undefined;
    return info ? readSyncInfo(info) : undefined;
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
