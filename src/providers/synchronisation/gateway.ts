import { fetchUnlessSilent } from '../server/fetch-unless-silent';
import { unless } from '../documents/refusals';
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
}

export interface Changes {
  readonly results: readonly ChangedDocument[];
  readonly last_seq: Position;
}

/** Revisions by document id. */
export type Revisions = Readonly<Record<string, readonly string[]>>;

interface Note {
  readonly _rev?: string;
  readonly token?: string;
}

/** Gateways answer in several parts unless they are told. */
const JSON_ONLY = { Accept: 'application/json', 'Content-Type': 'application/json' };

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
    const query = new URLSearchParams({
      style: 'all_docs',
      filter: 'sync_gateway/bychannel',
      channels: channels.join(),
      since: String(since),
      limit: String(limit),
    });
    return this.request<Changes>('GET', `_changes?${query}`);
  }

  /** Completes with the revisions, or newer ones in their place; without those that the server keeps back. */
  async read(wanted: Revisions): Promise<Revision[]> {
    const docs = Object.entries(wanted).flatMap(([id, revs]) => revs.map((rev) => ({ id, rev })));
    if (docs.length === 0) return [];
    const path = '_bulk_get?revs=true&latest=true&attachments=true';
    const { results } = await this.request<{ results: { docs: { ok?: Revision }[] }[] }>('POST', path, {
      docs,
    });
    return results.flatMap((result) => result.docs.flatMap(({ ok }) => ok ?? []));
  }

  /** Those of the revisions that the server doesn't know. */
  async missing(revisions: Revisions): Promise<Revisions> {
    const answer = await this.request<Record<string, { missing: string[] }>>('POST', '_revs_diff', revisions);
    return Object.fromEntries(Object.entries(answer).map(([id, { missing }]) => [id, missing]));
  }

  /** Sends revisions; completes with the ids of the documents that the server refuses. */
  async write(docs: readonly Revision[]): Promise<string[]> {
    const body = { docs, new_edits: false };
    const answers = await this.request<{ id: string; error?: string }[]>('POST', '_bulk_docs', body);
    return answers.filter(({ error }) => error).map(({ id }) => id);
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
    const content = JSON.stringify(body);
    const sendingTime = (content?.length ?? 0) / SLOWEST;
    // Nobody sees how far a request has been sent: for as long as that may take, it counts as getting on.
    const end = Date.now() + sendingTime;
    const sending = setInterval(() => Date.now() < end && this.onProgress(), SILENCE / 4);
    try {
      const request = { method, headers: { ...JSON_ONLY, Authorization: this.authorization }, body: content };
      const address = `${this.database.url}/${path}`;
      const reply = await fetchUnlessSilent(address, request, SILENCE + sendingTime, this.onProgress);
      const answer = await reply.text();
      if (!reply.ok) throw new RefusedError(reply.status);
      return JSON.parse(answer) as T;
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
