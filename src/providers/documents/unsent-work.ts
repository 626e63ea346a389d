import { Injectable, inject, signal } from '@angular/core';
import { StorageProvider } from '../device/storage';

/** Where this device has changed something that the server has yet to take. It outlives the application. */
@Injectable({ providedIn: 'root' })
export class UnsentWork {
  private readonly storage = inject(StorageProvider);
  private readonly noted = signal<ReadonlySet<string>>(new Set());
  /** The channels in which the changes will travel. */
  readonly channels = this.noted.asReadonly();

  constructor() {
    void this.storage.get('unsentChannels').then((channels = []) => this.add(channels));
  }

  add(channels: readonly string[]): void {
    if (channels.some((channel) => !this.noted().has(channel))) this.replaceBy([...this.noted(), ...channels]);
  }

  replaceBy(channels: readonly string[]): void {
    this.noted.set(new Set(channels));
    void this.storage.set('unsentChannels', [...this.noted()]);
  }
}
