import type { LabResultsData } from '../../../models/app-constants/check-results';
import type { report_case } from '../../../models/app-constants/reports';
import type { ReportMaterialRecord } from '../report-data';
import { isLivePreview } from '../report-kinds';
import { type ReportCheck, isSample, laterCheck, resultOf } from './findings';
import { hasHistory, standingCheck } from './modifications';

/** The check that tells the inventory of a material, and the result that decides whether the material stands there. */
export interface InventoryCheck {
  readonly check: ReportCheck | undefined;
  readonly result: LabResultsData | undefined;
}

/** A sample that is at the laboratory leaves the material where it was. */
export function inventoryCheck(record: ReportMaterialRecord, kind: report_case): InventoryCheck {
  const check = hasHistory(record) ? standingCheck(record) : undefined;
  return check ? { check, result: resultOf(check) } : latestCheck(record, kind);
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
