import { Injectable } from '@angular/core';

const STORE = 'values';

/**
 * Holds values of any kind on the device, files among them, in drawers of several compartments. In a drawer's name, the
 * parts that are told apart stand side by side.
 */
@Injectable({ providedIn: 'root' })
export class Drawers {
  private database?: Promise<IDBDatabase>;

  /** What lies in the drawer, by compartment. */
  async read(drawer: readonly string[]): Promise<Record<string, unknown>> {
    const store = await this.open('readonly');
    const [keys, values] = await Promise.all([
      done(store.getAllKeys(allOf(drawer))),
      done<unknown[]>(store.getAll(allOf(drawer))),
    ]);
    return Object.fromEntries(keys.map((key, index) => [(key as string[]).at(-1), values[index]]));
  }

  /** Puts each value into its compartment, and empties that of an absent one. */
  async put(drawer: readonly string[], values: Readonly<Record<string, unknown>>): Promise<void> {
    const store = await this.open('readwrite');
    const changes = Object.entries(values).map(([compartment, value]) => {
      const key = [...drawer, compartment];
      return value === undefined ? done(store.delete(key)) : done(store.put(value, key));
    });
    await Promise.all(changes);
  }

  async empty(drawer: readonly string[]): Promise<void> {
    const store = await this.open('readwrite');
    await done(store.delete(allOf(drawer)));
  }

  private async open(mode: IDBTransactionMode): Promise<IDBObjectStore> {
    this.database ??= openDatabase();
    return (await this.database).transaction(STORE, mode).objectStore(STORE);
  }
}

function openDatabase(): Promise<IDBDatabase> {
  const opening = indexedDB.open('drawers');
  opening.onupgradeneeded = () => opening.result.createObjectStore(STORE);
  return done(opening);
}

/** Arrays sort behind every text. */
function allOf(drawer: readonly string[]): IDBKeyRange {
  return IDBKeyRange.bound([...drawer], [...drawer, []]);
}

function done<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('The device has refused the request.'));
  });
}
