import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import { LocationViewModel } from '../../models/locations/location-view-model';
import type { ShipClientModel } from '../../models/ships/ship-client-model';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { LastAccessedShipModel } from '../../models/session/last-accessed-ship-model';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import { byCreation } from '../documents/by-creation';
import { DbviewsProvider } from '../documents/dbviews';
import { Events } from '../screen/events';
import { StorageProvider } from '../device/storage';
import { ShipNumbers, shipKey } from '../synchronisation/sync-times';
import { mayMaintain } from './maintenance-right';

const { DocumentType, channel_type } = AppConstants;

/** What screens ask about the inspections of a ship, and how they have their work on it synchronised. */
@Injectable({ providedIn: 'root' })
export class InspectionContentProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly dbviews = inject(DbviewsProvider);
  private readonly events = inject(Events);
  private readonly storage = inject(StorageProvider);

  getLastInspectionByShip(ship_id: string): Stored<InspectionCreationModel> | 'nodata' {
    const inspections = this.database.documents.find({ type: DocumentType.INSPECTION, ship_id });
    return (byCreation(inspections, 'desc') as unknown as Stored<InspectionCreationModel>[])[0] ?? 'nodata';
  }

  /** Whether the ship is one of those that the ship owner had at login. */
  async checkClientHasAccesToShipInNavorel(ship: ShipNumbers): Promise<boolean> {
    const channels = await this.appManager.getClientShipChannles();
    return channels.includes(channel_type.SHIP_CHANNEL + shipKey(ship));
  }

  /** Whether the user is one of the client's people in charge of the ship's inventory. */
  async checkClientHasAccessToDoIhmMaintenance(client: ShipClientModel | 'fail'): Promise<boolean> {
    const email = await this.storage.get<string>('email');
    return client !== 'fail' && mayMaintain(client, [AppConstants.USERNAME, email]);
  }

  async makeLocationViewModel(location: Stored<LocationCreateModel>): Promise<LocationViewModel> {
    return Object.assign(new LocationViewModel(), {
      locid: location._id,
      displayId: location.display_uid,
      locStatus: location.status,
      mainSectionName: location.ihm_inventory.main_section,
      locName: location.general_details.location_zone,
      compartmentEquipment: location.general_details.compartment_equipment,
      taggedImageId: location.tag.image_id,
      materialArrayList: await this.dbviews.gethazardByLocation(location._id),
    });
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
