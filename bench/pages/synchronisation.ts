import PouchDB from 'pouchdb-browser';
import { FOLDERS } from '../../src/models/app-constants/device';
import { LiveCopy } from '../../src/providers/documents/live-copy';
import { StoreConnection, openInWorker } from '../../src/providers/documents/open-store';
import type { RemoteDatabase } from '../../src/providers/synchronisation/gateway';
import { proxy } from 'comlink';
import { compare, type Comparison } from './comparison';
import { fleet, FLEET_SIZE } from './fleet';

type Run = () => Promise<void>;

/** A whole run over the fleet, against PouchDB doing the same with the options that it comes with. */
export async function measure(server: RemoteDatabase): Promise<Comparison[]> {
  const channels = [...new Set(fleet(FLEET_SIZE).map((document) => document.channels ?? ''))];
  const isShip = (channel: string) => channel.startsWith('SHIP_');
  const pulls = [channels.filter(isShip), channels.filter((channel) => !isShip(channel))];

  let run: Run = async () => undefined;
  let bareRun: Run = async () => undefined;
  const firstRun = async () => {
    run = await onNewDevice(server, pulls);
    await run();
  };
  const firstBareRun = async () => {
    bareRun = onNewDatabase(server, pulls);
    await bareRun();
  };
  return [
    await compare(`synchronising ${FLEET_SIZE} documents for the first time`, 0.6, firstRun, firstBareRun, 2),
    await compare(
      'synchronising again, with nothing new',
      1,
      () => run(),
      () => bareRun(),
    ),
  ];
}

async function onNewDevice(server: RemoteDatabase, pulls: readonly string[][]): Promise<Run> {
  await new PouchDB(FOLDERS.DB_NAME).destroy();
  const connection = new StoreConnection(openInWorker);
  const copy = new LiveCopy(connection);
  const onProgress = proxy(() => undefined);
  return async () => {
    const name = crypto.randomUUID();
    for (const channels of pulls) await connection.request((store) => store.pull(server, channels, onProgress, name));
    await connection.request((store) => store.push(server, onProgress, name));
    await copy.readAll();
  };
}

function onNewDatabase({ url, ...auth }: RemoteDatabase, pulls: readonly string[][]): Run {
  const database = new PouchDB(crypto.randomUUID());
  const gateway = new PouchDB(url, { auth });
  return async () => {
    for (const channels of pulls) {
      const query_params = { channels: channels.join() };
      await database.replicate.from(gateway, { filter: 'sync_gateway/bychannel', query_params });
    }
    await database.replicate.to(gateway);
    await database.allDocs({ include_docs: true });
  };
}
