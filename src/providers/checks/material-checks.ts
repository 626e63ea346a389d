import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { DbHelperProvider } from '../documents/db-helper';
import { byCreation } from '../store/selector';
import { Check, type Finding, checkInForce, findingOf } from './check-versions';
import { isValidated } from './modification-progress';
import { ShownCheckResult, shownCheckResult } from './shown-check-result';

type Material = Stored<ExpectedHazardMaterialModel>;
type Identified = Pick<Material, '_id'>;

export type CheckedMaterial = Material & ShownCheckResult;

/** What is known of one material. */
export interface MaterialHistory {
  readonly checks: readonly Check[];
  /** Of the modifications that the client has made. */
  readonly records: readonly Stored<HistoryClientModel>[];
}

/**
 * The checks of expected materials, and the records of the modifications that clients have made. What is looked up comes
 * from the in-memory copy and is the copy's own: copy a record before you edit it.
 */
@Injectable({ providedIn: 'root' })
export class MaterialChecks {
  private readonly database = inject(DbHelperProvider);

  /** The newest check, or an empty list. */
  getLastVisualCheckOrSampleCheckVersion({ _id }: Identified): Check[] {
    return byCreation(this.historyOf(_id).checks, 'desc').slice(0, 1);
  }

  /** The check whose result is in force: the newest validated one, else the initial one, or an empty list. */
  getLastVisualOrSampleValidatedVersion({ _id }: Identified): Check[] {
    const { checks, records } = this.historyOf(_id);
    return listOf(checkInForce(checks, records));
  }

  /** What that has found. */
  findingInForce(material: Identified): Finding {
    const [check] = this.getLastVisualOrSampleValidatedVersion(material);
    return findingOf(check, check && this.labResultOf(check));
  }

  /** The material's newest record, or an empty list. */
  getLastClientHistoryVersion(materialId: string): Stored<HistoryClientModel>[] {
    return byCreation(this.historyOf(materialId).records, 'desc').slice(0, 1);
  }

  /** The lab results of a sample: one, as a rule. */
  getCheckResultDataFromLabdataForSingleHazard(sampleId: string): Stored<LabResultModel>[] {
    return this.database.documents.find({ type: DocumentType.LAB_RESULT, sample_check_id: sampleId });
  }

  /** What a laboratory has found in the check's sample, or is to find. */
  readonly labResultOf = ({ _id }: Identified): Stored<LabResultModel> | undefined =>
    this.getCheckResultDataFromLabdataForSingleHazard(_id)[0];

  /** A copy of the material with what lists show of its checks. */
  getLastCheckResultForHazard(material: Material, history = this.historyOf(material._id)): CheckedMaterial {
    return { ...material, ...shownCheckResult(history.checks, history.records, this.labResultOf) };
  }

  /** Copies of the materials of these ids, in their order, with what lists show of their checks. */
  getVscpLocExpectedMaterialsDataFromDb(materialIds: readonly string[]): CheckedMaterial[] {
    return this.materialsOf(materialIds).map((material) => this.getLastCheckResultForHazard(material));
  }

  /** Copies of all materials that an inspection's locations list, with what is shown of their checks. */
  listedMaterials(inspection_id: string): CheckedMaterial[] {
    const locations = this.database.documents.find({ type: DocumentType.LOCATION, inspection_id });
    const ids = locations.flatMap(({ expected_hazard_materials }) => expected_hazard_materials);
    return this.getVscpLocExpectedMaterialsDataFromDb(ids);
  }

  /** Whether a surveyor has ever validated one of them: their owner may have changed it again since. */
  isAnyValidated(materialIds: readonly string[]): boolean {
    return this.materialsOf(materialIds).some(({ _id, last_modification_status }) => {
      const statuses = this.historyOf(_id).records.map(({ modification_status }) => modification_status);
      return [last_modification_status, ...statuses].some(isValidated);
    });
  }

  /** The materials of these ids, in their order and without those that there aren't. */
  materialsOf(ids: readonly string[]): Material[] {
    return ids.flatMap((id) => this.database.documents.get(id, DocumentType.EXPECTED_HAZARD) ?? []);
  }

  historyOf(hazard_id: string): MaterialHistory {
    const documents = this.database.documents.find({ hazard_id });
    const ofType = (...types: string[]): unknown => documents.filter(({ type }) => types.includes(type));
    return {
      checks: ofType(DocumentType.VISUAL_CHECK, DocumentType.SAMPLE_CHECK) as Check[],
      records: ofType(DocumentType.HISTORY_CLIENT) as Stored<HistoryClientModel>[],
    };
  }
}

function listOf<T>(item: T | undefined): T[] {
  return item ? [item] : [];
}
