import { type Context, Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';
import { channel_type } from '../src/models/app-constants/document-types';
import { type Account, Credentials, isStaff } from './accounts.ts';
import type { Database } from './database.ts';
import type { StoredDocument } from './document-store.ts';
import { People } from './people.ts';
import { readingRights } from './reading-rights.ts';
import { limitBody, statusOf } from './rest-frame.ts';
import { isKnown, isRevision, type Leaf, type Revision } from './revisions.ts';
import { followShips } from './ship-moves.ts';

export const DATABASE_NAME = 'vantor';

const LARGEST_BODY = 64 * 1024 * 1024;

interface ChangesQuery {
  since?: string | number;
  limit?: string | number;
  filter?: string;
  channels?: string;
  style?: string;
  include_docs?: string | boolean;
}

interface ListedChange {
  seq: number;
  id: string;
  changes: { rev: string }[];
}

interface Env {
  Variables: { account: Account };
}

/** The sync gateway: devices exchange documents with it by the CouchDB replication protocol. */
export function gateway(tables: Database): Hono<Env> {
  const { accounts, checkpoints, documents, secret } = tables;
  const credentials = new Credentials(secret);
  const people = new People(tables);
  const routes = new Hono<Env>();

  routes.onError((error, c) => {
    const status = statusOf(error);
    return c.json({ error: status === 500 ? 'internal_server_error' : 'bad_request', reason: error.message }, status);
  });

  routes.use(async (c, next) => {
    const [username, password] = readBasicCredentials(c.req.header('Authorization'));
    const account = await accounts.get(username);
    const isUser = account !== undefined && credentials.isGatewayPassword(username, password);
    // Without a challenge in the reply: browsers would answer it with a password dialog of their own.
    if (!isUser || !(await people.isAdmitted(account))) {
      return c.json({ error: 'unauthorized', reason: 'Name or password is incorrect.' }, 401);
    }
    c.set('account', account);
    return next();
  });

  // Only now: nothing is read of what strangers send.
  routes.use(limitBody(LARGEST_BODY));

  routes.get('/', (c) => c.json({ couchdb: 'Welcome', uuid: credentials.serverId }));

  const database = routes.basePath(`/${DATABASE_NAME}`);

  database.get('/', (c) =>
    c.json({ db_name: DATABASE_NAME, doc_count: documents.size, update_seq: documents.lastSeq }),
  );

  database.on(['GET', 'POST'], '/_changes', async (c) => {
    const query: ChangesQuery = { ...c.req.query(), ...(c.req.method === 'POST' ? await readObject(c) : {}) };
    const visibleLeaves = filterFor(c, query);
    const since = Number(query.since ?? 0);
    const limit = Number(query.limit ?? Infinity);
    const account: ListedChange = { seq: 1, id: `_user/${c.get('account').username}`, changes: [] };
    const results = since ? [] : [account];
    for (const document of documents.all()) {
      if (results.length >= limit) break;
      const leaves = document.seq > since ? visibleLeaves(document) : [];
      if (leaves.length) results.push(describeChange({ ...document, leaves }, query));
    }
    // Of what the user may not read, not even the number shows.
    return c.json({ results, last_seq: results.at(-1)?.seq ?? since });
  });

  database.post('/_bulk_get', async (c) => {
    if (!c.req.header('Accept')?.includes('multipart/')) {
      return c.json({ error: 'Not Acceptable', reason: 'Response is multipart' }, 406);
    }
    const { docs } = await readObject(c);
    const visibleLeaves = filterFor(c);
    const parts = listOf<{ id: string; rev?: string }>(docs).map(({ id, rev }) => {
      const [revision] = revisionsOf(visibleLeaves(documents.get(id)), rev);
      if (revision && (rev || !revision._deleted)) return partOf(revision);
      return partOf({ id, rev, error: 'not_found', reason: 'missing', status: 404 }, '; error="true"');
    });
    const boundary = crypto.randomUUID();
    const body = parts.map((part) => `--${boundary}\r\n${part}\r\n`).join('');
    return c.body(`${body}--${boundary}--`, 200, { 'Content-Type': `multipart/mixed; boundary="${boundary}"` });
  });

  database.post('/_revs_diff', async (c) => {
    const missing = Object.entries(await readObject(c)).flatMap(([id, revs]) => {
      const leaves = documents.get(id)?.leaves ?? [];
      const unknown = listOf<string>(revs).filter((rev) => !isKnown(leaves, rev));
      return unknown.length ? [[id, { missing: unknown }]] : [];
    });
    return c.json(Object.fromEntries(missing));
  });

  // A shared device also sends what its last user has left.
  database.post('/_bulk_docs', async (c) => {
    const { docs, new_edits } = await readObject(c);
    if (new_edits !== false) throw new HTTPException(400, { message: 'Only replicated revisions are taken.' });
    const revisions = listOf<Partial<Revision> | null>(docs);
    const account = c.get('account');
    const valid = revisions.filter(isRevision);
    const foreign = valid.filter(isForeignTo(account));
    const taken = valid.filter((revision) => !foreign.includes(revision));
    const conflicting = new Set([...foreign, ...(await documents.merge(taken, isStaff(account)))]);
    const ships = taken.filter(({ type }) => type === 'ship').map(({ _id }) => _id);
    await followShips(ships, tables);
    const answers = revisions.map((revision) => {
      if (!isRevision(revision)) return { id: revision?._id, error: 'bad_request', reason: 'Invalid revision.' };
      const { _id: id, _rev: rev } = revision;
      return conflicting.has(revision) ? { id, error: 'conflict', reason: 'Document revision conflict' } : { id, rev };
    });
    return c.json(answers, 201);
  });

  // Checkpoints hold for one set of rights: whoever may read more than before has to look at all changes again.
  const checkpointKey = (c: Context<Env>): string =>
    `${readingRights(c.get('account'), documents).fingerprint}/${c.req.param('id')}`;

  database.get('/_local/:id', async (c) => {
    const checkpoint = await checkpoints.get(checkpointKey(c));
    return checkpoint ? c.json(checkpoint) : c.json({ error: 'not_found', reason: 'missing' }, 404);
  });

  database.put('/_local/:id', async (c) => {
    const checkpoint = await readObject(c);
    const current = (await checkpoints.get(checkpointKey(c)))?._rev;
    if (checkpoint['_rev'] !== current) return c.json({ error: 'conflict', reason: 'outdated' }, 409);
    const count = Number(current?.split('-')[1] ?? 0);
    const stored = { ...checkpoint, _rev: `0-${count + 1}` };
    await checkpoints.put(checkpointKey(c), stored);
    return c.json({ ok: true, id: `_local/${c.req.param('id')}`, rev: stored._rev }, 201);
  });

  database.get('/:id', (c) => {
    const leaves = filterFor(c)(documents.get(c.req.param('id')));
    const { rev, open_revs } = c.req.query();
    if (open_revs) return c.json(revisionsOf(leaves).map((revision) => ({ ok: revision })));
    const [revision] = revisionsOf(leaves, rev);
    if (!revision || (revision._deleted && !rev)) return c.json({ error: 'not_found', reason: 'missing' }, 404);
    return c.json(revision);
  });

  /**
   * The newest revisions of a document that lies in a channel that was asked for, or did. Of what the user may not read
   * there are the names alone.
   */
  function filterFor(c: Context<Env>, { filter, channels }: ChangesQuery = {}): (document?: StoredDocument) => Leaf[] {
    if (filter && filter !== 'sync_gateway/bychannel') throw new HTTPException(400, { message: 'Unknown filter.' });
    const { mayRead } = readingRights(c.get('account'), documents);
    const wanted = filter ? new Set((channels ?? '').split(',')) : undefined;
    return (document) => {
      const readable = (document?.leaves ?? []).flatMap((leaf) => {
        if (mayRead(leaf.channel ?? '')) return leaf;
        return leaf.left?.some(mayRead) ? { ...leaf, revision: withoutContent(leaf.revision) } : [];
      });
      const isWanted = ({ channel = '', left = [] }: Leaf) => [channel, ...left].some((name) => wanted?.has(name));
      return !wanted || readable.some(isWanted) ? readable : [];
    };
  }

  /**
   * Whether its author may not read what the revision changes, or the channel into which it goes: he could put ships on the
   * lists of others, and results into their inspections. On a shared device it waits for one of them.
   */
  function isForeignTo(account: Account): (revision: Revision) => boolean {
    if (isStaff(account)) return () => false;
    const { mayRead } = readingRights(account, documents);
    // Nobody reads what has no channel, or notes a login.
    const mayWrite = (channel: string) => !channel || mayRead(channel) || channel.startsWith(channel_type.USER_CHANNEL);
    return ({ _id, channels = '' }) => {
      const { leaves } = documents.get(_id) ?? {};
      return !mayWrite(channels) || leaves?.some(({ channel = '' }) => mayWrite(channel)) === false;
    };
  }

  return routes;
}

function readBasicCredentials(header = ''): [string, string] {
  const [, encoded = ''] = /^Basic (.+)$/.exec(header) ?? [];
  const decoded = Buffer.from(encoded, 'base64').toString();
  const colon = decoded.indexOf(':');
  return [decoded.slice(0, colon), decoded.slice(colon + 1)];
}

function describeChange({ id, seq, leaves }: StoredDocument, { style, include_docs }: ChangesQuery): ListedChange {
  const [winner] = leaves;
  const changes = style === 'all_docs' ? leaves : leaves.slice(0, 1);
  return {
    seq,
    id,
    changes: changes.map(({ revision }) => ({ rev: revision._rev })),
    ...(winner?.revision._deleted && { deleted: true }),
    ...(String(include_docs) === 'true' && { doc: winner?.revision }),
  };
}

function withoutContent({ _id, _rev, _revisions }: Revision): Revision {
  return { _id, _rev, _revisions, _removed: true };
}

function partOf(content: object, note = ''): string {
  return `Content-Type: application/json${note}\r\n\r\n${JSON.stringify(content)}`;
}

/** Without `rev`, all of them; one that has been replaced is gone. */
function revisionsOf(leaves: readonly Leaf[], rev?: string): Revision[] {
  return leaves.map(({ revision }) => revision).filter(({ _rev }) => !rev || _rev === rev);
}

async function readObject(c: Context<Env>): Promise<Record<string, unknown>> {
  const body: unknown = await c.req.json().catch(() => undefined);
  if (typeof body !== 'object' || body === null) throw new HTTPException(400, { message: 'Invalid JSON.' });
  return body as Record<string, unknown>;
}

function listOf<T>(value: unknown): T[] {
  if (!Array.isArray(value)) throw new HTTPException(400, { message: 'A list is missing.' });
  return value as T[];
}
