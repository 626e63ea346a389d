import { Injectable, inject } from '@angular/core';
import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import { UPLOAD_STATUS } from '../../models/app-constants/status';
import type { UploadedImage } from '../../models/pictures/uploaded-image';
import type { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import { inOrderOf } from '../formats/lists';
import { DbHelperProvider } from '../documents/db-helper';
import { ShipInspections } from '../inspections/ship-inspections';
import { Sync1Provider } from '../synchronisation/sync1';

/** Time for the progress dialog to open. */
const START_DELAY = 1000;

/** A photo that never reached the server, and where on board it belongs. */
export interface MissingImage {
  readonly _id: string;
  readonly location: string;
  readonly compartment: string;
  /** The sample number of the check that shows it. */
  readonly hazard_display_uid: string;
  readonly material_name: string;
  readonly filename: string;
  /** What came of its last upload. */
  readonly status?: UploadedImage['status'];
}

/** Finds the photos that this device has taken and the server lacks, and uploads them. */
@Injectable({ providedIn: 'root' })
export class MissingImagesProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly inspections = inject(ShipInspections);
  private readonly sync = inject(Sync1Provider);

  /** The general details of the user's ships, in the order of the names. */
  async getAssignedShips(): Promise<ShipGeneralDetailsModel[]> {
    await this.database.prepareGlobalData();
    const channels = await this.sync.getUserProfileData();
    const ships = this.database.documents.find({ type: DocumentType.SHIP, channels: { $in: channels } });
    const details = ships.flatMap(
      (ship) => this.database.documents.get(ship.general_details, DocumentType.I_GENERAL_DETAILS) ?? [],
    );
    return inOrderOf('ship_name', details);
  }

  /** The ship's own, and those of its newest inspection. */
  async getMissingImages(shipId: string): Promise<MissingImage[] | 'fail'> {
    const ship = this.database.documents.get(shipId, DocumentType.SHIP);
    const inspection = this.inspections.newest(shipId);
    if (!ship || !inspection) return [];
    const ids = await this.sync.getMissingImages([ship.channels, channel_type.INSPECTION_CHANNEL + inspection.uid]);
    if (ids === 'fail') return 'fail';
    return ids.flatMap((id) => this.describe(id) ?? []);
  }

  /** Completes with those that are still missing, or with "fail" when the upload broke off. */
  async startImageSync(images: readonly MissingImage[]): Promise<MissingImage[] | 'fail'> {
    this.sync.syncIsInProcess = true;
    this.sync.setPercentage(0);
    await new Promise((resolve) => setTimeout(resolve, START_DELAY));
    const uploaded = await this.sync.uploadMissingLocalImages(images);
    return uploaded === 'fail' ? 'fail' : stillMissing(images, uploaded);
  }

  /** Nothing for a photo that no check shows, or that lacks one of the documents that lead to its place on board. */
  private describe(id: string): MissingImage | undefined {
    const { documents } = this.database;
    const check = documents.all.find(({ photos }) => Array.isArray(photos) && photos.includes(id));
    const material = check && documents.get(check['hazard_id'] as string, DocumentType.EXPECTED_HAZARD);
    const location = documents.get(material?.location_id ?? '', DocumentType.LOCATION)?.general_details;
    const image = documents.get(id, DocumentType.IMAGE);
    if (!material || !location || !image) return undefined;
    return {
      _id: id,
      location: location.location_zone,
      compartment: location.compartment_equipment,
      hazard_display_uid: check['display_uid'] as string,
      material_name: material.material_name,
      filename: image.filename,
    };
  }
}

/** What is still missing after an upload. A photo that the device doesn't know any more has left the list. */
function stillMissing(images: readonly MissingImage[], uploaded: readonly UploadedImage[]): MissingImage[] {
  return uploaded.flatMap(({ _id, status }) => {
    const image = images.find((missing) => missing._id === _id);
    return image && status !== UPLOAD_STATUS.SUCCESS ? { ...image, status } : [];
  });
}
