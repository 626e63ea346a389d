import { LabResultsData } from '../../../models/app-constants/check-results';
import type { report_case } from '../../../models/app-constants/reports';
import type { ReportMaterialRecord } from '../report-data';
import { modifiedResult } from './modifications';

/** Which materials a block of sampling tables holds. */
export interface Section {
  /** Those that are there, or may be; else those that aren't. */
  readonly isContained: boolean;
  /** The report by whose rules it chooses them. */
  readonly kind: report_case;
}

/** A manual keeps a material in one section with all its modifications: where the check of the latest has put it. */
export function isInManualSection(record: ReportMaterialRecord, { isContained }: Section): boolean {
  return isContained === (modifiedResult(record) !== LabResultsData.NON_CONTAINED);
}
