import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { LocationCheckProcedures } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import { DbHelperProvider } from '../documents/db-helper';
import { isUnfinished } from '../documents/inspection-state';
import { isRefused } from '../store/refusals';
import { isPending } from './lab-result-summary';
import type { ListedLabResult, ListedLocation } from './listed-location';
import { ShipInspections } from './ship-inspections';

const { ALERT_TXT, ErrorMessage } = AppConstants;
const { COMPLETED, MAINTENANCE_STARTED, PENDING } = Status;

const CLOSED_MEANWHILE = 'Somebody else has closed this inspection meanwhile.';

/** Ends the inspection of a ship, or takes it up again. */
@Injectable({ providedIn: 'root' })
export class InspectionClosingProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly inspections = inject(ShipInspections);

  /** Completes with the reason why the inspection can't be closed; with nothing once it is. */
  async closeInspection(
    inspectionId: string,
    locations: readonly ListedLocation[],
    labResults: readonly ListedLabResult[],
  ): Promise<string | undefined> {
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    if (!inspection) return ErrorMessage.SOME_THING_WRONG;
    if (!isUnfinished(inspection)) return CLOSED_MEANWHILE;
    if (hasOpenWork(locations, labResults)) return ALERT_TXT.MSG_CONFIRM_REPORT;
    const client = this.database.documents.get(inspection.client, DocumentType.I_CLIENT);
    if (!client?.responsible_person?.email) return ALERT_TXT.RESP_NOT_ASSGND;
    if (!this.hasReport(inspectionId, DocumentType.REPORT_IHM_INVENTORY)) return ALERT_TXT.GENRATE_INVENOTRY_REPORT;
    if (!this.hasReport(inspectionId, DocumentType.REPORT_IHM_MANUAL_PART_1)) return ALERT_TXT.GENRATE_MANUAL_REPORT;
    return this.setStatus(inspectionId, COMPLETED);
  }

  /** Completes with the reason why the inspection can't be reopened; with nothing once it is. */
  async reopenInspection(inspectionId: string): Promise<string | undefined> {
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    if (!inspection) return ErrorMessage.SOME_THING_WRONG;
    if (this.isMaintained(inspection)) return ErrorMessage.INSPECTION_REOPEN_MAIN_STARTED_ERROR;
    if (this.inspections.newestWith([PENDING], inspection.ship_id)) return ErrorMessage.INSPECTION_REOPEN_ERROR;
    return this.setStatus(inspectionId, PENDING);
  }

  /** A location that the client has added counts too: no inventory would tell what a survey then finds there. */
  private isMaintained({ _id: inspection_id, status }: Stored<InspectionCreationModel>): boolean {
    const added = { type: DocumentType.EXPECTED_HAZARD, inspection_id, created_by_client: true } as const;
    return Number(status) === MAINTENANCE_STARTED || this.database.documents.find(added).length > 0;
  }

  private hasReport(inspection_id: string, type: string): boolean {
    return this.database.documents.find({ type, inspection_id }).length > 0;
  }

  private async setStatus(inspectionId: string, status: Status): Promise<string | undefined> {
    const written = await this.database.changeDocument<InspectionCreationModel>(inspectionId, { status });
    return isRefused(written) ? ErrorMessage.SOME_THING_WRONG : undefined;
  }
}

/** Whether a material is still to be checked, or a lab result to come. */
function hasOpenWork(locations: readonly ListedLocation[], labResults: readonly ListedLabResult[]): boolean {
  const materials = locations.flatMap(({ materialArrayList }) => materialArrayList);
  if (!materials.length || materials.some(({ status }) => Number(status) === PENDING)) return true;
  const isSampled = materials.some(({ check_procedures }) => check_procedures === LocationCheckProcedures.SAMPLING);
  return isSampled && labResults.some(({ lab_result }) => isPending(lab_result));
}
