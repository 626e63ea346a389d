import { inject } from '@angular/core';
import type { UserRole } from '../../models/app-constants/users';
import type { StoredKey, StoredValues } from '../../models/session/stored-values';
import { StorageProvider } from '../device/storage';

/** What outlives a login. */
const OF_THE_DEVICE = ['LocalShipSyncStatus', 'unsentChannels', 'waitingExpertRequests'] as const;

/** What a login leaves on the device. */
export abstract class StoredSession {
  private readonly storage = inject(StorageProvider);

  /** The stored value, `undefined` when there is none. */
  getLocalData<K extends StoredKey>(key: K): Promise<StoredValues[K] | undefined> {
    return this.storage.get(key);
  }

  getCurrentUserName(): Promise<string | undefined> {
    return this.storage.get('username');
  }

  /** Without a stored role, the list holds one absent entry. */
  async getCurrentUserRole(): Promise<readonly (UserRole | undefined)[]> {
    const stored = await this.storage.get('user_role');
    return stored instanceof Array ? stored : [stored];
  }

  /** The channels of a ship owner's ships. */
  async getClientShipChannles(): Promise<readonly string[]> {
    return (await this.storage.get('client_ship_list')) || [];
  }

  /**
   * Forgets the session at log-out, but not when this device last synchronised each ship, what it still has to ask for, nor
   * that the terms are accepted.
   */
  async resetAppData(): Promise<void> {
    await this.storage.clearAllBut(OF_THE_DEVICE);
    await this.storage.set('isTermsAccepted', true);
  }
}
