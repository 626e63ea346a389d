import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { DbHelperProvider } from '../documents/db-helper';
import { isOngoing } from '../documents/inspection-state';
import type { Refused } from '../store/refusals';
import type { Write, Written } from '../store/writes';
import { MaterialChecks } from './material-checks';
import { findingOfLaboratory } from './check-versions';
import { calculateHistoryStatus, getMajorMinorStatus } from './history-status';
import { awaitsExpert, statusAfterLabResult } from './modification-progress';

/** A lab result as it was when somebody began to edit it, and as it is to be. */
interface EditedLabResult {
  readonly opened: Stored<LabResultModel>;
  readonly edited: LabResultModel;
}

/** What becomes of the modifications that clients make to materials. */
@Injectable({ providedIn: 'root' })
export class Modifications {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);

  /** Whether an IHM expert has been asked to sample the material, or is about to be. */
  checkIfHazmatIsPendingExpert(materialId: string): boolean {
    const material = this.database.documents.get(materialId, DocumentType.EXPECTED_HAZARD);
    return material !== undefined && awaitsExpert(material.last_modification_status);
  }

  /**
   * The inspection's materials that have one of the statuses. When the first of these is "validated", those whose newest
   * modification a report holds already are left out.
   */
  materialsWith(
    statuses: readonly MODIFICATION_HISTORY[],
    inspection_id: string,
  ): Stored<ExpectedHazardMaterialModel>[] {
    const materials = this.database.documents
      .find({ type: DocumentType.EXPECTED_HAZARD, inspection_id })
      .filter(({ last_modification_status }) => statuses.includes(Number(last_modification_status)));
    if (statuses[0] !== MODIFICATION_HISTORY.VALIDATED) return materials;
    return materials.filter((material) => {
      const [newest = material] = this.checks.getLastClientHistoryVersion(material._id);
      return !newest.report_generated;
    });
  }

  getInventorModificationCounts(statuses: readonly MODIFICATION_HISTORY[], inspectionId: string): number {
    return this.materialsWith(statuses, inspectionId).length;
  }

  /**
   * Stores lab results as they were edited. In a closed inspection the modifications that had the samples taken move on,
   * in the same write.
   */
  updateHazmatMainAndHistoryStatus(
    results: readonly EditedLabResult[],
    inspectionId: string,
  ): Promise<readonly Written[] | Refused> {
    const isSurvey = isOngoing(this.database.documents, inspectionId);
    const effects = isSurvey ? [] : results.flatMap(({ edited }) => this.effectsOf(edited));
    return this.database.writeTogether([...results, ...effects]);
  }

  /** What a lab result changes of the modification that had the sample taken, and of its material. */
  private effectsOf(labResult: LabResultModel): Write[] {
    const { documents } = this.database;
    const sample_id = labResult.sample_check_id;
    const [record] = documents.find({ type: DocumentType.HISTORY_CLIENT, sample_id });
    const material = documents.get(record?.hazard_id ?? '', DocumentType.EXPECTED_HAZARD);
    if (!record || !material) return [];
    const status = statusAfterLabResult(material.last_modification_status, AppConstants.LOGGED_IN_USER_ROLE);
    if (status === undefined) return [];

    const before = this.checks.findingInForce(material);
    const now = findingOfLaboratory(labResult);
    const history_status = calculateHistoryStatus(before.quantity, now.quantity, before.result, now.result);
    const priority = getMajorMinorStatus(before.result, now.result);
    return [
      {
        change: record._id,
        type: DocumentType.HISTORY_CLIENT,
        fields: {
          priority,
          history_status,
          modification_status: status,
          check_result: now.result,
          is_visual_check: false,
        },
      },
      {
        change: material._id,
        type: DocumentType.EXPECTED_HAZARD,
        fields: { last_modification_status: status, last_history_status: history_status },
      },
    ];
  }
}
