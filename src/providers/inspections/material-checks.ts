import { inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { Order, byCreation } from '../documents/selector';
import { DbHelperProvider } from '../documents/db-helper';
import { Check, checkInForce, initialCheck, recordsOf } from './check-versions';
import { ShownCheckResult, shownCheckResult } from './shown-check-result';

type Material = Stored<ExpectedHazardMaterialModel>;
type Identified = Pick<Material, '_id'>;

export type CheckedMaterial = Material & ShownCheckResult;

/**
 * The checks of expected materials, and the records of the modifications that clients have made. What is looked up comes
 * from the in-memory copy and is the copy's own: copy a record before you edit it.
 */
export abstract class MaterialChecks {
  protected readonly database = inject(DbHelperProvider);

  getAllVisualCheckAndSampleCheckVersion({ _id }: Identified, order: Order = 'desc'): Check[] {
    return byCreation(this.checksOf(_id), order);
  }

  /** The newest check of the initial inspection, or an empty list. */
  getInitialVisualCheckOrSampleCheckVersion({ _id }: Identified): Check[] {
    return listOf(initialCheck(this.checksOf(_id)));
  }

  /** The newest check, or an empty list. */
  getLastVisualCheckOrSampleCheckVersion({ _id }: Identified): Check[] {
    return byCreation(this.checksOf(_id), 'desc').slice(0, 1);
  }

  /** The check whose result is in force: the newest validated one, else the initial one, or an empty list. */
  getLastVisualOrSampleValidatedVersion({ _id }: Identified): Check[] {
    return listOf(checkInForce(this.checksOf(_id), this.recordsOf(_id)));
  }

  /** The material's newest record, or an empty list. */
  getLastClientHistoryVersion(materialId: string): Stored<HistoryClientModel>[] {
    return this.getAllClientHistoryVersion(materialId, 'desc').slice(0, 1);
  }

  getAllClientHistoryVersion(materialId: string, order: Order): Stored<HistoryClientModel>[] {
    return byCreation(this.recordsOf(materialId), order);
  }

  /** The records that name the check: one, as a rule. */
  getVisualOrSampleHistoryClient(check: Check): { docs: Stored<HistoryClientModel>[] } {
    return { docs: recordsOf(check, this.recordsOf(check.hazard_id)) };
  }

  /** The lab results of a sample: one, as a rule. */
  getCheckResultDataFromLabdataForSingleHazard(sampleId: string): Stored<LabResultModel>[] {
    return this.database.documents.find({ type: DocumentType.LAB_RESULT, sample_check_id: sampleId });
  }

  /** What the laboratory says of the check's sample; nothing for a visual check or a modification that was deleted. */
  labResultOf(check: Check): Stored<LabResultModel> | undefined {
    const [record] = this.getVisualOrSampleHistoryClient(check).docs;
    if (Number(record?.modification_status) === MODIFICATION_HISTORY.DELETED) return undefined;
    return this.getCheckResultDataFromLabdataForSingleHazard(check._id)[0];
  }

  /** A copy of the material with what lists show of its checks. */
  getLastCheckResultForHazard(material: Material): CheckedMaterial {
    const labResultOf = ({ _id }: Check) => this.getCheckResultDataFromLabdataForSingleHazard(_id)[0];
    const shown = shownCheckResult(this.checksOf(material._id), this.recordsOf(material._id), labResultOf);
    return { ...material, ...shown };
  }

  /** Copies of the materials of these ids, in their order, with what lists show of their checks. */
  getVscpLocExpectedMaterialsDataFromDb(materialIds: readonly string[]): CheckedMaterial[] {
    return this.materialsOf(materialIds).map((material) => this.getLastCheckResultForHazard(material));
  }

  /** The materials of these ids, in their order and without those that there aren't. */
  protected materialsOf(ids: readonly string[]): Material[] {
    return ids.flatMap((id) => this.database.documents.get<ExpectedHazardMaterialModel>(id) ?? []);
  }

  private checksOf(hazard_id: string): Check[] {
    const type = { $in: [DocumentType.VISUAL_CHECK, DocumentType.SAMPLE_CHECK] };
    return this.database.documents.find({ type, hazard_id }) as unknown as Check[];
  }

  private recordsOf(hazard_id: string): Stored<HistoryClientModel>[] {
    return this.database.documents.find({ type: DocumentType.HISTORY_CLIENT, hazard_id });
  }
}

function listOf<T>(item: T | undefined): T[] {
  return item ? [item] : [];
}
