import { InjectionToken } from '@angular/core';
import { wrap } from 'comlink';
import type { ReplicatingStore } from '../synchronisation/replicating-store';

/** The engine as other threads reach it. */
export type Store = Pick<ReplicatingStore, keyof ReplicatingStore>;

/** Starts the store's engine; fails when the device has none to offer. */
export const OPEN_STORE = new InjectionToken<() => Promise<Store>>('OPEN_STORE', {
  providedIn: 'root',
  factory: () => openInWorker,
});

export async function openInWorker(): Promise<Store> {
  // A browser that runs short of space may otherwise clear the store.
  void navigator.storage?.persist();
  const worker = new Worker(new URL('./store.worker', import.meta.url), { type: 'module' });
  const store = wrap<ReplicatingStore>(worker);
  try {
    await new Promise((resolve, reject) => {
      worker.onerror = reject;
      store.open().then(resolve, reject);
    });
  } catch (error) {
    worker.terminate();
    throw error;
  }
  return store;
}
