import type { StoreDocument } from '../documents/document-copy';
import { unless } from '../documents/refusals';
import { Checkpoint, Positions, groupByPosition, moveTo } from './checkpoint';
import { ChangedDocument, Gateway, Position, RemoteDatabase, Revisions, isOffence } from './gateway';
import { Pace, handOver, packed } from './parcels';
import type { Revision } from './revision-graph';
import { RestoringStore } from './restoring-store';

/** How many changes of the server are listed at a time. */
const LISTED = 4000;
/** How many documents are offered to the server at a time. */
const PAGE = 1000;
/** How many are read at a time to be sent. */
const HANDFUL = 100;

/** "refused" when either side has taken all but single documents; "unauthorized" when the server doesn't know the user. */
export type ExchangeResult = 'done' | 'refused' | 'unauthorized';

/** What one server has sent. */
interface Received {
  readonly positions: Positions;
  /** What it has kept back of that, or the store has refused: it is asked for another time. */
  readonly leftOut: Revisions;
}

/** What one server has been offered. */
interface Offered {
  /** Of the store's own changes, all up to this one. */
  readonly position: number | string;
  /** What it has refused of them; it may take them another time. */
  readonly refused: Revisions;
}

/** What both sides have noted of earlier exchanges: the exchanges of one run read it once. */
interface Notes {
  readonly run: string;
  readonly received: Promise<Checkpoint<Received>>;
  readonly offered: Promise<Checkpoint<Offered>>;
}

/**
 * The store's engine, and its exchange of documents with the server. Either side may stop at any moment: what has
 * arrived stays, and the next exchange goes on from there.
 */
export class ReplicatingStore extends RestoringStore {
  /** The newest revisions of the documents that the server may lack. */
  private readonly unsent = new Map<string, readonly string[]>();
  /** Names the server and the position from which on `unsent` is complete. */
  private unsentSince?: string;
  /** Revisions that are being stored as the server has sent them. */
  private readonly arriving = new Set<string>();
  /** Documents that the store has just been given, and never had before. */
  private newcomers: readonly Revision[] = [];
  private readonly pace = new Pace();
  private notes?: Notes;

  /**
   * Brings what the server has in these channels. Like `push`, it rejects when the connection breaks. `run` names the run
   * to which the exchange belongs.
   */
  pull(
    server: RemoteDatabase,
    channels: readonly string[],
    onProgress: () => void,
    run: string,
  ): Promise<ExchangeResult> {
    const gateway = new Gateway(server, onProgress);
    return this.exchange(gateway, run, (notes) => this.receive(gateway, notes, channels));
  }

  /** Sends every change that the server lacks. */
  push(server: RemoteDatabase, onProgress: () => void, run: string): Promise<ExchangeResult> {
    const gateway = new Gateway(server, onProgress);
    return this.exchange(gateway, run, async (notes) => {
      const result = await this.send(gateway, notes);
      await Promise.all([(await notes.received).written, (await notes.offered).written]);
      return result;
    });
  }

  private async exchange(
    gateway: Gateway,
    run: string,
    job: (notes: Notes) => Promise<ExchangeResult>,
  ): Promise<ExchangeResult> {
    const notes = this.notes?.run === run ? this.notes : this.readNotes(gateway, run);
    this.notes = notes;
    try {
      return await job(notes);
    } catch (error) {
      // A server that was away may have come back from a backup.
      this.notes = undefined;
      return unless(401, 'unauthorized' as const)(error as { status?: number });
    }
  }

  private readNotes(gateway: Gateway, run: string): Notes {
    const received = Checkpoint.read<Received>(this, gateway, 'received', { positions: {}, leftOut: {} });
    const offered = Checkpoint.read<Offered>(this, gateway, 'offered', { position: 0, refused: {} });
    for (const reading of [received, offered]) reading.catch(() => undefined);
    return { run, received, offered };
  }

  private async receive(gateway: Gateway, notes: Notes, channels: readonly string[]): Promise<ExchangeResult> {
    const checkpoint = await notes.received;
    if (!this.unsentSince) await this.collectUnsent(gateway, notes);
    await this.catchUp();
    const { positions, leftOut } = checkpoint.reached;
    if (!isEmpty(leftOut)) checkpoint.save({ positions, leftOut: await this.fetch(gateway, leftOut) });
    const groups = groupByPosition(channels, positions);
    const ends = new Set<Position>();
    for (const [position, group] of groups) ends.add(await this.follow(gateway, checkpoint, group, position));
    // Brings all of them to the same place: the next time, one request follows them all.
    const [first] = ends;
    if (first !== undefined && ends.size > 1) await this.follow(gateway, checkpoint, channels, first);
    await this.restorePlaces();
    return isEmpty(checkpoint.reached.leftOut) ? 'done' : 'refused';
  }

  private async send(gateway: Gateway, notes: Notes): Promise<ExchangeResult> {
    const checkpoint = await this.collectUnsent(gateway, notes);
    const refused = new Set<readonly string[]>();
    for (;;) {
      await this.mergeBranches();
      const page = [...this.unsent].filter(([, revisions]) => !refused.has(revisions)).slice(0, PAGE);
      if (page.length === 0) break;
      const refusedIds = await this.offer(gateway, Object.fromEntries(page));
      for (const [id, revisions] of page) {
        if (refusedIds.has(id)) refused.add(revisions);
        else if (this.unsent.get(id) === revisions) this.unsent.delete(id);
      }
    }
    const position = this.sequence ?? 0;
    if (position !== checkpoint.reached.position) {
      checkpoint.save({ position, refused: Object.fromEntries(this.unsent) });
      this.unsentSince = `${gateway.name} ${position}`;
    }
    if (refused.size) return 'refused';
    await this.forgetOldRevisions();
    return 'done';
  }

  /** The documents come to the server in the order of their last change. */
  protected override noteChange(change: PouchDB.Core.ChangesResponseChange<object>): void {
    super.noteChange(change);
    const { id, changes } = change;
    const own = changes.map(({ rev }) => rev).filter((rev) => !this.arriving.has(`${id} ${rev}`));
    this.unsent.delete(id);
    if (own.length) this.unsent.set(id, own);
  }

  /** Adds what changed before this engine began to follow the store, unless it has done so for this server. */
  private async collectUnsent(gateway: Gateway, notes: Notes): Promise<Checkpoint<Offered>> {
    const checkpoint = await notes.offered;
    const { position, refused } = checkpoint.reached;
    const since = `${gateway.name} ${position}`;
    if (this.unsentSince === since) return checkpoint;
    this.unsentSince = undefined;
    this.unsent.clear();
    const range = { since: position, style: 'all_docs' } as const;
    const { results } = await this.use((database) => database.changes(range));
    const newer = new Map(this.unsent);
    for (const [id, revisions] of Object.entries(refused)) this.unsent.set(id, revisions);
    for (const change of results) this.noteChange(change);
    for (const [id, revisions] of newer) this.unsent.set(id, revisions);
    this.unsentSince = since;
    return checkpoint;
  }

  /** Takes over what has changed since the position, while the list of the next changes travels. */
  private async follow(
    gateway: Gateway,
    checkpoint: Checkpoint<Received>,
    channels: readonly string[],
    since: Position,
  ): Promise<Position> {
    let coming = gateway.changes(channels, since, LISTED);
    for (;;) {
      const { results, last_seq } = await coming;
      const isLast = results.length < LISTED;
      if (!isLast) {
        coming = gateway.changes(channels, last_seq, LISTED);
        coming.catch(() => undefined);
      }
      const leftOut = await this.fetch(gateway, await this.lackingOf(results));
      if (last_seq !== since) {
        const { reached } = checkpoint;
        const positions = moveTo(last_seq, channels, reached.positions);
        checkpoint.save({ positions, leftOut: { ...reached.leftOut, ...leftOut } });
      }
      if (isLast) return last_seq;
    }
  }

  /** Those of the server's revisions that the store doesn't know. */
  private async lackingOf(offered: readonly ChangedDocument[]): Promise<Revisions> {
    const lacking: [string, readonly string[]][] = [];
    const compared: [string, string[]][] = [];
    for (const { id, changes } of offered) {
      const current = this.documents.get(id)?._rev;
      const revisions = changes.map(({ rev }) => rev);
      if (!current) lacking.push([id, revisions]);
      else if (revisions.length > 1 || revisions[0] !== current) compared.push([id, revisions]);
    }
    const differences = await this.use((database) => database.revsDiff(Object.fromEntries(compared)));
    for (const [id, { missing = [] }] of Object.entries(differences)) lacking.push([id, missing]);
    return Object.fromEntries(lacking);
  }

  /** Stores one parcel while the next one travels; completes with what the server keeps back or the store refuses. */
  private async fetch(gateway: Gateway, wanted: Revisions): Promise<Revisions> {
    const waiting = Object.entries(wanted);
    const leftOut = new Map(waiting);
    const next = () => {
      const parcel = Object.fromEntries(waiting.splice(0, this.pace.count));
      const answer = this.pace.follow(gateway.read(parcel));
      answer.catch(() => undefined);
      return answer;
    };
    let coming = waiting.length ? next() : undefined;
    while (coming) {
      const revisions = await coming;
      coming = waiting.length ? next() : undefined;
      const refused = new Set(await handOver(revisions, (parcel) => this.storeArriving(parcel), isOdd));
      for (const revision of revisions) if (!refused.has(revision)) leftOut.delete(revision._id);
    }
    return Object.fromEntries(leftOut);
  }

  private async storeArriving(revisions: readonly Revision[]): Promise<void> {
    const names = revisions.map(({ _id, _rev }) => `${_id} ${_rev}`);
    for (const name of names) this.arriving.add(name);
    const areNew = this.areNew(revisions);
    try {
      await this.store(revisions);
      if (areNew) this.newcomers = revisions;
      await this.catchUp();
    } finally {
      for (const name of names) this.arriving.delete(name);
    }
  }

  private areNew(revisions: readonly Revision[]): boolean {
    const { deleted } = this;
    const ids = new Set(revisions.map(({ _id }) => _id));
    if (!deleted || ids.size < revisions.length) return false;
    return revisions.every((revision) => {
      const isKnown = this.documents.get(revision._id) ?? deleted.has(revision._id);
      return !isKnown && !('_attachments' in revision);
    });
  }

  /** What has just been stored isn't read again when nothing else has changed. */
  protected override async readChanges(): Promise<void> {
    const { newcomers } = this;
    this.newcomers = [];
    const position = Number(this.sequence) + newcomers.length;
    const isAll = newcomers.length > 0 && (await this.use((database) => database.info())).update_seq === position;
    if (!isAll) return super.readChanges();
    for (const { _revisions, ...doc } of newcomers) {
      const { _id: id, _rev: rev, _deleted: deleted } = doc;
      this.takeChange({ id, seq: position, changes: [{ rev }], deleted, doc: doc as unknown as StoreDocument });
    }
    this.sequence = position;
  }

  /** Completes with the ids of the documents that the server refuses. */
  private async offer(gateway: Gateway, revisions: Revisions): Promise<ReadonlySet<string>> {
    const missing = Object.entries(await gateway.missing(revisions));
    const refused = new Set<string>();
    const send = async (parcel: readonly Revision[]) => {
      for (const id of await gateway.write(parcel)) refused.add(id);
    };
    while (missing.length) {
      for (const parcel of packed(await this.readRevisions(missing.splice(0, HANDFUL)))) {
        for (const { _id } of await handOver(parcel, send, isOffence)) refused.add(_id);
      }
    }
    return refused;
  }

  /** Without those that have been replaced meanwhile: their successors are among the next changes. */
  private async readRevisions(wanted: readonly (readonly [string, readonly string[]])[]): Promise<Revision[]> {
    const docs = wanted.flatMap(([id, revisions]) => revisions.map((rev) => ({ id, rev })));
    const { results } = await this.use((database) => database.bulkGet({ docs, revs: true, attachments: true }));
    return results.flatMap((result) =>
      result.docs.flatMap((doc) => ('ok' in doc ? (doc.ok as unknown as Revision) : [])),
    );
  }
}

function isEmpty(revisions: Revisions): boolean {
  return Object.keys(revisions).length === 0;
}

/** Whether the store objects to the documents, and not to being written. */
function isOdd(error: unknown): boolean {
  return ['bad_request', 'doc_validation', 'missing_id', 'badarg', 'missing_stub'].includes((error as Error).name);
}
