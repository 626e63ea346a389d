import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { COMMENT_STATUS } from '../../models/app-constants/status';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import type { Check } from '../checks/check-versions';
import { type CheckedMaterial, MaterialChecks } from '../checks/material-checks';
import { DbHelperProvider } from '../documents/db-helper';
import { InspectionLocationsProvider } from '../inspections/inspection-locations';
import { type MaterialVersion, versionsOf } from './material-versions';

/** What has become of a material since the first inspection. */
export interface ListedHistory {
  readonly material: CheckedMaterial;
  /** Empty without a recorded one. */
  readonly comment: string;
  readonly versions: readonly MaterialVersion[];
}

/** A location as it stands, with the history of its materials. */
export interface LocationHistory {
  readonly location: LocationViewModel;
  readonly materials: readonly ListedHistory[];
}

/** Tells what ship owners have changed at a location. */
@Injectable({ providedIn: 'root' })
export class LocationHistoryProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);
  private readonly locations = inject(InspectionLocationsProvider);

  /** Nothing when the store can't be read, or doesn't have the location. */
  async read(locationId: string): Promise<LocationHistory | undefined> {
    if (!(await this.database.bringCopyUpToDate())) return undefined;
    const stored = this.database.documents.get(locationId, DocumentType.LOCATION);
    if (!stored) return undefined;
    const materials = this.checks.getVscpLocExpectedMaterialsDataFromDb(stored.expected_hazard_materials);
    return {
      location: this.locations.viewOf(stored),
      materials: materials.flatMap((material) => this.historyOf(material) ?? []),
    };
  }

  /** The check whose result is in force; nothing for a new material that nobody has validated yet. */
  validatedCheckOf({ material, versions }: ListedHistory): Check | undefined {
    return versions.length ? this.checks.getLastVisualOrSampleValidatedVersion(material)[0] : undefined;
  }

  private historyOf(material: CheckedMaterial): ListedHistory | undefined {
    const versions = versionsOf(material, this.checks.historyOf(material._id), this.checks.labResultOf);
    const isCommented = Number(material.comment_status) === COMMENT_STATUS.ARCHIVED;
    return versions && { material, versions, comment: isCommented ? material.comment : '' };
  }
}
