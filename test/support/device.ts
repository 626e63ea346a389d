import http from 'pouchdb-adapter-http';
import memory from 'pouchdb-adapter-memory';
import PouchDB from 'pouchdb-core';
import replication from 'pouchdb-replication';
import { SAMPLE_PASSWORD } from '../../server/sample-data/users.ts';
import { readSharedSettings } from '../../server/settings.ts';
import { decryptUnder, encryptUnder } from '../../src/providers/server/salted.ts';
import type { RemoteDatabase } from '../../src/providers/store/gateway.ts';

PouchDB.plugin(http).plugin(memory).plugin(replication);

const { CREDENTIAL_PASSPHRASE } = readSharedSettings();

const encrypt = (text: string): string => encryptUnder(CREDENTIAL_PASSPHRASE, text);
const decrypt = (text: string): string => decryptUnder(CREDENTIAL_PASSPHRASE, text) ?? '';

type Database = PouchDB.Database<Record<string, unknown>>;

interface Session {
  token: string;
  /** Address and credentials of the sync gateway, and of the maintenance notice. */
  parameters: Record<'param1' | 'param2' | 'param3' | 'param4' | 'param5', string>;
  /** How the application reaches the sync gateway. */
  server: RemoteDatabase;
  gateway: Database;
}

/** Sends a call to the REST server, without a body as a GET; answers the status and the envelope's content. */
export async function call<T = unknown>(url: string, path: string, body: object | undefined, token?: string) {
  const reply = await fetch(`${url}/${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
    body: JSON.stringify(body),
  });
  const { response } = (await reply.json()) as { response: { status: string; message: string; data: T } };
  return { code: reply.status, ...response };
}

/** Signs in as the application does. */
export async function logIn(url: string, username: string, password = SAMPLE_PASSWORD) {
  return call<{ token: string }>(url, 'api/login_v3', { username: encrypt(username), password: encrypt(password) });
}

export async function openSession(url: string, username: string): Promise<Session> {
  const { token } = (await logIn(url, username)).data;
  const parameters = (await call<Session['parameters']>(url, 'api/syncInfo', { username }, token)).data;
  const { param1, param2, param3 } = parameters;
  const auth = { username: decrypt(param2), password: decrypt(param3) };
  const server = { url: decrypt(param1), ...auth };
  return { token, parameters, server, gateway: new PouchDB(server.url, { adapter: 'http', auth }) };
}

/** The document store of a device, in memory. */
export function openStore(): Database {
  return new PouchDB(crypto.randomUUID(), { adapter: 'memory' });
}

export async function pull(gateway: Database, store: Database, channels: string[]): Promise<void> {
  await store.replicate.from(gateway, {
    filter: 'sync_gateway/bychannel',
    query_params: { channels: channels.join() },
  });
}
