import type { StoreDocument } from '../documents/document-copy';
import { StoreEngine } from '../documents/store-engine';
import { unless } from '../documents/refusals';
import { Checkpoint } from './checkpoint';
import { Changes, Gateway, Position, RemoteDatabase, Revision, Revisions } from './gateway';
import { mergeRevisions } from './merge-revisions';
import { Positions, groupByPosition, moveTo } from './positions';

/** How many documents are compared at a time. */
const PAGE = 1000;
/** How many are sent at a time: few enough for a slow connection. */
const PARCEL = 100;

/** "refused" when the server has taken all but single documents; "unauthorized" when it doesn't know the user. */
export type ExchangeResult = 'done' | 'refused' | 'unauthorized';

/** Changes on the server, and those of their revisions that the store lacks. */
interface Arrived extends Changes {
  readonly revisions: readonly Revision[];
}

/** What one server has been offered. */
interface Offered {
  /** Of the store's own changes, all up to this one. */
  readonly position: number | string;
  /** What it has refused of them; it may take them another time. */
  readonly refused: Revisions;
}

/**
 * The store's engine, and its exchange of documents with the server. Either side may stop at any moment: what has
 * arrived stays, and the next exchange goes on from there.
 */
export class ReplicatingStore extends StoreEngine {
  /** The newest revisions of the documents that the server may lack. */
  private readonly unsent = new Map<string, readonly string[]>();
  /** Names the server and the position from which on `unsent` is complete. */
  private unsentSince?: string;
  /** Revisions of which the server itself has told. */
  private readonly serversOwn = new Set<string>();
  /** Documents of which there are several newest revisions. */
  private readonly disputed = new Set<string>();

  /** Brings what the server has in these channels. Like `push`, it rejects when the connection breaks. */
  pull(server: RemoteDatabase, channels: readonly string[], onProgress: () => void): Promise<ExchangeResult> {
    return this.receive(new Gateway(server, onProgress), channels).catch(unless(401, 'unauthorized'));
  }

  /** Sends every change that the server lacks. */
  push(server: RemoteDatabase, onProgress: () => void): Promise<ExchangeResult> {
    return this.send(new Gateway(server, onProgress)).catch(unless(401, 'unauthorized'));
  }

  private async receive(gateway: Gateway, channels: readonly string[]): Promise<ExchangeResult> {
    const checkpoint = await Checkpoint.read<Positions>(this, gateway, 'pull', {});
    if (checkpoint.isNew) this.forgetServer();
    if (!this.unsentSince) await this.collectUnsent(gateway);
    await this.catchUp();
    const groups = groupByPosition(channels, checkpoint.reached);
    const ends = new Set<Position>();
    for (const [position, group] of groups) ends.add(await this.follow(gateway, checkpoint, group, position));
    // Brings all of them to the same place: the next time, one request follows them all.
    const [first] = ends;
    if (first !== undefined && ends.size > 1) await this.follow(gateway, checkpoint, channels, first);
    await this.settle();
    return 'done';
  }

  private async send(gateway: Gateway): Promise<ExchangeResult> {
    const checkpoint = await this.collectUnsent(gateway);
    const refused = new Set<readonly string[]>();
    for (;;) {
      await this.settle();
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
      await checkpoint.save({ position, refused: Object.fromEntries(this.unsent) });
      this.unsentSince = `${gateway.name} ${position}`;
    }
    return refused.size ? 'refused' : 'done';
  }

  protected override takeChange(change: PouchDB.Core.ChangesResponseChange<StoreDocument>): void {
    super.takeChange(change);
    this.noteRevisions(change);
  }

  private noteRevisions({ id, changes }: PouchDB.Core.ChangesResponseChange<object>): void {
    const unknown = changes.map(({ rev }) => rev).filter((rev) => !this.serversOwn.delete(`${id} ${rev}`));
    if (unknown.length) this.unsent.set(id, unknown);
    else this.unsent.delete(id);
    if (changes.length > 1) this.disputed.add(id);
  }

  /** It may have lost what it once had. */
  private forgetServer(): void {
    this.serversOwn.clear();
    this.unsentSince = undefined;
  }

  /** Adds what changed before this engine began to follow the store, unless it has done so for this server. */
  private async collectUnsent(gateway: Gateway): Promise<Checkpoint<Offered>> {
    const checkpoint = await Checkpoint.read<Offered>(this, gateway, 'push', { position: 0, refused: {} });
    const { position, refused } = checkpoint.reached;
    const since = `${gateway.name} ${position}`;
    if (this.unsentSince === since) return checkpoint;
    this.unsentSince = undefined;
    this.unsent.clear();
    const range = { since: position, style: 'all_docs' } as const;
    const { results } = await this.use((database) => database.changes(range));
    const newer = new Map(this.unsent);
    for (const [id, revisions] of Object.entries(refused)) this.unsent.set(id, revisions);
    for (const change of results) this.noteRevisions(change);
    for (const [id, revisions] of newer) this.unsent.set(id, revisions);
    this.unsentSince = since;
    return checkpoint;
  }

  /** Stores one page while the next one travels. */
  private async follow(
    gateway: Gateway,
    checkpoint: Checkpoint<Positions>,
    channels: readonly string[],
    since: Position,
  ): Promise<Position> {
    let arriving = this.fetch(gateway, channels, since);
    for (;;) {
      const { results, last_seq, revisions } = await arriving;
      const isLast = results.length < PAGE;
      if (!isLast) {
        arriving = this.fetch(gateway, channels, last_seq);
        arriving.catch(() => undefined);
      }
      await this.store(revisions);
      if (last_seq !== since) await checkpoint.save(moveTo(last_seq, channels, checkpoint.reached));
      if (isLast) return last_seq;
    }
  }

  private async fetch(gateway: Gateway, channels: readonly string[], since: Position): Promise<Arrived> {
    const changes = await gateway.changes(channels, since, PAGE);
    const wanted: Record<string, string[]> = {};
    for (const { id, changes: revisions } of changes.results) {
      const current = this.documents.get(id);
      for (const { rev } of revisions) {
        this.serversOwn.add(`${id} ${rev}`);
        if (rev !== current?._rev) (wanted[id] ??= []).push(rev);
      }
    }
    return { ...changes, revisions: await gateway.read(wanted) };
  }

  private async store(revisions: readonly Revision[]): Promise<void> {
    if (revisions.length === 0) return;
    const failures = await this.use((database) => database.bulkDocs([...revisions], { new_edits: false }));
    if (failures.length) throw new Error(`The store refuses ${failures.length} documents.`);
  }

  /** Makes one of the revisions that were written apart. */
  private async settle(): Promise<void> {
    await this.catchUp();
    while (this.disputed.size) {
      for (const id of this.disputed) {
        this.disputed.delete(id);
        await this.mergeConflicts(id).catch((error: unknown) => {
          this.disputed.add(id);
          throw error;
        });
      }
      await this.catchUp();
    }
  }

  /** The merged revision first: until it is stored, none of the others may go. */
  private async mergeConflicts(id: string): Promise<void> {
    const [winner, ...others] = await this.liveRevisions(id);
    if (!winner || others.length === 0) return;
    const merged = { ...mergeRevisions([winner, ...others]), _rev: winner._rev };
    if (JSON.stringify(merged) !== JSON.stringify(winner)) {
      const written = await this.put(merged);
      if (written === 'conflict') return this.mergeConflicts(id);
    }
    for (const other of others) await this.remove(other);
  }

  /** The newest revisions of a document, the one that counts first; none of a deleted document. */
  private async liveRevisions(id: string): Promise<StoreDocument[]> {
    const winner = await this.get(id, { conflicts: true });
    if (!winner) return [];
    const { _conflicts = [], ...document } = winner as StoreDocument & { _conflicts?: string[] };
    const others = await Promise.all(_conflicts.map((rev) => this.get(id, { rev })));
    return [document, ...others.filter((revision) => revision !== undefined)] as StoreDocument[];
  }

  /** Completes with the ids of the documents that the server refuses. */
  private async offer(gateway: Gateway, revisions: Revisions): Promise<ReadonlySet<string>> {
    const missing = Object.entries(await gateway.missing(revisions));
    const refused = new Set<string>();
    for (let start = 0; start < missing.length; start += PARCEL) {
      const parcel = await this.readRevisions(missing.slice(start, start + PARCEL));
      for (const id of await gateway.write(parcel)) refused.add(id);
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
