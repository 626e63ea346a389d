import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { type Check, recordsOf } from '../checks/check-versions';
import { MaterialChecks } from '../checks/material-checks';
import { DbHelperProvider } from '../documents/db-helper';
import { LabResultFillinProvider } from '../inspections/lab-result-fillin';
import { reasonForDenial } from './listed-modification';
import { type ShownCheck, shownCheck } from './shown-check';

/** What can be read of one check of a material. */
export interface CheckDetails extends ShownCheck {
  readonly hazardName: string;
  readonly sampleNo: string;
  /** Addresses. */
  readonly photos: readonly string[];
  /** The client has asked for an expert to take the sample. */
  readonly isExpertAsked: boolean;
  /** Why a surveyor has denied the newest modification, with its time stamp unless this check belongs to it. */
  readonly denial?: { readonly reason: string; readonly date: string };
}

/** Reads single checks of materials. */
@Injectable({ providedIn: 'root' })
export class CheckDetailsProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);
  private readonly labResults = inject(LabResultFillinProvider);

  /** Nothing when the check or its material isn't there any more. */
  async read(
    materialId: string,
    checkId: string,
    record: Stored<HistoryClientModel> | undefined,
  ): Promise<CheckDetails | undefined> {
    const { documents } = this.database;
    const material = documents.get(materialId, DocumentType.EXPECTED_HAZARD);
    const check = this.checks.historyOf(materialId).checks.find(({ _id }) => _id === checkId);
    if (!material || !check) return undefined;
    const denied = Number(record?.modification_status) === MODIFICATION_HISTORY.DECLINED ? record : undefined;
    return {
      ...shownCheck(check, material, this.analysisOf(check), denied?.comments ?? ''),
      hazardName: material.material_name,
      sampleNo: check.display_uid,
      photos: await this.labResults.addressesOf(check.photos.slice(0, 2)),
      isExpertAsked: 'required_expert' in check && check.required_expert,
      denial: denied && {
        reason: reasonForDenial(denied),
        date: recordsOf(check, [denied]).length ? '' : denied.cdt,
      },
    };
  }

  private analysisOf(check: Check) {
    const labResult = this.checks.labResultOf(check);
    const laboratoryId = 'laboratory' in check ? check.laboratory : '';
    const laboratory = this.database.documents.get(laboratoryId, DocumentType.I_LABORATORY)?.laboratory ?? '';
    return { labResult, laboratory };
  }
}
