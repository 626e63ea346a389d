import { Injectable } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { DocumentCopy, StoreDocument } from '../store/document-copy';
import { SingleDocuments } from './single-documents';
import type { RemoteDatabase } from '../store/gateway';
import { shared } from '../store/turns';

/**
 * Everything that is stored goes through here. `SingleDocuments` writes and reads one document at a time,
 * here stands the in-memory copy of them all.
 */
@Injectable({ providedIn: 'root' })
export class DbHelperProvider extends SingleDocuments {
  /** Absent until the synchronisation parameters are known. */
  remotedb?: RemoteDatabase;

  initializeRemoteDb(): void {
    const { SYNC_GATEWAY_URL, SYNC_GATEWAY_USER, SYNC_GATEWAY_USERPWD } = AppConstants;
    this.remotedb = SYNC_GATEWAY_URL
      ? { url: SYNC_GATEWAY_URL, username: SYNC_GATEWAY_USER, password: SYNC_GATEWAY_USERPWD }
      : undefined;
  }

  /** The documents of the copy, in its order: the copy's own records. */
  get allDbRecord(): readonly StoreDocument[] {
    return this.copy.documents.all;
  }

  /** The copy, for queries. */
  get documents(): DocumentCopy {
    return this.copy.documents;
  }

  /** Rises whenever the copy holds something new. */
  readonly changes = this.copy.changes.asReadonly();

  /** Fills the copy. Completes with nothing when it holds documents already, with "false" when the store can't be read. */
  readonly prepareGlobalData = shared(async (): Promise<'true' | 'false' | undefined> => {
    return this.documents.size ? undefined : this.getAllRecordForSync();
  });

  /** Has the copy hold everything; it stays as it is, and "false" comes back, when the store can't be read. */
  async getAllRecordForSync(): Promise<'true' | 'false'> {
    return this.copy.readAll().then(
      () => 'true',
      () => 'false',
    );
  }
}
