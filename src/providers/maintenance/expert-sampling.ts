import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import { MaterialChecks } from '../checks/material-checks';
import { Modifications } from '../checks/modifications';
import { type ExpertRequest, OnboardInspectionProvider } from '../checks/onboard-inspection';
import { Refusal } from '../server/refusal';
import type { Refused } from '../store/refusals';
import type { Write } from '../store/writes';

const { EXPECTED_HAZARD, HISTORY_CLIENT, INSPECTION } = DocumentType;
const { PENDING_EXPERT, REQUESTING_PENDING_EXPERT } = MODIFICATION_HISTORY;

const NO_SAMPLES = new Refusal('No data found');
const NOBODY_TO_CONTACT = new Refusal('Please assign responsible person');

/** Leaves the samples that have been collected for it to an expert. */
@Injectable({ providedIn: 'root' })
export class ExpertSampling {
  private readonly checks = inject(MaterialChecks);
  private readonly modifications = inject(Modifications);
  private readonly onboard = inject(OnboardInspectionProvider);

  /** One request covers all of them, and they wait for the expert as soon as it is stored. */
  async request(inspectionId: string, request: ExpertRequest): Promise<'sent' | 'waiting' | Refused | Refusal> {
    const samples = this.modifications.materialsWith([REQUESTING_PENDING_EXPERT], inspectionId);
    if (!samples.length) return NO_SAMPLES;
    if (!this.onboard.chkIfResponsiblePersonAssigned(inspectionId)) return NOBODY_TO_CONTACT;
    return this.onboard.sendEmailToManager(inspectionId, request, [
      ...samples.flatMap(({ _id }) => this.handOver(_id)),
      { change: inspectionId, type: INSPECTION, fields: withNewRequest },
    ]);
  }

  private handOver(materialId: string): Write[] {
    const records = this.checks.getLastClientHistoryVersion(materialId);
    return [
      ...records.map(({ _id: change }): Write => ({
        change,
        type: HISTORY_CLIENT,
        fields: { modification_status: PENDING_EXPERT },
      })),
      { change: materialId, type: EXPECTED_HAZARD, fields: { last_modification_status: PENDING_EXPERT } },
    ];
  }
}

/** What a request changes of its inspection: it is a further one when the expert has answered the one before. */
export function withNewRequest({
  request_count,
  request_completed_byexpert,
}: Partial<InspectionCreationModel>): Partial<InspectionCreationModel> {
  const count = request_count || '1#0';
  const [requests] = count.split('#');
  return {
    request_count: request_completed_byexpert ? `${Number(requests || 1) + 1}#0` : count,
    request_completed_byexpert: false,
    request_report_generated: false,
  };
}
