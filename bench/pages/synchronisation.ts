import { proxy, wrap } from 'comlink';
import PouchDB from 'pouchdb-browser';
import { FOLDERS } from '../../src/models/app-constants/device';
import { StoreConnection, openInWorker } from '../../src/providers/store/open-store';
import type { RemoteDatabase } from '../../src/providers/store/gateway';
import type { BareStore } from './bare-store.worker';
import { compare, type Comparison } from './comparison';
import { fleet, SERVER_FLEET } from './fleet';

type Run = () => Promise<void>;

/** A whole run over the fleet, against PouchDB doing the same. */
export async function measure(server: RemoteDatabase): Promise<Comparison[]> {
  const channels = [...new Set(fleet(...SERVER_FLEET).map((document) => document.channels))];
  const isInspection = (channel: string) => channel.startsWith('INSPECTION_');
  const pulls = [channels.filter((channel) => !isInspection(channel)), channels.filter(isInspection)];

  let run: Run = async () => undefined;
  let bareRun: Run = async () => undefined;
  const firstRun = async () => {
    run = await onNewDevice(server, pulls);
    await run();
  };
  const firstBareRun = async () => {
    bareRun = inNewStore(server, pulls);
    await bareRun();
  };
  return [
    await compare(`synchronising ${SERVER_FLEET[1]} documents for the first time`, 0.7, firstRun, firstBareRun, 3),
    await compare(
      'synchronising again, with nothing new',
      0.8,
      () => run(),
      () => bareRun(),
    ),
  ];
}

async function onNewDevice(server: RemoteDatabase, pulls: readonly string[][]): Promise<Run> {
  await new PouchDB(FOLDERS.DB_NAME).destroy();
  const connection = new StoreConnection(openInWorker);
  const onProgress = proxy(() => undefined);
  return async () => {
    const name = crypto.randomUUID();
    for (const channels of pulls) await connection.request((store) => store.pull(server, channels, onProgress, name));
    await connection.request((store) => store.push(server, onProgress, name));
  };
}

function inNewStore(server: RemoteDatabase, pulls: readonly string[][]): Run {
  const store = wrap<BareStore>(new Worker(new URL('./bare-store.worker', import.meta.url), { type: 'module' }));
  return () => store.synchronise(server, pulls);
}
