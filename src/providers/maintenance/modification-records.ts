import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY, STATUS_HISTORY } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { BucketType } from '../../models/maintenance/bucket-type';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { MaterialChecks } from '../checks/material-checks';
import { isWithOwner } from '../checks/modification-progress';
import { Modifications } from '../checks/modifications';
import { DbHelperProvider } from '../documents/db-helper';
import { sortDatawithKey } from '../formats/lists';
import { timeStampAfter } from '../formats/time-stamp';
import { Refusal } from '../server/refusal';
import type { Refused } from '../store/refusals';
import type { Written } from '../store/writes';
import { statusesIn } from './buckets';
import {
  type ListedModification,
  type ModificationGroup,
  groupModifications,
  listedModification,
  placeOf,
} from './listed-modification';
import { type MaintenanceEntry, commentEntry, documentEntry, materialEntry } from './maintenance-entries';

const { ErrorMessage } = AppConstants;

const { DELETED, DRAFT } = MODIFICATION_HISTORY;

type Material = Stored<ExpectedHazardMaterialModel>;

const MOVED_ON = new Refusal('This modification has moved on meanwhile. Nothing was deleted.');

/** What ship owners have changed in an inventory, and how far each change is. */
@Injectable({ providedIn: 'root' })
export class ModificationRecords {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);
  private readonly modifications = inject(Modifications);

  /** Nothing when the inspection can't be read. */
  async groupsOf(type: BucketType, inspectionId: string): Promise<readonly ModificationGroup[] | undefined> {
    const isReadable = await this.isReadable(inspectionId);
    return isReadable ? groupModifications(type, this.recordsIn(type, inspectionId)) : undefined;
  }

  /** All that has happened, the latest first; nothing when the inspection can't be read. */
  async everything(inspection_id: string, ship_id: string): Promise<readonly MaintenanceEntry[] | undefined> {
    if (!(await this.isReadable(inspection_id))) return undefined;
    const { documents } = this.database;
    const materials = documents.find({ type: DocumentType.EXPECTED_HAZARD, inspection_id });
    const entries = [
      ...this.recordsIn(MODIFICATION_HISTORY.ALL, inspection_id).map(materialEntry),
      ...this.withPlaces(materials, (material, location) => commentEntry(material, placeOf(location))),
      ...documents.find({ type: DocumentType.IHM_LIBRARY, ship_id }).map(documentEntry),
    ];
    return sortDatawithKey(entries, 'date');
  }

  /** Those of exactly this status. */
  materialsAt(status: MODIFICATION_HISTORY, inspection_id: string): readonly Material[] {
    const materials = this.database.documents.find({ type: DocumentType.EXPECTED_HAZARD, inspection_id });
    return materials.filter(({ last_modification_status }) => Number(last_modification_status) === status);
  }

  /** Whether surveyors have yet to answer what was submitted before. */
  isSurveyUnderWay(inspectionId: string): boolean {
    return this.modifications.getInventorModificationCounts([MODIFICATION_HISTORY.PENDING_REVIEW], inspectionId) > 0;
  }

  newestOf({ _id }: Material): Stored<HistoryClientModel> | undefined {
    return this.checks.getLastClientHistoryVersion(_id)[0];
  }

  private async isReadable(inspectionId: string): Promise<boolean> {
    const isUpToDate = await this.database.bringCopyUpToDate();
    return isUpToDate && this.database.documents.get(inspectionId, DocumentType.INSPECTION) !== undefined;
  }

  private recordsIn(type: BucketType, inspectionId: string): ListedModification[] {
    const materials = this.modifications.materialsWith(statusesIn(type), inspectionId);
    return this.withPlaces(materials, (material, location) =>
      listedModification(material, location, this.newestOf(material)),
    );
  }

  /** Leaves out what is at a place that this device doesn't have. */
  private withPlaces<T>(
    materials: readonly Material[],
    list: (material: Material, location: LocationCreateModel) => T | undefined,
  ): T[] {
    return materials.flatMap((material) => {
      const location = this.database.documents.get(material.location_id, DocumentType.LOCATION);
      return (location && list(material, location)) ?? [];
    });
  }

  /** Deletes a draft for good, with the material that it adds; any other modification stays in the records as deleted. */
  async remove(materialId: string): Promise<readonly Written[] | Refused | Refusal> {
    const material = await this.database.getRecordById(materialId, DocumentType.EXPECTED_HAZARD);
    if (material === 'fail') return 'deleted';
    const status = Number(material.last_modification_status);
    if (status === DRAFT) return this.removeDraft(material);
    return isWithOwner(status) ? this.retract(material) : MOVED_ON;
  }

  /** Its checks and their history stay stored. */
  private async removeDraft({ _id, location_id }: Material): Promise<readonly Written[] | Refused | Refusal> {
    const location = await this.database.getRecordById(location_id, DocumentType.LOCATION);
    const isListed = location !== 'fail' && location.expected_hazard_materials.includes(_id);
    if (!isListed) return new Refusal(ErrorMessage.SOME_THING_WRONG);
    return this.database.writeTogether([
      {
        change: location_id,
        type: DocumentType.LOCATION,
        fields: ({ expected_hazard_materials }) => ({
          expected_hazard_materials: expected_hazard_materials.filter((id) => id !== _id),
        }),
      },
      { remove: _id },
    ]);
  }

  /** Takes the newest modification back, as if there had been none. */
  async withdraw(materialId: string): Promise<readonly Written[] | Refused> {
    const [newest] = this.checks.getLastClientHistoryVersion(materialId);
    return newest ? this.markDeleted(newest, MODIFICATION_HISTORY.DEFAULT, newest.cdt) : 'fail';
  }

  /** The newest version becomes the record of its deletion. */
  private async retract(material: Material): Promise<readonly Written[] | Refused> {
    const newest = this.newestOf(material);
    const cdt = timeStampAfter(newest ? [newest] : []);
    return newest ? this.markDeleted(newest, DELETED, cdt) : 'fail';
  }

  private markDeleted(
    { _id, hazard_id }: Stored<HistoryClientModel>,
    status: MODIFICATION_HISTORY,
    cdt: string,
  ): Promise<readonly Written[] | Refused> {
    const history_status = STATUS_HISTORY.DELETED;
    return this.database.writeTogether([
      {
        change: _id,
        type: DocumentType.HISTORY_CLIENT,
        fields: { cdt, history_status, modification_status: status },
      },
      {
        change: hazard_id,
        type: DocumentType.EXPECTED_HAZARD,
        fields: {
          last_modification_status: status,
          last_history_status: history_status,
          last_modification_cdt: cdt,
        },
      },
    ]);
  }
}
