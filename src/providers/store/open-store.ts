import { InjectionToken } from '@angular/core';
import { wrap } from 'comlink';
import type { ReplicatingStore } from './replicating-store';

/** The engine as other threads reach it. */
export type Store = Pick<ReplicatingStore, keyof ReplicatingStore>;

/** Starts the store's engine; fails when the device has none to offer. Calls back when the engine has broken down. */
export type OpenStore = (onEnd: () => void) => Promise<Store>;

export const OPEN_STORE = new InjectionToken<OpenStore>('OPEN_STORE', {
  providedIn: 'root',
  factory: () => openInWorker,
});

interface Opening {
  readonly name: string;
  readonly store: Promise<Store>;
}

/** Opened before anybody has asked for it. */
let prepared: Opening | undefined;
let isStarted = false;
let isLost = false;

/** For when it is known that the store will be needed: it opens while the application starts, or a user logs in. */
export function prepareStore(): void {
  if (isStarted) return;
  prepared = startWorker();
  // Whoever needs it then tries anew.
  prepared.store.catch(() => (prepared = undefined));
}

export async function openInWorker(onEnd: () => void): Promise<Store> {
  // A browser that runs short of space may otherwise clear the store.
  void navigator.storage?.persist();
  const { name, store } = prepared ?? startWorker();
  prepared = undefined;
  const opened = await store;
  // Nobody tells when the system ends a worker, but the lock that it holds is free then.
  void navigator.locks?.request(name, onEnd);
  return opened;
}

function startWorker(): Opening {
  isStarted = true;
  const name = crypto.getRandomValues(new Uint32Array(4)).join('-');
  const worker = new Worker(new URL('./store.worker', import.meta.url), { type: 'module', name });
  // iPhones may end what keeps all databases while the application is out of sight. Neither the page nor its workers can open
  // one again: every save would fail until the page is loaded anew, which brings back what was unsaved.
  worker.addEventListener('message', ({ data }) => data === 'lost' && loadAnew());
  const store = wrap<ReplicatingStore>(worker);
  const opening = new Promise<void>((resolve, reject) => {
    worker.onerror = reject;
    store.open().then(resolve, reject);
  });
  opening.catch(() => worker.terminate());
  return { name, store: opening.then(() => store) };
}

function loadAnew(): void {
  isLost = true;
  location.reload();
}

/** Whether nothing can be stored any more until the page is loaded anew. */
export function isStoreLost(): boolean {
  return isLost;
}

/** The way to the store: it opens when it is first needed, and anew when its engine has broken down. */
export class StoreConnection {
  private opening?: Promise<Store>;
  /**
   * Ends the requests that are under way. A promise that stands for the engine's end would keep the answer to every request
   * that has been raced against it.
   */
  private readonly underWay = new Set<(reason: Error) => void>();

  constructor(private readonly openStore: OpenStore) {}

  /** Rejects when the store can't be opened, refuses the request, or breaks down before it has answered. */
  request<T>(job: (store: Store) => Promise<T>): Promise<T> {
    return new Promise<T>((resolve, reject) => {
      this.underWay.add(reject);
      const answer = this.open().then(job);
      void answer.then(resolve, reject).finally(() => this.underWay.delete(reject));
    });
  }

  private open(): Promise<Store> {
    this.opening ??= this.openStore(() => this.end()).catch((error: unknown) => {
      this.opening = undefined;
      throw error;
    });
    return this.opening;
  }

  private end(): void {
    this.opening = undefined;
    for (const reject of this.underWay) reject(new Error('The store has broken down.'));
    this.underWay.clear();
  }
}
