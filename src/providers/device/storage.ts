import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Preferences } from '@capacitor/preferences';
import type { StoredKey, StoredValues } from '../../models/session/stored-values';

const PREFIX = 'CapacitorStorage.';

/** Where the plugin would keep the values in a browser, without another file to fetch before the first page can show. */
const browserStorage: Pick<typeof Preferences, 'get' | 'set' | 'remove' | 'keys'> = {
  get: async ({ key }) => ({ value: localStorage.getItem(PREFIX + key) }),
  set: async ({ key, value }) => localStorage.setItem(PREFIX + key, value),
  remove: async ({ key }) => localStorage.removeItem(PREFIX + key),
  keys: async () => ({
    keys: Object.keys(localStorage).flatMap((key) => (key.startsWith(PREFIX) ? key.slice(PREFIX.length) : [])),
  }),
};

/** The device's key-value storage. Operations take effect in the order in which they were asked for. */
@Injectable({ providedIn: 'root' })
export class StorageProvider {
  private readonly values = Capacitor.isNativePlatform() ? Preferences : browserStorage;
  /** What goes with the page: each start is a new session, or a remembered one. */
  private readonly ofSession = new Map<string, string>();
  private last: Promise<unknown> = Promise.resolve();

  /** The stored value, or `undefined` when there is none or it can't be read. */
  get<K extends StoredKey>(key: K): Promise<StoredValues[K] | undefined> {
    return this.inOrder(async () => {
      const value = this.ofSession.get(key) ?? (await this.values.get({ key })).value;
      return value === null ? undefined : (JSON.parse(value) as StoredValues[K]);
    });
  }

  /** Storing `undefined` removes the key. */
  async set<K extends StoredKey>(key: K, value: StoredValues[K] | undefined): Promise<void> {
    if (value === undefined) return this.remove(key);
    await this.inOrder(async () => {
      const text = JSON.stringify(value);
      if (this.ofSession.has(key)) this.ofSession.set(key, text);
      else await this.values.set({ key, value: text });
    });
  }

  /** Stores a value that is gone when the application is closed or loaded anew; later changes are gone then, too. */
  async setForSession<K extends StoredKey>(key: K, value: StoredValues[K]): Promise<void> {
    await this.remove(key);
    await this.inOrder(async () => this.ofSession.set(key, JSON.stringify(value)));
  }

  async remove(key: StoredKey): Promise<void> {
    await this.inOrder(async () => {
      this.ofSession.delete(key);
      await this.values.remove({ key });
    });
  }

  /** Removes all values but these, which are there at every moment: the application may end in between. */
  async clearAllBut(kept: readonly StoredKey[]): Promise<void> {
    await this.inOrder(async () => {
      this.ofSession.clear();
      const { keys } = await this.values.keys();
      for (const key of keys) if (!(kept as readonly string[]).includes(key)) await this.values.remove({ key });
    });
  }

  /** Calls back when another window of the browser changes or removes the value. */
  followOthers(key: StoredKey, onChange: () => void): void {
    window.addEventListener('storage', (event) => event.key === PREFIX + key && onChange());
  }

  private inOrder<T>(operation: () => Promise<T>): Promise<T | undefined> {
    const result = this.last.then(operation).catch(() => undefined);
    this.last = result;
    return result;
  }
}
