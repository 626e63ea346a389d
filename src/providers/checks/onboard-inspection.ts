import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import { EmailToManagerModel } from '../../models/maintenance/email-to-manager-model';
import type { PageParameters } from '../../models/page-parameters';
import type { ShipClientModel } from '../../models/ships/ship-client-model';
import { DbHelperProvider } from '../documents/db-helper';
import type { Refusal } from '../server/refusal';
import type { Refused } from '../store/refusals';
import { byCreation } from '../store/selector';
import type { Write } from '../store/writes';
import { inspectedShip } from '../ships/inspected-ship';
import { ExpertRequestsProvider } from '../synchronisation/expert-requests';
import type { SampleEntries, VisualEntries } from './check-entries';
import type { CheckRow, CheckedLocation } from './check-row';
import { CheckRowsProvider } from './check-rows';
import { CheckSavingProvider } from './check-saving';
import type { Check } from './check-versions';
import { MaterialChecks } from './material-checks';
import { isUnnumbered } from './sample-number';

/** What a client tells an expert who is to come on board; absent what was never entered. */
export interface ExpertRequest {
  readonly port_request?: string;
  /** YYYY-MM-DD. */
  readonly survey_date?: string;
  readonly email_requester: string;
  readonly phone_requester: string;
}

/** Opens a location for its checks on board, stores these, and asks an expert for those that a client leaves to him. */
@Injectable({ providedIn: 'root' })
export class OnboardInspectionProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly expertRequests = inject(ExpertRequestsProvider);
  private readonly materials = inject(MaterialChecks);
  private readonly rows = inject(CheckRowsProvider);
  private readonly saving = inject(CheckSavingProvider);

  openLocation(parameters: PageParameters['OnboardCheckingPage']): CheckedLocation | 'fail' {
    return this.rows.open(parameters);
  }

  /** Completes with the row as it is now, or with the reason why nothing was stored. */
  saveVisualCheckRelatedDocs(row: CheckRow, entries: VisualEntries): Promise<CheckRow | Refusal | Refused> {
    return this.saving.saveVisual(row, entries);
  }

  saveSampleCheckRelatedDocs(row: CheckRow, entries: SampleEntries): Promise<CheckRow | Refusal | Refused> {
    return this.saving.saveSample(row, entries);
  }

  /** Whether somebody else has surveyed the material since the row was opened: the newest check is the one that counts. */
  isCheckedMeanwhile({ inspection, material, sampleCheck, visualCheck }: CheckRow): boolean {
    const [newest] = this.materials.getLastVisualCheckOrSampleCheckVersion(material);
    const isKnown = !newest || [sampleCheck?._id, visualCheck?._id].includes(newest._id);
    return inspection.isOngoing && !isKnown;
  }

  /**
   * The newest check of each of the others who have checked a material apart from whoever has made the row's own; nothing
   * unless the material is open again for that.
   */
  othersChecks({ inspection, material, sampleCheck, visualCheck }: CheckRow): readonly Check[] {
    if (!inspection.isOngoing || Number(material.status) !== Status.PENDING) return [];
    const { checks } = this.materials.historyOf(material._id);
    const newest = new Map(byCreation(checks).map((check) => [makerOf(check), check]));
    for (const check of [sampleCheck, visualCheck]) if (check) newest.delete(makerOf(check));
    return [...newest.values()];
  }

  /** Has one of those count. */
  letCount(row: CheckRow, check: Check): Promise<CheckRow | Refusal | Refused> {
    return this.saving.letCount(row, check);
  }

  /** Draws the inspection's next sample number for a material of the given name. */
  numberingOf(inspectionId: string): (materialName: string) => string {
    return this.rows.numberingOf(inspectionId);
  }

  /** Whether another material has the number too. */
  isNumberGivenTwice({ inspection, material }: CheckRow, number: string): boolean {
    if (isUnnumbered(number)) return false;
    const checks = this.rows.checksOf(inspection.id);
    return checks.some(({ display_uid, hazard_id }) => display_uid === number && hazard_id !== material._id);
  }

  /** Whether a sample on this device has the label already. */
  checkQrCodeUsedOrNot(qrcode: string): boolean {
    return this.database.documents.find({ type: DocumentType.SAMPLE_CHECK, qrcode }).length > 0;
  }

  /** Whether the inspection's client has somebody whom an expert can write to. */
  chkIfResponsiblePersonAssigned(inspectionId: string): boolean {
    return Boolean(this.clientOf(inspectionId)?.responsible_person?.email);
  }

  /** Asks for an expert, and stores what that changes: "waiting" means that the next synchronisation sends the request. */
  async sendEmailToManager(
    inspectionId: string,
    request: ExpertRequest,
    changes: readonly Write[] = [],
  ): Promise<'sent' | 'waiting' | Refused> {
    const { documents } = this.database;
    const inspection = documents.get(inspectionId, DocumentType.INSPECTION);
    const client = this.clientOf(inspectionId);
    if (!inspection || !client) return 'fail';
    const ship = inspectedShip(documents, inspectionId);
    const record = Object.assign(new EmailToManagerModel(), {
      inspection_id: inspectionId,
      ship_id: inspection.ship_id,
      ship_name: ship?.ship_name,
      imo_number: ship?.ship_imo_no,
      ship_registration_number: ship?.ship_reg_no,
      responsible_person: client.responsible_person,
      portOfSurvey: request.port_request,
      proposedSurveyDate: request.survey_date,
      emailRequester: request.email_requester,
      phoneNumberRequester: request.phone_requester,
    });
    return this.expertRequests.send(record, changes);
  }

  private clientOf(inspectionId: string): ShipClientModel | undefined {
    const { documents } = this.database;
    return documents.get(documents.get(inspectionId, DocumentType.INSPECTION)?.client ?? '', DocumentType.I_CLIENT);
  }
}

/** One person may have several devices. */
function makerOf({ device_id, user_id }: Check): string {
  return `${user_id} ${device_id}`;
}
