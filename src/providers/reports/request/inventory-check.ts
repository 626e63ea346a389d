import type { LabResultsData } from '../../../models/app-constants/check-results';
import type { report_case } from '../../../models/app-constants/reports';
import type { ReportMaterialRecord } from '../report-data';
import { isLivePreview } from '../report-kinds';
import { type ReportCheck, initialCheck, isSample, laterCheck, resultOf } from './findings';
import { hasHistory } from './history-rows';
import { inDateOrder } from './sampling-section';

/** The check that tells the inventory of a material, and the result that decides whether the material stands there. */
interface InventoryCheck {
  readonly check: ReportCheck | undefined;
  readonly result: LabResultsData | undefined;
}

export function inventoryCheck(record: ReportMaterialRecord, kind: report_case): InventoryCheck {
  const { samples, visuals, history } = record;
  const deciding = history?.length === 0 ? 1 : 0;
  const shown = isLivePreview(kind) ? 0 : deciding;
  const later = laterCheck(record);
  return later && isSample(later)
    ? { check: samples[shown], result: resultOf(samples[deciding]) }
    : { check: visuals[shown], result: resultOf(visuals[shown]) };
}

/** While a client's new sample is at the laboratory, what was known before holds: nobody has found the material gone. */
export function knownCheck(record: ReportMaterialRecord, kind: report_case): InventoryCheck {
  const standing = inventoryCheck(record, kind);
  if (standing.result || !hasHistory(record)) return standing;
  const check = [initialCheck(record), ...inDateOrder(record).map(laterCheck)].findLast(resultOf);
  return { check, result: resultOf(check) };
}
