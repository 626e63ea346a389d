import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import { MaterialChecks } from '../checks/material-checks';
import { highestNumber } from '../checks/sample-number';
import { DbHelperProvider } from '../documents/db-helper';

/** What the record of an inspection counts. It is written only when it says otherwise. */
@Injectable({ providedIn: 'root' })
export class InspectionCounts {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);

  /** Notes how many lab results are in. */
  async noteLabResults(inspectionId: string, summary: string, isMaintenance: boolean): Promise<void> {
    const field = isMaintenance ? 'lab_result_mod_summary' : 'lab_result_summary';
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    if (!inspection || shownSummary(inspection[field]) === summary) return;
    await this.database.changeDocument<InspectionCreationModel>(inspectionId, { [field]: summary });
  }

  /** Notes the highest number that a check of the inspection has, where an older version hasn't kept count. */
  async noteHighestNumber(inspection_id: string): Promise<void> {
    const { documents } = this.database;
    const isMissing = (inspection?: InspectionCreationModel) => !Number(inspection?.total_max_hazard_count);
    const inspection = documents.get(inspection_id, DocumentType.INSPECTION);
    if (!inspection || !isMissing(inspection)) return;
    const materials = documents.find({ type: DocumentType.EXPECTED_HAZARD, inspection_id });
    const checks = materials.flatMap(({ _id }) => this.checks.historyOf(_id).checks);
    const highest = highestNumber(checks.map(({ display_uid }) => display_uid));
    if (highest === 0) return;
    await this.database.changeDocument<InspectionCreationModel>(inspection_id, (current) =>
      isMissing(current) ? { total_max_hazard_count: highest } : {},
    );
  }
}

/** An inspection begins with "0". */
function shownSummary(summary: string | undefined): string {
  return !summary || summary === '0' ? '0/0' : summary;
}
