import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { NewDocument, Stored } from '../../models/document';
import type { ImageModel } from '../../models/File/image-model';
import type { PdfModel } from '../../models/File/pdf-model';
import { AppManagerProvider } from '../app-manager/app-manager';
import { getCurrentTimeStamp } from '../app-manager/time-stamp';
import { channelOf, channelOfFile } from './channel';
import type { DocumentCopy, StoreDocument } from './document-copy';
import { newDocumentId } from './document-id';
import { imageRecord, pdfRecord, storedName } from './file-records';
import { LiveCopy } from './live-copy';
import { OPEN_STORE, Store } from './open-store';
import { Queues } from './queues';
import type { Selector } from './selector';
import { shared } from './shared';
import type { Conflict, Revision, Written } from './store-engine';

export type { Written } from './store-engine';

/** The server's document database, as the worker reaches it. */
export interface RemoteDatabase {
  readonly url: string;
  readonly username: string;
  readonly password: string;
}

/** The fields to set, or what works them out from the document as it is stored now. */
export type FieldChange<T> = Partial<T> | ((current: Stored<T>) => Partial<T>);

/**
 * Writes and reads single documents, and keeps the in-memory copy of all of them. The store opens when it is first
 * needed. Operations complete, they don't fail: a write that was refused says so, and nothing of it is stored; one that
 * was accepted shows in the copy when it completes.
 */
@Injectable({ providedIn: 'root' })
export class DbHelperProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly openStore = inject(OPEN_STORE);
  private readonly copy = new LiveCopy(() => this.open());
  private readonly queues = new Queues();
  private opening?: Promise<Store>;

  /** Absent until the synchronisation parameters are known. */
  remotedb?: RemoteDatabase;

  initializeRemoteDb(): void {
    const { SYNC_GATEWAY_URL, SYNC_GATEWAY_USER, SYNC_GATEWAY_USERPWD } = AppConstants;
    this.remotedb = SYNC_GATEWAY_URL
      ? { url: SYNC_GATEWAY_URL, username: SYNC_GATEWAY_USER, password: SYNC_GATEWAY_USERPWD }
      : undefined;
  }

  /** What the store answers, `failure` when it can't be opened or refuses the request. */
  async ask<T, const F>(request: (store: Store) => Promise<T>, failure: F): Promise<T | F> {
    try {
      return await request(await this.open());
    } catch {
      return failure;
    }
  }

  /**
   * Stores a new record and fills in its `_id`, `_rev`, `uid`, `channels` and, when empty, `cdt`. The parent is the user
   * name, the ship's key or the inspection's id that the record's type asks for.
   */
  createDocument(document: NewDocument, parentDocId = ''): Promise<Written | 'fail'> {
    return this.create(document, (id) => channelOf(document.type, id, parentDocId));
  }

  /** Writes the whole record; its `_rev` has to be the current one, and takes the result's `rev` for the next write. */
  updateDocument(document: NewDocument): Promise<Written | 'fail'> {
    document.mdt = getCurrentTimeStamp();
    return this.dbput(document);
  }

  /**
   * Sets some fields of a stored document and leaves the others as they are at that moment, whoever wrote them: the way
   * to change what several screens, users or devices work on.
   */
  changeDocument<T extends object = StoreDocument>(id: string, change: FieldChange<T>): Promise<Written | 'fail'> {
    return this.queues.run(id, async () => {
      const first = await this.writeChange(id, change);
      const result = first === 'conflict' ? await this.writeChange(id, change) : first;
      return result === 'conflict' ? 'fail' : result;
    });
  }

  /** Completes with nothing when the store refuses. */
  async deleteDocument(document: Revision): Promise<Written | undefined> {
    const { _id, _rev } = document;
    const result = await this.queues.run(_id, () => this.write(_id, (store) => store.remove({ _id, _rev })));
    return typeof result === 'object' ? result : undefined;
  }

  /** Deletes the documents in their current revisions; "fail" when one of them remains. */
  async deleteBatch(documents: readonly Revision[]): Promise<'' | 'fail'> {
    const deleted = await this.ask(
      (store) => store.removeAll(documents.map(({ _id, _rev }) => ({ _id, _rev }))),
      false,
    );
    await this.bringCopyUpToDate();
    return deleted ? '' : 'fail';
  }

  /** "fail" when there is no such document. */
  async getRecordById<T extends object = StoreDocument>(id: string): Promise<Stored<T> | 'fail'> {
    return ((await this.ask((store) => store.get(id), undefined)) as Stored<T> | undefined) ?? 'fail';
  }

  async getAttachmentsById<T extends object = StoreDocument>(id: string): Promise<Stored<T> | 'fail'> {
    return (
      ((await this.ask((store) => store.get(id, { attachments: true }), undefined)) as Stored<T> | undefined) ?? 'fail'
    );
  }

  /** Asks the store itself, in ascending order of ids; the documents belong to the caller. */
  getDataFromLocalDb<T extends object = StoreDocument>(selector: Selector): Promise<{ docs: Stored<T>[] } | 'fail'> {
    return this.ask(async (store) => ({ docs: (await store.find(selector)) as Stored<T>[] }), 'fail');
  }

  /** Writes the whole record as it is now. */
  async dbput(document: NewDocument): Promise<Written | 'fail'> {
    const record = asStored(document);
    if (!record?._id) return 'fail';
    const { _id } = record;
    const result = await this.queues.run(_id, () => this.write(_id, (store) => store.put(record)));
    return result === 'conflict' ? 'fail' : result;
  }

  /** For a photo that lies in the device's folders; the next synchronisation uploads it. */
  createImageDocForMobile(localPath: string, parentDocId: string, imageType: string): Promise<Written | 'fail'> {
    const name = storedName(localPath.slice(localPath.lastIndexOf('/') + 1));
    return this.createFileDocument(imageRecord(name, `thumb_${name}`, parentDocId), imageType);
  }

  /** For a PDF file that lies in the device's folder; the next synchronisation uploads it. */
  createPdfDocForMobile(
    pdfDocName: string,
    parentDocId: string,
    pdfType: string,
    display_name = '',
    is_from_initial = true,
  ): Promise<Written | 'fail'> {
    const record = pdfRecord(storedName(pdfDocName), parentDocId, display_name, is_from_initial);
    return this.createFileDocument(record, pdfType);
  }

  /** Gives a copy of an image document, emptied of its ids, to another parent; both describe the same files. */
  createImageDocumentWithNewChannel(
    document: ImageModel,
    parentDocId: string,
    imageType: string,
  ): Promise<Written | 'fail'> {
    document.parent_doc_id = parentDocId;
    return this.createFileDocument(document, imageType);
  }

  /** The documents of the copy, in its order: the copy's own records. */
  get allDbRecord(): readonly StoreDocument[] {
    return this.copy.documents.all;
  }

  /** The copy, for queries. */
  get documents(): DocumentCopy {
    return this.copy.documents;
  }

  /** Whether changes of the store reach the copy; they do from its first full read on. */
  get handlechangestart(): boolean {
    return this.copy.isLive;
  }

  /** Fills the copy. Completes with nothing when it holds documents already, with "false" when the store can't be read. */
  readonly prepareGlobalData = shared(async (): Promise<'true' | 'false' | undefined> => {
    return this.documents.size ? undefined : this.getAllRecordForSync();
  });

  /** Reads the whole copy again; it stays as it is, and "false" comes back, when the store can't be read. */
  async getAllRecordForSync(): Promise<'true' | 'false'> {
    return this.copy.readAll().then(
      () => 'true',
      () => 'false',
    );
  }

  async getAllRecord(hideLoader: boolean): Promise<'true' | 'false'> {
    this.appManager.showLoader();
    const outcome = await this.getAllRecordForSync();
    if (hideLoader) this.appManager.hideLoader();
    return outcome;
  }

  /** Completes when the copy holds all that the store has accepted until now, by a pull for example. */
  async bringCopyUpToDate(): Promise<void> {
    await this.copy.catchUp().catch(() => undefined);
  }

  private open(): Promise<Store> {
    this.opening ??= this.openStore().catch((error: unknown) => {
      this.opening = undefined;
      throw error;
    });
    return this.opening;
  }

  private createFileDocument(record: ImageModel | PdfModel, owner: string): Promise<Written | 'fail'> {
    return this.create(record, () => channelOfFile(owner, record.parent_doc_id));
  }

  /** In one write, so that no document is ever without its channel. */
  private async create(document: NewDocument, channel: (id: string) => string): Promise<Written | 'fail'> {
    document._id ||= newDocumentId();
    document.uid = document._id;
    document.cdt ||= getCurrentTimeStamp();
    document.channels = channel(document._id);
    const result = await this.dbput(document);
    if (result !== 'fail') document._rev = result.rev;
    return result;
  }

  private async writeChange<T extends object>(
    id: string,
    change: FieldChange<T>,
  ): Promise<Written | Conflict | 'fail'> {
    const current = await this.getRecordById<T>(id);
    if (current === 'fail') return 'fail';
    const fields = typeof change === 'function' ? change(current) : change;
    const record = asStored({ ...current, mdt: getCurrentTimeStamp(), ...fields });
    return record ? this.write(id, (store) => store.put(record)) : 'fail';
  }

  /** Completes when the copy shows what came of the write. */
  private async write(
    id: string,
    request: (store: Store) => Promise<Written | Conflict>,
  ): Promise<Written | Conflict | 'fail'> {
    const result = await this.ask(request, 'fail');
    if (typeof result === 'object') await this.bringCopyUpToDate();
    else await this.copy.restore(id).catch(() => undefined);
    return result;
  }
}

/** The record as JSON has it: what a screen adds to it for its own use and JSON can't hold isn't stored. */
function asStored(record: NewDocument): NewDocument | undefined {
  try {
    return JSON.parse(JSON.stringify(record)) as NewDocument;
  } catch {
    return undefined;
  }
}
