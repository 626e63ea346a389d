import PouchDB from 'pouchdb-browser';
import type { NewDocument } from '../../models/document';
import { DocumentCopy, StoreDocument } from './document-copy';
import { KeptCopy, KeptDocuments } from './kept-copy';
import { NO_SPACE, unless } from './refusals';
import { Selector } from './selector';
import { CommonQueue, shared } from './turns';
import type { NextRevision, Written } from './writes';

/** The document's revision isn't the one that the write names. */
export type Conflict = 'conflict';

/** The documents that a reader has to look at again. */
export interface Changes {
  readonly ids: readonly string[];
  /** Where to go on from the next time. */
  readonly position: number;
}

export type Database = PouchDB.Database<object>;

/** What the next start has been left, and what has changed since. */
interface Beginning extends KeptDocuments {
  readonly since: PouchDB.Core.ChangesResponse<StoreDocument>;
}

/** No window takes longer to store what it stores at once, in milliseconds. */
const LONGEST_WRITE = 10_000;

/** Why the store breaks when there is no space. */
const FULL = new RegExp(`${NO_SPACE}|full disk`);

/**
 * The documents of the device. It runs in a worker and reads each document once: selector queries and readers are then
 * answered from memory, which every answer first brings up to the state of the store.
 */
export class StoreEngine {
  protected readonly documents = new DocumentCopy();
  /** Documents with several newest revisions, of which `documents` holds the one that counts first. */
  protected readonly disputed = new Set<string>();
  /** The deleted documents; absent unless the store has been followed from its first change on. */
  protected deleted?: Set<string>;
  /** Where `documents` stands in the store's sequence of changes; absent until the store has been read. */
  protected sequence?: number | string;
  /** Ids in the order of their changes since then. */
  private readonly changed: string[] = [];
  protected readonly catchUp = shared(() => (this.sequence === undefined ? this.readAll() : this.readChanges()));

  /** Nothing else is stored between a write's look at the newest revisions and the write itself. */
  protected readonly writing: CommonQueue;

  /** What `documents` is first filled with, while somebody may yet begin with it too. */
  private beginning?: Promise<Beginning | undefined>;
  protected readonly kept = new KeptCopy(this);
  private database?: Database;

  constructor(private readonly name: string) {
    this.writing = new CommonQueue(`writing ${name}`, LONGEST_WRITE);
  }

  /** Fails when the device has no place for a store. Whoever opens it is going to read. */
  async open(): Promise<void> {
    await this.use((database) => database.info());
    void this.begin();
  }

  async get(id: string, options: PouchDB.Core.GetOptions = {}): Promise<StoreDocument | undefined> {
    return this.use((database) => database.get<StoreDocument>(id, options)).catch(unless(404, undefined));
  }

  /** Stores a single document, or a note of this device. */
  async put<T extends NewDocument>(document: T): Promise<Written | Conflict> {
    const [result] = await this.writeAll([document]);
    return result ?? 'conflict';
  }

  /** Writes them all at once, and none of them when one is known to name an outdated revision. */
  async write(revisions: readonly NextRevision[]): Promise<readonly (Written | Conflict)[]> {
    const isCurrent = ({ _id = '', _rev = '' }: NextRevision) => _rev === (this.documents.get(_id)?._rev ?? '');
    return this.writing.run(async () => {
      await this.catchUp();
      return revisions.every(isCurrent) ? this.writeAll(revisions) : revisions.map(() => 'conflict');
    });
  }

  /** In ascending order of their ids. */
  async find(selector: Selector): Promise<StoreDocument[]> {
    await this.catchUp().catch((error: Error) => {
      // Without space the store can't even be opened. What is in memory is as it was then.
      if (error.name !== NO_SPACE) throw error;
    });
    return this.documents.find(selector).sort((a, b) => (a._id < b._id ? -1 : 1));
  }

  /** How many texts there are for whoever has read nothing yet: `changes(0)` then tells what they lack. */
  async textCount(): Promise<number> {
    return (await this.begin())?.texts.length ?? 0;
  }

  /** An array of documents in JSON. They are there until the first call of `changes`. */
  async text(number: number): Promise<string> {
    const text = (await this.beginning)?.texts[number];
    if (text === undefined) throw new Error(`There is no text ${number}.`);
    return text;
  }

  /**
   * What changed since that position; without one every document, in ascending order of ids. Whoever has begun with the
   * texts needn't wait until they have been read here too.
   */
  async changes(since?: number): Promise<Changes> {
    const early = since === undefined ? undefined : await this.changesSinceKept();
    if (early) return { ids: early.slice(since), position: early.length };
    await this.catchUp();
    this.beginning = undefined;
    const ids = since === undefined ? this.documents.ids.sort() : [...new Set(this.changed.slice(since))];
    return { ids, position: this.changed.length };
  }

  /** The documents of these ids, without those that there aren't. */
  async read(ids: readonly string[]): Promise<StoreDocument[]> {
    return this.documents.read(ids);
  }

  /** Reads the kept documents once, whoever needs them first. */
  private async begin(): Promise<Beginning | undefined> {
    if (this.sequence === undefined) this.beginning ??= this.readKept().catch(() => undefined);
    return this.beginning;
  }

  private async readKept(): Promise<Beginning | undefined> {
    const kept = await this.kept.read();
    if (!kept) return undefined;
    const since = await this.changesSince(kept.sequence);
    for (const change of since.results) this.documents.handleChange(change);
    return { ...kept, since };
  }

  /** Their ids, as long as nobody has needed more here and nothing else has changed. */
  private async changesSinceKept(): Promise<string[] | undefined> {
    const since = this.sequence === undefined && (await this.begin())?.since;
    if (!since || (await this.use((database) => database.info())).update_seq !== since.last_seq) return undefined;
    return since.results.map(({ id }) => id);
  }

  private async readAll(): Promise<void> {
    const beginning = await this.begin();
    if (!beginning) return this.readStored();
    const { texts, since } = beginning;
    for (const text of texts) this.documents.takeText(text);
    for (const change of since.results) this.takeChange(change);
    this.sequence = since.last_seq;
    await this.readChanges();
  }

  private async readStored(): Promise<void> {
    const range = { include_docs: true, conflicts: true, update_seq: true };
    const { rows, update_seq = 0 } = await this.use((database) => database.allDocs<StoreDocument>(range));
    for (const { id, doc } of rows) {
      if (doc?._conflicts) this.disputed.add(id);
      delete doc?._conflicts;
      this.documents.handleChange({ id, doc });
    }
    this.sequence = update_seq;
    if (rows.length === update_seq) this.deleted = new Set();
  }

  protected async readChanges(): Promise<void> {
    const { results, last_seq } = await this.changesSince(this.sequence);
    for (const change of results) this.takeChange(change);
    this.sequence = last_seq;
  }

  private changesSince(since?: number | string): Promise<PouchDB.Core.ChangesResponse<StoreDocument>> {
    const range = { since, include_docs: true, style: 'all_docs' } as const;
    return this.use((database) => database.changes<StoreDocument>(range));
  }

  protected takeChange(change: PouchDB.Core.ChangesResponseChange<StoreDocument>): void {
    this.documents.handleChange(change);
    this.changed.push(change.id);
    if (change.deleted) this.deleted?.add(change.id);
  }

  /** In one transaction. Unlike PouchDB's other ways to write, this one also answers when there is no space. */
  private async writeAll(revisions: readonly NextRevision[]): Promise<readonly (Written | Conflict)[]> {
    const records = revisions.map(({ _rev, ...fields }) => ({ ...fields, ...(_rev && { _rev }) }));
    const results = await this.use((database) => database.bulkDocs(records));
    return results.map(writtenOrConflict);
  }

  /**
   * A write that fails for want of space breaks the connection, and so may the system while the application is in the
   * background. The next request gets a new one, and so does this one if the connection was broken before.
   */
  protected async use<T>(request: (database: Database) => Promise<T>, isSecondAttempt = false): Promise<T> {
    const database = (this.database ??= new PouchDB(this.name));
    try {
      return await request(database);
    } catch (error) {
      const { name, reason } = error as Error & { reason?: unknown };
      if (name !== 'InvalidStateError' && name !== 'indexed_db_went_bad') throw error;
      if (this.database === database) {
        this.database = undefined;
        void database.close().catch(() => undefined);
      }
      if (FULL.test(String(reason)))
        throw Object.assign(new Error('The device has no space left.'), { name: NO_SPACE });
      if (isSecondAttempt) throw error;
      if (name === 'InvalidStateError') return this.use(request, true);
      // Some browsers tell that the disk is full only when the store is opened again.
      await this.use((reopened) => reopened.info(), true);
      throw error;
    }
  }
}

function writtenOrConflict(result: PouchDB.Core.Response | PouchDB.Core.Error): Written | Conflict {
  if ('ok' in result) return result as Written;
  if (result.status === 409) return 'conflict';
  throw result;
}
