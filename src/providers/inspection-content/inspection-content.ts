import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/Inspection/inspection-creation-model';
import type { ShipCreationModel } from '../../models/Ship/ship-creation-model';
import { LastAccessedShipModel } from '../../models/User/last-accessed-ship-model';
import { AppManagerProvider } from '../app-manager/app-manager';
import { DbHelperProvider } from '../db-helper/db-helper';
import { byCreation } from '../dbviews/by-creation';
import { Events } from '../events/events';
import { ShipNumbers, shipKey } from '../sync1/sync-times';

const { DocumentType, channel_type } = AppConstants;

/** What screens ask about the inspections of a ship, and how they have their work on it synchronised. */
@Injectable({ providedIn: 'root' })
export class InspectionContentProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly events = inject(Events);

  getLastInspectionByShip(ship_id: string): Stored<InspectionCreationModel> | 'nodata' {
    const inspections = this.database.documents.find({ type: DocumentType.INSPECTION, ship_id });
    return (byCreation(inspections, 'desc') as unknown as Stored<InspectionCreationModel>[])[0] ?? 'nodata';
  }

  /** Whether the ship is one of those that the ship owner had at login. */
  async checkClientHasAccesToShipInNavorel(ship: ShipNumbers): Promise<boolean> {
    const channels = await this.appManager.getClientShipChannles();
    return channels.includes(channel_type.SHIP_CHANNEL + shipKey(ship));
  }

  /** Notes on which ship the user works: the next synchronisation keeps to its inspections and files. */
  async createOrUpdateLastAccessedShipDoc(shipId: string): Promise<void> {
    const { USERNAME: username } = AppConstants;
    const selector = { type: DocumentType.LAST_ACCESSED_SHIP, channels: channel_type.USERPROFILE_CHANNEL + username };
    const [ship, found] = await Promise.all([
      this.database.getRecordById<ShipCreationModel>(shipId),
      this.database.getDataFromLocalDb<LastAccessedShipModel>(selector),
    ]);
    if (ship === 'fail' || found === 'fail') return;
    const last_accessed_ships = [ship.channels];
    const [current] = found.docs;
    if (!current) {
      const document = Object.assign(new LastAccessedShipModel(), { last_accessed_ships, username });
      await this.database.createDocument(document, username);
    } else if (current.last_accessed_ships[0] !== ship.channels) {
      await this.database.changeDocument<LastAccessedShipModel>(current._id, { last_accessed_ships });
    }
  }

  /** Has the ship synchronised whose document, or whose inspection's, was changed. */
  async publishSyncStartEvent(type: 'INSPECTION' | 'SHIP', id: string): Promise<void> {
    if (type === 'SHIP') return this.events.publish('syncdata', id);
    const inspection = await this.database.getRecordById<InspectionCreationModel>(id);
    if (inspection !== 'fail') this.events.publish('syncdata', inspection.ship_id);
  }
}
