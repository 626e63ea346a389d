import { inject } from '@angular/core';
import type { NewDocument, Stored } from '../../models/document';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';
import type { StoreDocument } from '../store/document-copy';
import type { Revisions } from '../store/gateway';
import { UnsentFile } from './unsent-file';
import { UnsentWork } from './unsent-work';
import { LiveCopy } from './live-copy';
import { readable, storable } from './readable';
import { OPEN_STORE, Store, StoreConnection } from '../store/open-store';
import { Refused, isRefused, refusalOf } from '../store/refusals';
import type { Selector, TypedSelector } from '../store/selector';
import { Queue } from '../store/turns';
import {
  FieldChange,
  Made,
  NextRevision,
  Revision,
  Step,
  Write,
  Written,
  deletion,
  nextRevisions,
  stepOf,
} from '../store/writes';

/** So often is a write tried that others get ahead of. */
const ATTEMPTS = 5;

/**
 * Writes and reads documents. Operations complete, they don't fail: a write that was refused says why, and nothing of it
 * is stored; one that was accepted shows in the copy when it completes.
 */
export abstract class SingleDocuments {
  private readonly unsentFile = inject(UnsentFile);
  private readonly connection = new StoreConnection(this.unsentFile.guard(inject(OPEN_STORE)));
  private readonly unsent = inject(UnsentWork);
  private readonly writing = new Queue();
  protected readonly copy = new LiveCopy(this.connection);

  /** What the store answers, `failure` when it can't be opened or refuses the request. */
  ask<T, const F>(request: (store: Store) => Promise<T>, failure: F): Promise<T | F> {
    return this.connection.request(request).catch(() => failure);
  }

  /**
   * Stores a new record and fills in its `_id`, `_rev`, `uid`, `channels` and, when empty, `cdt`. The parent is the user
   * name, the ship's key or the inspection's id that the record's type asks for.
   */
  createDocument<T extends NewDocument>(create: T, parent = ''): Promise<Made<T> | Refused> {
    return this.writeOne<T>({ create, parent });
  }

  /**
   * Sets some fields of a stored document and leaves the others as they are at that moment, whoever wrote them: the way
   * to change what several screens, users or devices work on.
   */
  changeDocument<T extends object = StoreDocument>(change: string, fields: FieldChange<T>): Promise<Made<T> | Refused> {
    return this.writeOne<T>({ change, fields: fields as FieldChange<StoreDocument> });
  }

  /**
   * Stores all of it or nothing: what belongs together never stands there by halves. A new record is filled in as by
   * `createDocument`; one that others have to name gets its `_id` from `newDocumentId` before. Other devices receive the
   * documents in this order: the one that makes the others visible comes last. Hands back what each write has made.
   */
  async writeTogether(writes: readonly Write[]): Promise<readonly Made[] | Refused> {
    const results = await this.write(writes.map(onReadable).map(stepOf));
    if (isRefused(results)) return results;
    writes.forEach((write, index) => {
      if ('create' in write) write.create._rev = results[index]?.rev;
    });
    return results;
  }

  /** The record's `_rev` has to be the current one. */
  async deleteDocument(document: Revision): Promise<Written | Refused> {
    return firstOf(await this.write([deletion(document)]));
  }

  /** "fail" when there is no such document, or when it is of another type than the one asked for. */
  getRecordById<T extends KnownType>(id: string, type: T): Promise<Stored<DocumentsByType[T]> | 'fail'>;
  getRecordById(id: string): Promise<StoreDocument | 'fail'>;
  async getRecordById(id: string, type?: string): Promise<StoreDocument | 'fail'> {
    const [document] = await this.ask((store) => store.find({ _id: id }), []);
    return document && (!type || document.type === type) ? readable(document) : 'fail';
  }

  /** Asks the store itself, in ascending order of ids; the documents belong to the caller. */
  getDataFromLocalDb<T extends KnownType>(
    selector: TypedSelector<T>,
  ): Promise<{ docs: Stored<DocumentsByType[T]>[] } | 'fail'>;
  getDataFromLocalDb<T extends object = StoreDocument>(selector: Selector): Promise<{ docs: Stored<T>[] } | 'fail'>;
  getDataFromLocalDb(selector: Selector): Promise<{ docs: StoreDocument[] } | 'fail'> {
    return this.ask(async (store) => ({ docs: (await store.find(selector)).map(readable) }), 'fail');
  }

  /**
   * Completes when the copy holds all that the store has accepted until now, by a pull for example; with false when the
   * store can't be read.
   */
  async bringCopyUpToDate(): Promise<boolean> {
    return this.copy.catchUp().then(
      () => this.copy.isLive,
      () => false,
    );
  }

  protected async writeOne<T extends object = StoreDocument>(write: Write): Promise<Made<T> | Refused> {
    return firstOf(await this.writeTogether([write])) as Made<T> | Refused;
  }

  /** One write after the other; what another window or a synchronisation changes in between makes it start anew. */
  private write(steps: readonly Step[]): Promise<readonly Made[] | Refused> {
    return this.writing.run(async () => {
      const made = new Map<string, Made>();
      for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
        const remaining = steps.filter(({ id }) => !made.has(id));
        const answer = await this.connection.request((store) => writeOnNewest(store, remaining)).catch(refusalOf);
        if (isRefused(answer)) return answer;
        const written = answer.results.filter((result) => result !== 'conflict');
        for (const result of written) made.set(result.id, result);
        const kept = this.unsentFile.add(beforeAndAfter(written, answer.stored), (revisions) =>
          this.ask((store) => store.revisions(revisions), []),
        );
        if (answer.results.includes('conflict')) continue;
        this.unsent.add([...made.values()].flatMap((change) => channelOfChange(change, answer.stored)));
        await Promise.all([kept, this.bringCopyUpToDate()]);
        return steps.map(({ id }) => made.get(id) ?? unchanged(id, answer.stored));
      }
      return 'fail';
    });
  }
}

/** A change that is worked out from the document sees it as all readers do. */
function onReadable(write: Write): Write {
  if (!('change' in write) || typeof write.fields !== 'function') return write;
  const fieldsOf = write.fields as (current: StoreDocument) => object | Refused;
  const fields = (current: StoreDocument) => {
    const read = readable(current);
    const changed = fieldsOf(read);
    return isRefused(changed) ? changed : storable(changed, read, current);
  };
  return { ...write, fields } as Write;
}

async function writeOnNewest(store: Store, steps: readonly Step[]) {
  const stored = await store.find({ _id: { $in: steps.map(({ id }) => id) } });
  const revisions = nextRevisions(steps, stored);
  if (isRefused(revisions)) return revisions;
  const results = (await store.write(revisions)).map((result, index) => madeOf(result, revisions[index]));
  return { stored, results };
}

function madeOf(result: Written | 'conflict', revision?: NextRevision): Made | 'conflict' {
  if (result === 'conflict' || !revision || '_deleted' in revision) return result;
  return { ...result, document: readable({ ...revision, _rev: result.rev } as StoreDocument) };
}

function unchanged(id: string, stored: readonly StoreDocument[]): Made {
  const document = stored.find(({ _id }) => _id === id);
  return { ok: true, id, rev: document?._rev ?? '', document: document && readable(document) };
}

/** What the documents were, and what they have become. */
function beforeAndAfter(written: readonly Made[], stored: readonly StoreDocument[]): Revisions {
  const before = new Map(stored.map(({ _id, _rev }) => [_id, _rev]));
  return Object.fromEntries(written.map(({ id, rev }) => [id, [before.get(id) ?? [], rev].flat()]));
}

/** A deleted document goes the way that it came. */
function channelOfChange({ id, document }: Made, stored: readonly StoreDocument[]): string | [] {
  return (document ?? stored.find(({ _id }) => _id === id))?.channels ?? [];
}

function firstOf(results: readonly Made[] | Refused): Made | Refused {
  return isRefused(results) ? results : (results[0] ?? 'fail');
}
