import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { UserRole } from '../../models/app-constants/users';
import type { Stored } from '../../models/document';
import type { ImageModel } from '../../models/pictures/image-model';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import { Sync1Provider } from './sync1';

type Ship = Stored<ShipCreationModel>;

interface ShipImages {
  readonly ship_data: Ship;
  /** The photos of each inspection. */
  readonly image_data: readonly (readonly ImageModel[])[];
}

interface InspectionCount {
  readonly thumb_server_count: number;
  readonly origional_server_count: number;
  readonly totalCount: number;
  readonly inspection_number: '';
}

interface ShipCount {
  readonly shipResult: Ship;
  readonly countbyInspection: readonly InspectionCount[];
}

/** Counts which photos of the user's ships have reached the server. */
@Injectable({ providedIn: 'root' })
export class SyncStatusProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly documents = inject(DbHelperProvider);
  private readonly sync = inject(Sync1Provider);

  /** Completes with the empty text when the user has no ships. */
  async getAssignedShipData(): Promise<{ docs: Ship[] } | 'fail' | ''> {
    AppConstants.USERNAME = (await this.appManager.getCurrentUserName()) ?? '';
    const isClient = AppConstants.LOGGED_IN_USER_ROLE.includes(UserRole.CLIENT);
    const channels = await (isClient ? this.appManager.getClientShipChannles() : this.sync.getUserProfileData());
    return channels.length > 0 ? this.getAllShipsData(channels) : '';
  }

  getAllShipsData(channels: readonly string[]): Promise<{ docs: Ship[] } | 'fail'> {
    const { SHIP } = DocumentType;
    return this.documents.getDataFromLocalDb({ type: SHIP, channels: { $in: channels } });
  }

  async getsyncstatusdata(): Promise<ShipImages[] | 'nodata'> {
    const ships = await this.getAssignedShipData();
    if (typeof ships === 'string' || ships.docs.length === 0) return 'nodata';
    return Promise.all(ships.docs.map(async (ship) => ({ ship_data: ship, image_data: await this.imagesOf(ship) })));
  }

  getFileCount(records: readonly ShipImages[] | 'nodata'): ShipCount[] {
    if (records === 'nodata') return [];
    return records
      .filter(({ image_data }) => image_data.length > 0)
      .map(({ ship_data, image_data }) => ({
        shipResult: ship_data,
        countbyInspection: image_data.filter((images) => images.length > 0).map((images) => this.count(images)),
      }));
  }

  /** Despite its name: true for a value that is there. */
  isNull(value: unknown): boolean {
    return value !== undefined && value !== null && value !== '' && value !== 'null';
  }

  private imagesOf(ship: Ship): Promise<ImageModel[][]> {
    const { IMAGE } = DocumentType;
    return Promise.all(
      (ship.inspections ?? []).map(async (id) => {
        const images = await this.documents.getDataFromLocalDb({ type: IMAGE, parent_doc_id: id });
        return images === 'fail' ? [] : images.docs;
      }),
    );
  }

  private count(images: readonly ImageModel[]): InspectionCount {
    return {
      thumb_server_count: images.filter((image) => this.isNull(image.thumb_remote_url)).length,
      origional_server_count: images.filter((image) => this.isNull(image.remote_url)).length,
      totalCount: images.length,
      inspection_number: '',
    };
  }
}
