import type { LabResultsData } from '../../../models/app-constants/check-results';
import type { report_case } from '../../../models/app-constants/reports';
import type { ReportMaterialRecord } from '../report-data';
import { isLivePreview } from '../report-kinds';
import { type ReportCheck, isSample, laterCheck, resultOf } from './findings';

/** The check that tells the inventory of a material, and the result that decides whether the material stands there. */
export function inventoryCheck(
  record: ReportMaterialRecord,
  kind: report_case,
): { readonly check: ReportCheck | undefined; readonly result: LabResultsData | undefined } {
  const { samples, visuals, history } = record;
  const deciding = history?.length === 0 ? 1 : 0;
  const shown = isLivePreview(kind) ? 0 : deciding;
  const later = laterCheck(record);
  return later && isSample(later)
    ? { check: samples[shown], result: resultOf(samples[deciding]) }
    : { check: visuals[shown], result: resultOf(visuals[shown]) };
}
