import { newDocumentId } from './new-document';
import type { StoreEngine } from './store-engine';
import { shared } from './turns';
import type { Gateway, Position } from './gateway';

/** What was reached at one time, under a token of its own. */
interface Mark<T> {
  readonly token: string;
  readonly reached: T;
}

/** The device's note. */
interface Note<T> {
  readonly _id: string;
  readonly _rev?: string;
  readonly type: 'checkpoint';
  /** What the server calls its part of it. */
  readonly name: string;
  /** The newest first: the server may not have heard of it, or of another window's since. */
  readonly marks: readonly Mark<T>[];
}

const KEPT_MARKS = 3;

/** For so long after a position was reached may the server be told, in milliseconds. Nobody restores one in less. */
const LATEST = 60_000;

/**
 * How far an exchange with the server has come. The device notes it beside the documents, the server keeps the note's
 * token. An exchange goes on only from what both know: a server that was set up anew or restored from a backup, or that
 * has given the user other rights, doesn't know the token, and then everything is compared from the start.
 */
export class Checkpoint<T> {
  /** Completes when the note says what was last saved, or can't. */
  written: Promise<void> = Promise.resolve();
  /** The server's note isn't the one any more that was read: only who reads it anew may go on writing. */
  private isOvertaken = false;
  private reachedAt = 0;
  private readonly write = shared(() => this.writeNote());

  private constructor(
    private readonly store: StoreEngine,
    private readonly gateway: Gateway,
    private readonly id: string,
    private serverRevision: string | undefined,
    private position: T,
  ) {}

  /** What has been reached unless the server says otherwise. */
  static async guess<T>(store: StoreEngine, gateway: Gateway, purpose: string): Promise<T | undefined> {
    return (await readNote<T>(store, idOf(purpose, gateway))).marks[0]?.reached;
  }

  static async read<T>(store: StoreEngine, gateway: Gateway, purpose: string, start: T): Promise<Checkpoint<T>> {
    const id = idOf(purpose, gateway);
    const { name, marks } = await readNote<T>(store, id);
    const { token, _rev } = marks.length ? await gateway.readNote(name) : {};
    const mark = marks.find((known) => known.token === token);
    return new Checkpoint(store, gateway, id, _rev, mark ? mark.reached : start);
  }

  get reached(): T {
    return this.position;
  }

  /**
   * Call it when everything up to there is safe. Nobody has to wait for the note: as long as it is missing, the next run
   * compares more than it need.
   */
  save(reached: T): void {
    this.position = reached;
    this.reachedAt = Date.now();
    this.written = this.write().catch(() => undefined);
  }

  private async writeNote(): Promise<void> {
    if (this.isOvertaken) return;
    const mark = { token: newDocumentId(), reached: this.position };
    const note = await readNote<T>(this.store, this.id);
    const next: Note<T> = { ...note, marks: [mark, ...note.marks].slice(0, KEPT_MARKS) };
    // A refusal means that another window is noting what it has reached: that is as good.
    if ((await this.store.put(next)) === 'conflict') return;
    // A phone may have slept since, and the server have come back from a backup without what it had been sent.
    if (Date.now() - this.reachedAt > LATEST) return;
    const revision = await this.gateway.writeNote(note.name, { _rev: this.serverRevision, token: mark.token });
    if (revision === 'conflict') this.isOvertaken = true;
    else this.serverRevision = revision;
  }
}

function idOf(purpose: string, { name }: Gateway): string {
  return `_local/${purpose} ${name}`;
}

async function readNote<T>(store: StoreEngine, _id: string): Promise<Note<T>> {
  const stored = (await store.get(_id)) as Note<T> | undefined;
  return stored ?? { _id, type: 'checkpoint', name: newDocumentId(), marks: [] };
}

/** Up to where the changes of each channel have come. */
export type Positions = Readonly<Record<string, Position>>;

export const START: Position = 0;

/** The channels by their positions: one request can follow those that stand at the same place. */
export function groupByPosition(channels: readonly string[], positions: Positions): Map<Position, string[]> {
  const groups = new Map<Position, string[]>();
  for (const channel of new Set(channels)) {
    const position = (Object.hasOwn(positions, channel) && positions[channel]) || START;
    const group = groups.get(position);
    if (group) group.push(channel);
    else groups.set(position, [channel]);
  }
  return groups;
}

export function moveTo(position: Position, channels: readonly string[], positions: Positions): Positions {
  return { ...positions, ...Object.fromEntries(channels.map((channel) => [channel, position])) };
}
