import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY, Status } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import { MaterialChecks } from '../checks/material-checks';
import { DbHelperProvider } from '../documents/db-helper';
import { isOngoing } from '../documents/inspection-state';
import type { Refusal } from '../server/refusal';
import type { Refused } from '../store/refusals';
import type { Write, Written } from '../store/writes';
import { InspectionLocationsProvider } from '../inspections/inspection-locations';
import { VALIDATED_MEANWHILE } from '../inspections/location-deletion';
import { creationOf, newMaterial } from './new-location';

/** What the user says of a material that is expected at a location. */
export type MaterialEntry = Pick<
  ExpectedHazardMaterialModel,
  'material_name' | 'doc_analysis_result' | 'check_procedures' | 'doc_ref'
>;

/** The materials of a location as the user has left them. */
export interface MaterialEntries {
  /** Each with the record that it was made of, unless it is new. */
  readonly listed: readonly { readonly opened?: Stored<ExpectedHazardMaterialModel>; readonly entry: MaterialEntry }[];
  /** The ids of those that the user has taken off. */
  readonly removed: readonly string[];
}

/** A stored location with its materials, without those that haven't reached this device. */
export interface OpenedLocation {
  readonly location: Stored<LocationCreateModel>;
  readonly materials: readonly Stored<ExpectedHazardMaterialModel>[];
}

const DRAFT = { is_modification: true, last_modification_status: MODIFICATION_HISTORY.DRAFT };

/** Stores locations with the materials that are expected there. */
@Injectable({ providedIn: 'root' })
export class LocationCreationProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);
  private readonly views = inject(InspectionLocationsProvider);

  open(locationId: string): OpenedLocation | undefined {
    const { documents } = this.database;
    const location = documents.get(locationId, DocumentType.LOCATION);
    if (!location) return undefined;
    const ids = location.expected_hazard_materials;
    return { location, materials: ids.flatMap((id) => documents.get(id, DocumentType.EXPECTED_HAZARD) ?? []) };
  }

  /** In an inspection that has been closed, the materials of a new location are modifications. */
  createLocation(location: LocationCreateModel, { listed }: MaterialEntries): Promise<readonly Written[] | Refused> {
    const isModification = !isOngoing(this.database.documents, location.inspection_id);
    return this.database.writeTogether(creationOf(location, this.newMaterials(location, listed, isModification)));
  }

  /** Stores what the user has changed since the location was opened. */
  async changeLocation(
    opened: Stored<LocationCreateModel>,
    edited: LocationCreateModel,
    { listed, removed }: MaterialEntries,
  ): Promise<readonly Written[] | Refused | Refusal> {
    if (this.checks.isAnyValidated(removed)) return VALIDATED_MEANWHILE;
    const { _id: location_id, inspection_id } = opened;
    const materials = this.newMaterials(opened, listed, false);
    const added = materials.map(({ _id }) => _id);
    const kept = opened.expected_hazard_materials.filter((id) => !removed.includes(id));
    return this.database.writeTogether([
      ...listed.flatMap((material) => editOf(material, location_id)),
      ...materials.map((create) => ({ create, parent: inspection_id })),
      { opened, edited: { ...edited, expected_hazard_materials: [...kept, ...added] } },
      {
        change: location_id,
        type: DocumentType.LOCATION,
        fields: ({ expected_hazard_materials }) => ({ status: this.statusWith(expected_hazard_materials, added) }),
      },
      ...removed.map((remove) => ({ remove })),
    ]);
  }

  /** Adds materials to a stored location whose inventory is being maintained. */
  addMaterials(
    location: Pick<LocationCreateModel, '_id' | 'inspection_id'>,
    { listed }: MaterialEntries,
  ): Promise<readonly Written[] | Refused> {
    const materials = this.newMaterials(location, listed, true);
    return this.database.writeTogether([
      ...materials.map((create) => ({ create, parent: location.inspection_id })),
      {
        change: location._id,
        type: DocumentType.LOCATION,
        fields: ({ expected_hazard_materials }) => ({
          expected_hazard_materials: [...expected_hazard_materials, ...materials.map(({ _id }) => _id)],
          status: Status.PENDING,
        }),
      },
    ]);
  }

  /** What is checked when the user goes on from here: the location, beginning with its last material. */
  toInspect(locationId: string): { readonly location: LocationViewModel; readonly hazardID: string } | undefined {
    const stored = this.database.documents.get(locationId, DocumentType.LOCATION);
    if (!stored) return undefined;
    const location = this.views.viewOf(stored);
    return { location, hazardID: location.materialArrayList.at(-1)?._id ?? '' };
  }

  private newMaterials(
    location: Pick<LocationCreateModel, '_id' | 'inspection_id'>,
    listed: MaterialEntries['listed'],
    isModification: boolean,
  ): ExpectedHazardMaterialModel[] {
    const created_by_client = !isOngoing(this.database.documents, location.inspection_id);
    const fields = { created_by_client, ...(isModification && DRAFT) };
    return listed.flatMap(({ opened, entry }, index) =>
      opened ? [] : newMaterial(location, { ...entry, ...fields, serial_no: String(index + 1) }),
    );
  }

  private statusWith(materialIds: readonly string[], added: readonly string[]): Status {
    const materials = this.database.documents.read(materialIds);
    const isPending = added.length > 0 || materials.some(({ status }) => Number(status) === Status.PENDING);
    return isPending ? Status.PENDING : Status.COMPLETED;
  }
}

/** Nothing for a new material, and for one that is as it was. */
function editOf({ opened, entry }: MaterialEntries['listed'][number], location_id: string): Write[] {
  if (!opened) return [];
  const edited = { ...opened, ...entry, location_id };
  const names = Object.keys(entry) as (keyof MaterialEntry)[];
  const isSame = location_id === opened.location_id && names.every((name) => entry[name] === opened[name]);
  return isSame ? [] : [{ opened, edited }];
}
