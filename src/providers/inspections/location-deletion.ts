import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import { MaterialChecks } from '../checks/material-checks';
import { DbHelperProvider } from '../documents/db-helper';
import { Refusal } from '../server/refusal';
import type { Refused } from '../store/refusals';
import type { Written } from '../store/writes';

/** The page may have been open since before that. */
export const VALIDATED_MEANWHILE = new Refusal(
  'A surveyor has validated what you are about to delete.',
  'Nothing was saved',
);

/**
 * Takes locations and materials out of an inspection: all that belongs together, or nothing. Checks and lab results stay
 * stored. The inspection's page counts its lab results anew when it loads.
 */
@Injectable({ providedIn: 'root' })
export class LocationDeletionProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);

  /** Deletes the locations, and with them their materials and what was recorded of these. */
  async deleteLocations(locationIds: readonly string[]): Promise<readonly Written[] | Refused | Refusal> {
    const { documents } = this.database;
    const owned = locationIds.flatMap((location_id) => [
      ...(documents.get(location_id, DocumentType.LOCATION)?.expected_hazard_materials ?? []),
      ...documents.find({ location_id }).map(({ _id }) => _id),
    ]);
    if (this.checks.isAnyValidated(owned)) return VALIDATED_MEANWHILE;
    return this.database.writeTogether([...new Set([...locationIds, ...owned])].map((remove) => ({ remove })));
  }

  /** Whether the location has no other material: then it goes with this one. */
  isLastAt(locationId: string, materialId: string): boolean {
    const location = this.database.documents.get(locationId, DocumentType.LOCATION);
    return !location || this.othersAt(location, materialId).length === 0;
  }

  /** Deletes the material, and its location when that has no other. */
  async deleteMaterial(materialId: string, locationId: string): Promise<readonly Written[] | Refused | Refusal> {
    const location = await this.database.getRecordById(locationId, DocumentType.LOCATION);
    if (location === 'fail') return 'fail';
    const others = this.othersAt(location, materialId);
    if (!others.length) return this.deleteLocations([locationId]);
    const isDone = others.every(({ status }) => Number(status) === Status.COMPLETED);
    return this.database.writeTogether([
      {
        change: locationId,
        type: DocumentType.LOCATION,
        fields: ({ expected_hazard_materials, status }) => ({
          expected_hazard_materials: expected_hazard_materials.filter((id) => id !== materialId),
          status: isDone ? Status.COMPLETED : status,
        }),
      },
      { remove: materialId },
    ]);
  }

  private othersAt({ expected_hazard_materials }: LocationCreateModel, materialId: string) {
    const others = expected_hazard_materials.filter((id) => id !== materialId);
    return this.database.documents.read(others) as unknown as Stored<ExpectedHazardMaterialModel>[];
  }
}
