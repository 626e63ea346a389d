import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import { Injectable, computed, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { ShipViewModel } from '../../models/ships/ship-view-model';
import { inOrderOf } from '../formats/lists';
import { DbHelperProvider } from '../documents/db-helper';
import { ShipInspections } from '../inspections/ship-inspections';
import { UnsentWork } from '../documents/unsent-work';
import { timeAgo } from '../formats/time-stamp';
import { StoredFiles } from '../pictures/stored-files';
import { isShipOwner } from '../rights/rights';
import { ShipSyncTimesProvider } from '../synchronisation/ship-sync-times';
import { Sync1Provider } from '../synchronisation/sync1';
import { shipKey } from '../synchronisation/sync-times';
import { SHIP_FILTERS, ShipFilter } from './ship-filter';

const { ErrorMessage, ShipPage } = AppConstants;
const { INSPECTION_CHANNEL } = channel_type;

/** The ships on which the user works, as cards. All documents come from the in-memory copy. */
@Injectable({ providedIn: 'root' })
export class ShipCardsProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly files = inject(StoredFiles);
  private readonly inspections = inject(ShipInspections);
  private readonly shipTimes = inject(ShipSyncTimesProvider);
  private readonly sync = inject(Sync1Provider);
  private readonly work = inject(UnsentWork);
  /** The channels or ids of the ships of which the server has yet to take something. */
  private readonly unsent = computed(() => {
    const names = [...this.work.channels()].map((channel) => {
      const inspection = channel.startsWith(INSPECTION_CHANNEL) && channel.slice(INSPECTION_CHANNEL.length);
      return inspection ? this.database.documents.get(inspection, DocumentType.INSPECTION)?.ship_id : channel;
    });
    return new Set(names);
  });

  /** How far the server and this device have the same of the ship, in words. */
  syncStateOf({ id, shipChannel, last_sync }: ShipViewModel): string {
    if (!last_sync) return ErrorMessage.NOT_SYNCED;
    return this.unsent().has(id) || this.unsent().has(shipChannel) ? ShipPage.NOT_SENT : timeAgo(last_sync);
  }

  /** In the order of their names, capital letters first. A ship without general details has no card. */
  async getDashboadData(): Promise<ShipViewModel[]> {
    await this.database.prepareGlobalData();
    const channels = await this.sync.getUserProfileData();
    const ships = this.database.documents.find({ type: DocumentType.SHIP, channels: { $in: channels } });
    const times = new Map((await this.shipTimes.deviceTimes()).map((time) => [time.ship_reg_no, time.last_sync]));
    const cards = await Promise.all(ships.map((ship) => this.getShipInternalData(ship, times)));
    return inOrderOf(
      'shipName',
      cards.filter((card) => card !== undefined),
    );
  }

  getFilterdShipData(ships: ShipViewModel[], filter: ShipFilter): ShipViewModel[] {
    const { statuses } = SHIP_FILTERS[filter];
    if (!statuses) return ships;
    return ships.filter(({ id }) => {
      const inspection = this.inspections.newest(id);
      return inspection !== undefined && statuses.includes(inspection.status);
    });
  }

  private async getShipInternalData(
    ship: Stored<ShipCreationModel>,
    times: ReadonlyMap<string, string>,
  ): Promise<ShipViewModel | undefined> {
    if (!(await this.isOfUser(ship))) return undefined;
    const details = this.database.documents.get(ship.general_details, DocumentType.I_GENERAL_DETAILS);
    if (!details) return undefined;
    return Object.assign(new ShipViewModel(), {
      id: ship._id,
      shipChannel: ship.channels,
      shipName: details.ship_name,
      shipRegno: details.ship_reg_no,
      shipIMONo: details.ship_imo_no,
      flag: details.flag?.toUpperCase() ?? '',
      timestamp: ship.cdt,
      client: ship.client,
      inspections_arr: ship.inspections,
      last_sync: times.get(shipKey(details)) ?? '',
      shipImage: await this.files.thumbnailOf(this.database.documents.get(details.ship_photo, DocumentType.IMAGE)),
    });
  }

  /** Ship owners see all their ships, everybody else those that are assigned to them. */
  private async isOfUser({ _id }: Stored<ShipCreationModel>): Promise<boolean> {
    if (isShipOwner(AppConstants.LOGGED_IN_USER_ROLE)) return true;
    const inForce = {
      type: DocumentType.SHIPASSIGNMENT,
      status: Status.ACTIVE,
      user_id: AppConstants.USERNAME,
    } as const;
    return this.database.documents.find({ ...inForce, shipid: _id }).length > 0;
  }
}
