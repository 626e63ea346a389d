import { fetchUnlessSilent } from './fetch-unless-silent';
import { unless } from './refusals';
import { Found, documentsIn, foundOnes } from './bulk-reply';
import type { Revision } from './revision-graph';

/** The server's document database, as the worker reaches it. */
export interface RemoteDatabase {
  readonly url: string;
  readonly username: string;
  readonly password: string;
}

/** A position in the server's sequence of changes. */
export type Position = number | string;

export interface ChangedDocument {
  readonly id: string;
  /** Its newest revisions: several while devices disagree. */
  readonly changes: readonly { readonly rev: string }[];
  readonly deleted?: boolean;
}

export interface Changes {
  readonly results: readonly ChangedDocument[];
  readonly last_seq: Position;
}

/** Revisions by document id. */
export type Revisions = Readonly<Record<string, readonly string[]>>;

/** In place of a single revision's name: half as much goes up a slow line. A deleted document has to be named in full. */
export const NEWEST: readonly string[] = [];

/** Why the server hasn't taken a revision. */
export interface Refusal {
  readonly id: string;
  /** "conflict" when the server keeps one line of revisions, and that has gone on. */
  readonly error: string;
}

interface Note {
  readonly _rev?: string;
  readonly token?: string;
}

const JSON_ONLY = 'application/json';
/** A sync gateway sends several documents in parts only, a CouchDB prefers JSON. */
const JSON_OR_PARTS = 'application/json, multipart/mixed';

/** Servers and proxies refuse much longer ones. */
const LONGEST_ADDRESS = 4000;

/** So long may the connection be silent before a request counts as failed. */
const SILENCE = 2 * 60 * 1000;
/** What the slowest connection sends in a millisecond, in bytes. */
const SLOWEST = 2;

/**
 * The server's document database, by the CouchDB replication protocol. Every failure rejects. PouchDB's own client
 * isn't used: after one bulk request that fails, it asks for each document by itself until the application restarts, and
 * it waits for ever when a connection falls silent.
 */
export class Gateway {
  /** Tells the exchanges with different servers, and of different users, apart. */
  readonly name: string;
  private readonly authorization: string;

  /** `onProgress` hears of everything that arrives. */
  constructor(
    private readonly database: RemoteDatabase,
    private readonly onProgress: () => void,
  ) {
    const credentials = new TextEncoder().encode(`${database.username}:${database.password}`);
    this.name = `${database.username} at ${database.url}`;
    this.authorization = `Basic ${btoa(String.fromCharCode(...credentials))}`;
  }

  /** The next changes in the channels after a position; fewer than the limit when there are no more. */
  changes(channels: readonly string[], since: Position, limit: number): Promise<Changes> {
    const range = { style: 'all_docs', filter: 'sync_gateway/bychannel', since: String(since), limit: String(limit) };
    const wanted = { channels: channels.join() };
    const path = `_changes?${new URLSearchParams({ ...range, ...wanted })}`;
    if (path.length <= LONGEST_ADDRESS) return this.request('GET', path);
    // Some servers look for the range in the body too, others never.
    return this.request('POST', `_changes?${new URLSearchParams(range)}`, { ...range, ...wanted, limit });
  }

  /** Completes with the revisions, or newer ones in their place; without those that the server keeps back. */
  async read(wanted: Revisions): Promise<Revision[]> {
    const asked = Object.entries(wanted);
    const found = await this.readAll(
      asked.flatMap(([id, revs]) => (revs.length ? revs.map((rev) => ({ id, rev })) : { id })),
    );
    const ids = new Set(found.map(({ _id }) => _id));
    // A sync gateway doesn't tell here what has taken a revision's place since it was listed: a deletion, for example.
    const outdated = asked.filter(([id]) => !ids.has(id));
    const newest = outdated.map(([id]) => this.leavesOf(id));
    return [...found, ...(await Promise.all(newest)).flat()];
  }

  private async readAll(docs: readonly { readonly id: string; readonly rev?: string }[]): Promise<Revision[]> {
    if (docs.length === 0) return [];
    const revisions = documentsIn(await this.ask('POST', '_bulk_get?revs=true&latest=true', { docs }, JSON_OR_PARTS));
    const whole = revisions.map((revision) => ('_attachments' in revision ? this.readWhole(revision) : [revision]));
    return (await Promise.all(whole)).flat();
  }

  private readWhole({ _id, _rev }: Revision): Promise<Revision[]> {
    const path = `${encodeURIComponent(_id)}?rev=${_rev}&revs=true&attachments=true`;
    return this.request<Revision>('GET', path).then((revision) => [revision], unless(404, []));
  }

  /** The document's newest revisions; none when the server doesn't know it. */
  async leavesOf(id: string): Promise<Revision[]> {
    const path = `${encodeURIComponent(id)}?open_revs=all&revs=true&attachments=true`;
    return foundOnes(await this.request<Found[]>('GET', path).catch(unless(404, [])));
  }

  /** Those of the revisions that the server doesn't know. */
  async missing(revisions: Revisions): Promise<Revisions> {
    const answer = await this.request<Record<string, { missing: string[] }>>('POST', '_revs_diff', revisions);
    return Object.fromEntries(Object.entries(answer).map(([id, { missing }]) => [id, missing]));
  }

  /** Sends revisions; completes with what the server refuses. */
  async write(docs: readonly Revision[]): Promise<Refusal[]> {
    const answers = await this.request<(Refusal | { error?: undefined })[]>('POST', '_bulk_docs', {
      docs,
      new_edits: false,
    });
    return answers.filter((answer) => answer.error !== undefined);
  }

  /** What the server keeps for this device under the name; an empty note when there is none. */
  async readNote(name: string): Promise<Note> {
    return this.request<Note>('GET', notePath(name)).catch(unless(404, {}));
  }

  /** Completes with the revision that the next version has to name. */
  async writeNote(name: string, note: Note): Promise<string | 'conflict'> {
    const stored = this.request<{ rev: string }>('PUT', notePath(name), note);
    return stored.then(({ rev }) => rev).catch(unless(409, 'conflict'));
  }

  private async request<T>(method: string, path: string, body?: unknown): Promise<T> {
    return JSON.parse(await this.ask(method, path, body, JSON_ONLY)) as T;
  }

  private async ask(method: string, path: string, body: unknown, Accept: string): Promise<string> {
    const content = JSON.stringify(body);
    const sendingTime = (content?.length ?? 0) / SLOWEST;
    // Nobody sees how far a request has been sent: for as long as that may take, it counts as getting on.
    const end = Date.now() + sendingTime;
    const sending = setInterval(() => Date.now() < end && this.onProgress(), SILENCE / 4);
    try {
      const headers = { Accept, 'Content-Type': 'application/json', Authorization: this.authorization };
      // With credentials of its own, a browser would answer a refusal with a password dialog.
      const request = { method, headers, body: content, credentials: 'omit' } as const;
      const address = `${this.database.url}/${path}`;
      const reply = await fetchUnlessSilent(address, request, SILENCE + sendingTime, this.onProgress);
      const answer = await reply.text();
      if (!reply.ok) throw new RefusedError(reply.status);
      return answer;
    } finally {
      clearInterval(sending);
    }
  }
}

function notePath(name: string): string {
  return `_local/${encodeURIComponent(name)}`;
}

/** The server has answered, but not done what it was asked. */
class RefusedError extends Error {
  constructor(readonly status: number) {
    super(`The server answers ${status}.`);
  }
}

/** Whether the server objects to the content of a request, and not to the request itself. */
export function isOffence(error: unknown): boolean {
  return error instanceof RefusedError && [400, 403, 413, 422].includes(error.status);
}
