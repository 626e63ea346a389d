import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Reports } from '../../models/app-constants/reports';
import { LabResultsData } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY, Status } from '../../models/app-constants/status';
import { DbHelperProvider } from '../documents/db-helper';
import { newestRevision } from '../documents/report-revision';
import { Refused, isRefused } from '../store/refusals';
import type { Write, Written } from '../store/writes';
import { isShipOwner } from '../rights/rights';
import { isPending } from './lab-result-summary';
import type { ListedLabResult } from './listed-location';
import { mayRuleOut } from '../checks/modification-progress';
import { Modifications } from '../checks/modifications';

const { ErrorMessage } = AppConstants;
const { READY_FOR_ZL_SURVEY, READY_TO_SEND_BACK_TO_CLIENT } = MODIFICATION_HISTORY;

/** What is done with the lab results of an inspection together. */
@Injectable({ providedIn: 'root' })
export class LabResultsProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly modifications = inject(Modifications);

  /** Why the result can't be looked at yet; nothing when it can. */
  refusalToOpen({ hazard_id, lab_result }: ListedLabResult): string | undefined {
    const { documents } = this.database;
    const isOwner = isShipOwner(AppConstants.LOGGED_IN_USER_ROLE);
    if (isOwner && this.modifications.checkIfHazmatIsPendingExpert(hazard_id))
      return 'You have requested a Zelmar IHM Expert to perform the sample check on this Hazardous Material.';
    const material = documents.get(hazard_id, DocumentType.EXPECTED_HAZARD);
    const sample = documents.get(lab_result.sample_check_id, DocumentType.SAMPLE_CHECK);
    if (!material || !sample) return ErrorMessage.SOME_THING_WRONG;
    const isTaken = Number(material.status) !== Status.PENDING && (isOwner || (sample.qty_component ?? '') !== '');
    return isTaken ? undefined : 'You cannot complete the lab results until the on-board sample check is completed';
  }

  /** The pending results of which the user may say that the material isn't contained. */
  toRuleOut(results: readonly ListedLabResult[]): ListedLabResult[] {
    return results.filter(({ lab_result, hazard_id }) => isPending(lab_result) && this.mayRuleOut(hazard_id));
  }

  /**
   * Says of every pending result that may be settled like this that the material isn't contained. Tells whether some
   * remain because an IHM expert was asked for them.
   */
  async setPendingToNotContained(
    results: readonly ListedLabResult[],
    inspectionId: string,
  ): Promise<Refused | 'all' | 'expert asked'> {
    const pending = results.filter(({ lab_result }) => isPending(lab_result));
    const settled = this.toRuleOut(results);
    const isExpertAsked = pending.some(
      (result) => !settled.includes(result) && this.modifications.checkIfHazmatIsPendingExpert(result.hazard_id),
    );
    const notContained = { check_result: LabResultsData.NON_CONTAINED, status: Status.COMPLETED };
    const edits = settled.map(({ lab_result: opened }) => ({ opened, edited: { ...opened, ...notContained } }));
    const written = await this.modifications.updateHazmatMainAndHistoryStatus(edits, inspectionId);
    if (isRefused(written)) return written;
    return isExpertAsked ? 'expert asked' : 'all';
  }

  /** Whether the report of additional sampling that answers the client's latest request has been made. */
  isReadytoSendBacktoClient(inspectionId: string): boolean {
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    const reportType = Reports.ADDITIONAL_SAMPLING_REPORT_TYPE;
    const report = newestRevision(this.database.documents, reportType, inspectionId);
    if (!inspection?.request_report_generated || !report) return false;
    const requests = Number((inspection.request_count || '1#0').split('#')[0] || 1);
    return requests === Number(report.last_revision_Number);
  }

  /** Hands the results that the expert has entered to the surveyors, and closes the client's request. */
  async sendBackToClient(
    results: readonly ListedLabResult[],
    inspectionId: string,
  ): Promise<readonly Written[] | Refused> {
    return this.database.writeTogether([
      ...results.flatMap((result) => this.handOver(result)),
      {
        change: inspectionId,
        type: DocumentType.INSPECTION,
        fields: { request_report_generated: false, request_completed_byexpert: true },
      },
    ]);
  }

  private mayRuleOut(materialId: string): boolean {
    const material = this.database.documents.get(materialId, DocumentType.EXPECTED_HAZARD);
    return material !== undefined && mayRuleOut(material, AppConstants.LOGGED_IN_USER_ROLE);
  }

  private handOver({ hazard_id, lab_result }: ListedLabResult): Write[] {
    const { documents } = this.database;
    const material = documents.get(hazard_id, DocumentType.EXPECTED_HAZARD);
    const isReady = Number(material?.last_modification_status) === READY_TO_SEND_BACK_TO_CLIENT;
    if (!isReady || Number(material?.status) !== Status.COMPLETED) return [];
    const sample_id = lab_result.sample_check_id;
    const [record] = documents.find({ type: DocumentType.HISTORY_CLIENT, sample_id });
    const ofMaterial: Write = {
      change: hazard_id,
      type: DocumentType.EXPECTED_HAZARD,
      fields: { last_modification_status: READY_FOR_ZL_SURVEY },
    };
    if (!record) return [ofMaterial];
    const fields = { modification_status: READY_FOR_ZL_SURVEY };
    return [{ change: record._id, type: DocumentType.HISTORY_CLIENT, fields }, ofMaterial];
  }
}
