import { unless } from './refusals';
import { ChangeLists } from './change-lists';
import { Checkpoint } from './checkpoint';
import { Gateway, RemoteDatabase, Revisions, isOffence } from './gateway';
import { handOver, packed } from './parcels';
import { ExchangeResult, Received, ReceivingStore, isReadable } from './receiving-store';
import { Leaf, Revision, byNumber } from './revision-graph';

/** How many documents are offered to the server at a time. */
const PAGE = 1000;
/** So few are sent at once: that takes no longer than to ask first which of them the server lacks. */
const FEW = 50;
/** How many are read at a time to be sent. */
const HANDFUL = 100;

/** What one server has been offered. */
interface Offered {
  /** Of the store's own changes, all up to this one. */
  readonly position: number | string;
  /** What it has refused of them; it may take them another time. */
  readonly refused: Revisions;
  /** Absent in notes of earlier versions, which may have passed over single changes. */
  readonly isComplete?: true;
}

const NOTHING_RECEIVED: Received = { positions: {}, leftOut: {} };
const NOTHING_OFFERED: Offered = { position: 0, refused: {}, isComplete: true };

/** What the exchanges of one run share. What both sides have noted of earlier ones is read once. */
interface Run {
  readonly name: string;
  readonly gateway: Gateway;
  readonly lists: ChangeLists;
  readonly received: Promise<Checkpoint<Received>>;
  /** By then, `unsent` holds what changed before the run. */
  readonly offered: Promise<Checkpoint<Offered>>;
}

/** What has come of a document. The user's work on one that has been taken away from him waits until he gets it back. */
type Outcome = 'sent' | 'refused' | 'withheld';

/**
 * The store's engine, and its exchange of documents with the server. Either side may stop at any moment: what has
 * arrived stays, and the next exchange goes on from there.
 */
export class ReplicatingStore extends ReceivingStore {
  /** Names the server and the position from which on `unsent` is complete. */
  private unsentSince?: string;
  private run?: Run;
  /** The last run in which everything has been sent: that may be done several times. */
  private sentBy?: string;

  /**
   * Brings what the server has in these channels; `next` are those that the run will ask for after them. Like `push`, it
   * rejects when the connection breaks. `run` names the run to which the exchange belongs.
   */
  pull(
    server: RemoteDatabase,
    channels: readonly string[],
    onProgress: () => void,
    run: string,
    next: readonly (readonly string[])[] = [],
  ): Promise<ExchangeResult> {
    return this.exchange(server, onProgress, run, async ({ gateway, lists, received, offered }) => {
      const { positions = {} } = (await Checkpoint.guess<Received>(this, gateway, 'received')) ?? {};
      for (const group of [channels, ...next]) lists.prepare(group, positions);
      await offered;
      return this.receive({ gateway, lists, received: await received }, channels);
    });
  }

  /** Sends every change that the server lacks. */
  push(server: RemoteDatabase, onProgress: () => void, run: string): Promise<ExchangeResult> {
    return this.exchange(server, onProgress, run, async ({ gateway, received, offered }) => {
      const refused = await this.send(gateway, await offered);
      if (this.sentBy !== run) this.lookAgain();
      this.sentBy = run;
      const { positions } = (await received).reached;
      // What another user of the device has left waits for him.
      return (await this.channelsOf(refused)).some((channel) => channel in positions) ? 'refused' : 'done';
    });
  }

  /** In which the server lacks a change; all of them once there has been an exchange. */
  async unsentChannels(): Promise<string[]> {
    await this.catchUp();
    return this.channelsOf(this.unsent.keys());
  }

  /** Those that are still there, with their histories. */
  async revisions(wanted: Revisions): Promise<Revision[]> {
    return this.readRevisions(Object.entries(wanted));
  }

  /** Stores what an earlier store has lost. The next exchange finds out what of it the server lacks. */
  async takeBack(revisions: readonly Revision[]): Promise<void> {
    await this.store(revisions);
  }

  private async exchange(
    server: RemoteDatabase,
    onProgress: () => void,
    name: string,
    job: (run: Run) => Promise<ExchangeResult>,
  ): Promise<ExchangeResult> {
    const run = this.run?.name === name ? this.run : this.beginRun(name, new Gateway(server, onProgress));
    this.run = run;
    try {
      return await job(run);
    } catch (error) {
      // A server that was away may have come back from a backup.
      this.run = undefined;
      return unless(401, 'unauthorized' as const)(error as { status?: number });
    }
  }

  /** Reads what has been noted, once the run before it has noted everything: that one hasn't waited for it. */
  private beginRun(name: string, gateway: Gateway): Run {
    const earlier = [this.run?.received, this.run?.offered].map((notes) => notes?.then(({ written }) => written));
    const noted = Promise.allSettled(earlier);
    const received = noted.then(() => Checkpoint.read(this, gateway, 'received', NOTHING_RECEIVED));
    const offered = noted.then(async () => {
      const checkpoint = await Checkpoint.read(this, gateway, 'offered', NOTHING_OFFERED);
      const { position, refused } = checkpoint.reached;
      if (this.unsentSince !== placeOf(gateway, position)) await this.collectUnsent(position, refused);
      this.unsentSince = placeOf(gateway, position);
      return checkpoint;
    });
    for (const reading of [received, offered]) reading.catch(() => undefined);
    return { name, gateway, lists: new ChangeLists(gateway), received, offered };
  }

  /**
   * Adds whatever has changed since the position, also before this engine began to follow the store. What is there already
   * stays: another exchange may be about to send it.
   */
  private async collectUnsent(position: number | string, refused: Revisions): Promise<void> {
    // Whatever another window saves after that is seen as a change.
    await this.catchUp();
    const { results } = await this.use((database) => database.changes({ since: position, style: 'all_docs' }));
    const newer = new Map(this.unsent);
    for (const [id, revisions] of Object.entries(refused)) this.unsent.set(id, revisions);
    for (const change of results) this.noteChange(change);
    for (const [id, revisions] of newer) this.unsent.set(id, revisions);
  }

  /** Completes with the documents that the server refuses. */
  private async send(gateway: Gateway, checkpoint: Checkpoint<Offered>): Promise<string[]> {
    const { reached } = checkpoint;
    const outcomes = new Map<readonly string[], Outcome>();
    await this.offerUnsent(gateway, outcomes);
    if (!reached.isComplete) {
      await this.collectUnsent(0, reached.refused);
      await this.offerUnsent(gateway, outcomes);
    }
    // Only now: until the position is noted, a server that comes back from a backup may lack all of them.
    for (const [id, revisions] of this.unsent) if (outcomes.get(revisions) === 'sent') this.unsent.delete(id);
    const position = this.sequence ?? 0;
    if (position !== reached.position || !reached.isComplete) {
      checkpoint.save({ position, refused: Object.fromEntries(this.unsent), isComplete: true });
      this.unsentSince = placeOf(gateway, position);
    }
    return [...this.unsent].flatMap(([id, revisions]) => (outcomes.get(revisions) === 'refused' ? id : []));
  }

  /** Until there is nothing left that hasn't an outcome, whatever changes meanwhile. */
  private async offerUnsent(gateway: Gateway, outcomes: Map<readonly string[], Outcome>): Promise<void> {
    for (;;) {
      await this.mergeBranches();
      await this.followShips(this.unsent.keys());
      const page = [...this.unsent].filter(([, revisions]) => !outcomes.has(revisions)).slice(0, PAGE);
      if (page.length === 0) return;
      const others = await this.offer(gateway, Object.fromEntries(page));
      for (const [id, revisions] of page) outcomes.set(revisions, others.get(id) ?? 'sent');
    }
  }

  /** Completes with the documents that haven't got there. */
  private async offer(gateway: Gateway, revisions: Revisions): Promise<ReadonlyMap<string, Outcome>> {
    const offered = Object.entries(revisions);
    const missing = offered.length <= FEW ? offered : Object.entries(await gateway.missing(revisions));
    const outcomes = new Map<string, Outcome>();
    while (missing.length) {
      const handful = await this.readRevisions(missing.splice(0, HANDFUL));
      const work = handful.filter((revision) => !endsBranch(revision));
      const refusals = await this.deliver(gateway, work);
      // A branch may end there only once the server has what took its place. It refuses to end one that it never had.
      const ends = handful.filter((revision) => endsBranch(revision) && !refusals.has(revision._id));
      await this.deliver(gateway, ends);
      for (const [id, reason] of refusals) {
        outcomes.set(id, reason === 'conflict' ? await this.catchUpWith(gateway, id) : 'refused');
      }
      if (refusals.size) await this.restorePlaces();
    }
    return outcomes;
  }

  /** Completes with the documents of which the server refuses something, and why. */
  private async deliver(gateway: Gateway, revisions: readonly Revision[]): Promise<ReadonlyMap<string, string>> {
    const refusals = new Map<string, string>();
    const send = async (parcel: readonly Revision[]) => {
      for (const { id, error } of await gateway.write(parcel)) refusals.set(id, error);
    };
    for (const parcel of packed(revisions)) {
      for (const { _id } of await handOver(parcel, send, isOffence)) refusals.set(_id, 'offence');
    }
    return refusals;
  }

  /**
   * The server keeps one line of revisions, and that has gone on: the device's work goes on top, as a change that is yet to
   * be sent.
   */
  private async catchUpWith(gateway: Gateway, id: string): Promise<Outcome> {
    const [newest] = (await gateway.leavesOf(id)).sort(byPrecedence);
    if (!newest || !isReadable(newest)) return 'withheld';
    const refused = this.unsent.get(id);
    await this.storeArriving([newest]);
    await this.continueFrom(newest as unknown as Leaf);
    if (newest._deleted) await this.receivePlaceOf(gateway, id);
    const { _rev = newest._rev } = this.documents.get(id) ?? {};
    return _rev === newest._rev || this.unsent.get(id) !== refused ? 'sent' : 'refused';
  }

  /** Whoever has deleted a document has taken it off its list too: only then can it be listed again. */
  private async receivePlaceOf(gateway: Gateway, id: string): Promise<void> {
    const place = this.listingOf(id);
    if (!place) return;
    const [newest] = (await gateway.leavesOf(place)).sort(byPrecedence);
    if (newest && isReadable(newest)) await this.storeArriving([newest]);
  }

  /** Deleted documents have theirs too. */
  private async channelsOf(ids: Iterable<string>): Promise<string[]> {
    const documents = [...ids].map(async (id) => this.documents.get(id) ?? (await this.leavesOf(id))[0]);
    return [...new Set((await Promise.all(documents)).flatMap((document) => document?.channels ?? []))];
  }

  /**
   * Without those that have been replaced meanwhile: their successors are among the next changes. Each is asked for by itself:
   * when the connection breaks, PouchDB's bulk request leaves revisions out as if they were gone, and they would count as sent.
   */
  private async readRevisions(wanted: readonly (readonly [string, readonly string[]])[]): Promise<Revision[]> {
    const reading = wanted.flatMap(([id, revisions]) =>
      revisions.map((rev) => this.get(id, { rev, revs: true, attachments: true })),
    );
    return (await Promise.all(reading)).flatMap((revision) => (revision as Revision | undefined) ?? []);
  }
}

function placeOf({ name }: Gateway, position: number | string): string {
  return `${name} ${position}`;
}

function endsBranch(revision: Revision): boolean {
  return 'merged_into' in revision;
}

/** As every device and server sorts them: live before deleted, then the longest history. */
function byPrecedence(a: Revision, b: Revision): number {
  return Number(a._deleted ?? false) - Number(b._deleted ?? false) || byNumber(a._rev, b._rev);
}
