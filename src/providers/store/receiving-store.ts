import type { StoreDocument } from './document-copy';
import { Checkpoint, Positions, groupByPosition, moveTo } from './checkpoint';
import type { ChangeLists } from './change-lists';
import { ChangedDocument, Gateway, NEWEST, Position, Revisions } from './gateway';
import { Pace, handOver } from './parcels';
import { RestoringStore } from './restoring-store';
import type { Revision } from './revision-graph';

/** So many requests for documents are under way at a time: the server answers one while the other travels. */
const UNDER_WAY = 2;

/** "refused" when either side has taken all but single documents; "unauthorized" when the server doesn't know the user. */
export type ExchangeResult = 'done' | 'refused' | 'unauthorized';

/** What one server has sent. */
export interface Received {
  readonly positions: Positions;
  /** What it has kept back of that, or the store has refused: it is asked for another time. */
  readonly leftOut: Revisions;
}

/** A server, and how far it has been followed. */
interface Source {
  readonly gateway: Gateway;
  readonly lists: ChangeLists;
  readonly received: Checkpoint<Received>;
}

/** Takes over what the server has, beside what the user does. */
export class ReceivingStore extends RestoringStore {
  /** The newest revisions of the documents that the server may lack, in the order of their last change. */
  protected readonly unsent = new Map<string, readonly string[]>();
  /** Revisions that are being stored as the server has sent them. */
  private readonly arriving = new Set<string>();
  /** Documents of which the server counts this device's revision among the newest, beside others. */
  private readonly branched = new Set<string>();
  /** What the store has just been given. */
  private newcomers: readonly Revision[] = [];
  private readonly pace = new Pace();

  protected override noteChange(change: PouchDB.Core.ChangesResponseChange<object>): void {
    super.noteChange(change);
    const { id, changes } = change;
    const own = changes.map(({ rev }) => rev).filter((rev) => !this.arriving.has(`${id} ${rev}`));
    this.unsent.delete(id);
    if (own.length) this.unsent.set(id, own);
  }

  protected async receive(source: Source, channels: readonly string[]): Promise<ExchangeResult> {
    await this.catchUp();
    const { gateway, lists, received } = source;
    const { positions, leftOut } = received.reached;
    if (!isEmpty(leftOut)) received.save({ positions, leftOut: await this.fetch(gateway, leftOut) });
    const groups = groupByPosition(channels, positions);
    const ends = new Set<Position>();
    for (const [position, group] of groups) {
      // A list from before the first one would lack what has changed up to where that ends, and nobody would ask for it again.
      if (ends.size) lists.forget();
      ends.add(await this.follow(source, group, position));
    }
    // Brings all of them to the same place: the next time, one request follows them all.
    const [first] = ends;
    if (first !== undefined && ends.size > 1) await this.follow(source, channels, first);
    await this.restorePlaces();
    // Only now are the ships themselves up to date.
    await this.followShips(this.leftBehind());
    await this.forgetOldRevisions(({ _id, channels: channel }) => channels.includes(channel) && !this.unsent.has(_id));
    return isEmpty(received.reached.leftOut) ? 'done' : 'refused';
  }

  /** Takes over what has changed since the position, while the list of the next changes travels. */
  private async follow(
    { gateway, lists, received }: Source,
    channels: readonly string[],
    since: Position,
  ): Promise<Position> {
    let position = since;
    for (;;) {
      const { results, last_seq, isLast } = await lists.take(channels, position);
      if (!isLast) void lists.ask(channels, last_seq);
      const leftOut = await this.fetch(gateway, await this.lackingOf(results));
      const { positions } = received.reached;
      if (channels.some((channel) => positions[channel] !== last_seq)) {
        const earlier = without(received.reached.leftOut, results);
        received.save({ positions: moveTo(last_seq, channels, positions), leftOut: { ...earlier, ...leftOut } });
      }
      if (isLast) return last_seq;
      position = last_seq;
    }
  }

  /** Those of the server's revisions that the store doesn't know. */
  private async lackingOf(offered: readonly ChangedDocument[]): Promise<Revisions> {
    const lacking: [string, readonly string[]][] = [];
    const compared: [string, string[]][] = [];
    for (const { id, changes, deleted } of offered) {
      const current = this.documents.get(id)?._rev;
      const revisions = changes.map(({ rev }) => rev);
      // A sync gateway also names the user's account, which has none.
      if (revisions.length === 0) continue;
      if (current && revisions.includes(current)) this.branched.add(id);
      else this.branched.delete(id);
      if (!current) lacking.push([id, revisions.length > 1 || deleted ? revisions : NEWEST]);
      else if (revisions.length > 1 || revisions[0] !== current) compared.push([id, revisions]);
    }
    const differences = await this.use((database) => database.revsDiff(Object.fromEntries(compared)));
    for (const [id, { missing = [] }] of Object.entries(differences)) lacking.push([id, missing]);
    return Object.fromEntries(lacking);
  }

  /** Stores one parcel while the next ones travel; completes with what the server keeps back or the store refuses. */
  private async fetch(gateway: Gateway, wanted: Revisions): Promise<Revisions> {
    const waiting = Object.entries(wanted);
    const leftOut = new Map(waiting);
    const coming: Promise<Revision[]>[] = [];
    const ask = () => {
      while (waiting.length && coming.length < UNDER_WAY) {
        const parcel = Object.fromEntries(waiting.splice(0, this.pace.count));
        const answer = this.pace.follow(gateway.read(parcel));
        answer.catch(() => undefined);
        coming.push(answer);
      }
    };
    ask();
    for (let answer = coming.shift(); answer; answer = coming.shift()) {
      const revisions = await answer;
      ask();
      const refused = new Set(await handOver(revisions, (parcel) => this.storeArriving(parcel), isOdd));
      for (const revision of revisions) if (!refused.has(revision)) leftOut.delete(revision._id);
    }
    return Object.fromEntries(leftOut);
  }

  protected async storeArriving(revisions: readonly Revision[]): Promise<void> {
    const stored = revisions.filter(isReadable);
    for (const revision of revisions) if (this.hasReplaced(revision)) stored.push(...(await this.endsBefore(revision)));
    const names = stored.map(({ _id, _rev }) => `${_id} ${_rev}`);
    for (const name of names) this.arriving.add(name);
    try {
      this.newcomers = await this.writing.run(async () => {
        const isUpToDate = (await this.lastChange()) === Number(this.sequence);
        await this.storeNow(stored);
        // Otherwise another window may have brought the same already, or something newer.
        return isUpToDate ? stored : [];
      });
      await this.catchUp();
    } finally {
      for (const name of names) this.arriving.delete(name);
    }
  }

  /** Whether it ends what the device has, though the store can't tell. The user's own work goes on beside it. */
  private hasReplaced(revision: Revision): boolean {
    const { _id, _revisions } = revision;
    const current = this.documents.get(_id)?._rev;
    if (!current || this.unsent.has(_id) || this.branched.has(_id)) return false;
    return !isReadable(revision) || parseInt(current) <= _revisions.start - _revisions.ids.length;
  }

  /** What has just been stored isn't read again when nothing else has changed. */
  protected override async readChanges(): Promise<void> {
    const { newcomers } = this;
    this.newcomers = [];
    const position = Number(this.sequence) + newcomers.length;
    const isAll = this.areNew(newcomers) && (await this.lastChange()) === position;
    if (!isAll) return super.readChanges();
    for (const { _revisions, ...doc } of newcomers) {
      const { _id: id, _rev: rev, _deleted: deleted } = doc;
      this.takeChange({ id, seq: position, changes: [{ rev }], deleted, doc: doc as unknown as StoreDocument });
    }
    this.sequence = position;
  }

  /** Where the store's own sequence of changes ends. */
  private async lastChange(): Promise<number> {
    return Number((await this.use((database) => database.info())).update_seq);
  }

  /** Whether each of them stands for one change that hasn't been read yet. */
  private areNew(revisions: readonly Revision[]): boolean {
    const { deleted } = this;
    const ids = new Set(revisions.map(({ _id }) => _id));
    if (!deleted || ids.size === 0 || ids.size < revisions.length) return false;
    return revisions.every((revision) => {
      const isKnown = this.documents.get(revision._id) ?? deleted.has(revision._id);
      return !isKnown && !('_attachments' in revision);
    });
  }
}

/** Of what the user may not read any more, a sync gateway sends the name alone. */
export function isReadable(revision: Revision): boolean {
  return !('_removed' in revision);
}

/** What is listed again has been looked at again. */
function without(revisions: Revisions, listed: readonly ChangedDocument[]): Revisions {
  const ids = new Set(listed.map(({ id }) => id));
  return Object.fromEntries(Object.entries(revisions).filter(([id]) => !ids.has(id)));
}

function isEmpty(revisions: Revisions): boolean {
  return Object.keys(revisions).length === 0;
}

/** Whether the store objects to the documents, and not to being written. */
function isOdd(error: unknown): boolean {
  return ['bad_request', 'doc_validation', 'missing_id', 'badarg', 'missing_stub'].includes((error as Error).name);
}
