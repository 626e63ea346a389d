import { inject } from '@angular/core';
import type { NewDocument, Stored } from '../../models/document';
import { getCurrentTimeStamp } from '../screen/time-stamp';
import { channelOf } from './channel';
import type { StoreDocument } from './document-copy';
import { newDocumentId } from './document-id';
import { LiveCopy } from './live-copy';
import { OPEN_STORE, Store } from './open-store';
import { Queues } from './queues';
import type { Selector } from './selector';
import type { Conflict, Revision, Written } from './store-engine';

/** The fields to set, or what works them out from the document as it is stored now. */
export type FieldChange<T> = Partial<T> | ((current: Stored<T>) => Partial<T>);

/**
 * Writes and reads single documents. The store opens when it is first needed. Operations complete, they don't fail: a
 * write that was refused says so, and nothing of it is stored; one that was accepted shows in the copy when it completes.
 */
export abstract class SingleDocuments {
  private readonly openStore = inject(OPEN_STORE);
  private readonly queues = new Queues();
  private opening?: Promise<Store>;
  protected readonly copy = new LiveCopy(() => this.open());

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

  /** In one write, so that no document is ever without its channel. */
  protected async create(document: NewDocument, channel: (id: string) => string): Promise<Written | 'fail'> {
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
