import type { LabResultsData } from '../../../models/app-constants/check-results';
import type { report_case } from '../../../models/app-constants/reports';
import type { ReportMaterialRecord } from '../report-data';
import { isLivePreview } from '../report-kinds';
import { type ReportCheck, isSample, laterCheck, resultOf } from './findings';
import { hasHistory, surveyedCheck } from './modifications';

/** The check that tells the inventory of a material, and the result that decides whether the material stands there. */
export interface InventoryCheck {
  readonly check: ReportCheck | undefined;
  readonly result: LabResultsData | undefined;
}

/** That of a surveyor, if there is one; live previews go by what the owner has found since. */
export function inventoryCheck(record: ReportMaterialRecord, kind: report_case): InventoryCheck {
  const latest = latestCheck(record, kind);
  if (!hasHistory(record) || (isLivePreview(kind) && latest.result)) return latest;
  const check = surveyedCheck(record);
  return check ? { check, result: resultOf(check) } : latest;
}

/** The later of its checks, whoever has made it: a sample may still be at the laboratory. */
export function latestCheck(record: ReportMaterialRecord, kind: report_case): InventoryCheck {
  const { samples, visuals, history } = record;
  const deciding = history?.length === 0 ? 1 : 0;
  const shown = isLivePreview(kind) ? 0 : deciding;
  const later = laterCheck(record);
  return later && isSample(later)
    ? { check: samples[shown], result: resultOf(samples[deciding]) }
    : { check: visuals[shown], result: resultOf(visuals[shown]) };
}
