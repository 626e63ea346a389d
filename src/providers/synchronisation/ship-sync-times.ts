import { Injectable, inject } from '@angular/core';
import { format } from 'date-fns';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { ShipSyncTime } from '../../models/session/stored-values';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { DbHelperProvider } from '../documents/db-helper';
import { StorageProvider } from '../device/storage';
import { isShipOwner } from '../rights/rights';
import { shipKey, withSyncedShips } from './sync-times';

const DEVICE_TIMES = 'LocalShipSyncStatus';
const STAMP_LIFE = 12 * 60 * 60 * 1000;

type Ship = Stored<ShipCreationModel>;

/** The local time in ISO 8601, to the second and with its offset. */
export function syncTime(): string {
  return format(new Date(), "yyyy-MM-dd'T'HH:mm:ssxxx");
}

/** When each ship was last synchronised: on any device, which its document tells, and on this one. */
@Injectable({ providedIn: 'root' })
export class ShipSyncTimesProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly storage = inject(StorageProvider);

  /**
   * Notes in the documents of these ships that they are being synchronised. Each note travels to every device of the
   * ship, so one of the same day will do.
   */
  async savelastSyncTimeForIndividualShip(channels: readonly string[]): Promise<void> {
    const latest = Date.now() - STAMP_LIFE;
    const ships = (await this.shipsOf(channels)).filter(({ last_sync }) => !(Date.parse(last_sync) > latest));
    if (ships.length === 0) return;
    const fields = { last_sync: syncTime() };
    await this.database.writeTogether(ships.map(({ _id }) => ({ change: _id, type: DocumentType.SHIP, fields })));
  }

  /** Notes that this device has synchronised these ships. */
  async savelastSyncTimeForIndividualShipForLocalDevice(channels: readonly string[]): Promise<void> {
    const ships = await this.shipsOf(channels);
    if (ships.length === 0) return;
    const times = channels.length === 1 ? await this.deviceTimes() : [];
    await this.storage.set(DEVICE_TIMES, withSyncedShips(times, ships, syncTime()));
  }

  /** When this device last synchronised which ship. */
  async deviceTimes(): Promise<readonly ShipSyncTime[]> {
    return (await this.storage.get(DEVICE_TIMES)) ?? [];
  }

  /** By the key that `shipKey` gives; empty when this device has never synchronised the ship. */
  async getlastSyncTimeForIndividualShip(key: string): Promise<string> {
    const times = await this.deviceTimes();
    return times.find(({ ship_reg_no }) => ship_reg_no === key)?.last_sync ?? '';
  }

  /** The channels of the user's ships that this device has synchronised before. */
  async getSyncedShips(channels: readonly string[]): Promise<string[]> {
    const synced: string[] = [];
    for (const ship of await this.shipsOf(channels)) {
      if (!(await this.isOfUser(ship))) continue;
      const details = await this.database.getRecordById(ship.general_details, DocumentType.I_GENERAL_DETAILS);
      if (details === 'fail') continue;
      if (await this.getlastSyncTimeForIndividualShip(shipKey(details))) synced.push(details.channels);
    }
    return synced;
  }

  /** Rejects when the store can't be read. */
  private async shipsOf(channels: readonly string[]): Promise<Ship[]> {
    const found = await this.database.getDataFromLocalDb({ type: DocumentType.SHIP, channels: { $in: channels } });
    if (found === 'fail') throw new Error('The store can not be read.');
    return found.docs;
  }

  /** A ship owner's ships need no assignment. */
  private async isOfUser({ _id: shipid }: Ship): Promise<boolean> {
    const { LOGGED_IN_USER_ROLE: roles, USERNAME: user_id } = AppConstants;
    if (isShipOwner(roles)) return true;
    const selector = { type: DocumentType.SHIPASSIGNMENT, status: Status.ACTIVE, shipid, user_id };
    const found = await this.database.getDataFromLocalDb(selector);
    return found !== 'fail' && found.docs.length > 0;
  }
}
