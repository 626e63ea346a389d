import { Injectable } from '@angular/core';
import { Preferences } from '@capacitor/preferences';

/** The device's key-value storage. Operations take effect in the order in which they were asked for. */
@Injectable({ providedIn: 'root' })
export class StorageProvider {
  private last: Promise<unknown> = Promise.resolve();

  /** The stored value, or `undefined` when there is none or it can't be read. */
  get<T>(key: string): Promise<T | undefined> {
    return this.inOrder(async () => {
      const { value } = await Preferences.get({ key });
      return value === null ? undefined : (JSON.parse(value) as T);
    });
  }

  /** Storing `undefined` removes the key. */
  async set(key: string, value: unknown): Promise<void> {
    if (value === undefined) return this.remove(key);
    await this.inOrder(() => Preferences.set({ key, value: JSON.stringify(value) }));
  }

  async remove(key: string): Promise<void> {
    await this.inOrder(() => Preferences.remove({ key }));
  }

  async clear(): Promise<void> {
    await this.inOrder(() => Preferences.clear());
  }

  private inOrder<T>(operation: () => Promise<T>): Promise<T | undefined> {
    const result = this.last.then(operation).catch(() => undefined);
    this.last = result;
    return result;
  }
}
