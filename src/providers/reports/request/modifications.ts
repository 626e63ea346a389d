import type { report_case } from '../../../models/app-constants/reports';
import type { LabResultsData } from '../../../models/app-constants/check-results';
import { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import { inOrderOf } from '../../formats/lists';
import { ACCEPTED } from '../report-checks';
import type { ReportHistoryRecord, ReportMaterialRecord } from '../report-data';
import { isLivePreview } from '../report-kinds';
import { type ReportCheck, initialCheck, laterCheck, resultOf } from './findings';
import { hasStatus, isAddedByClient, isLive } from './material-status';
import { codeOf, getKeyValue } from './values';

export function hasHistory({ history }: ReportMaterialRecord): boolean {
  return Boolean(history?.length);
}

/** A material's modifications by the day of their validation; those still without one come first. */
export function inDateOrder({ history = [] }: ReportMaterialRecord): ReportHistoryRecord[] {
  const dated = history.map((record) => ({
    record,
    validated: getKeyValue('VALIDATED_DATE', record.history),
    created: getKeyValue('cdt', record.history),
  }));
  return inOrderOf('validated', inOrderOf('created', dated)).map(({ record }) => record);
}

/**
 * What the latest of them has found; nothing while its sample is at the laboratory. In a live preview its owner's comes
 * after those that a surveyor has validated.
 */
export function modifiedResult(record: ReportMaterialRecord): LabResultsData | undefined {
  const modifications = inDateOrder(record);
  const live = modifications.findLast(({ history }) => !ACCEPTED.includes(Number(history.modification_status)));
  const results = [modifications.at(-1), live].map((latest) => resultOf(latest && laterCheck(latest)));
  return results.findLast(Boolean);
}

/** What a surveyor has found or validated stands until he has validated another change, whatever the owner does since. */
export function surveyedCheck(record: ReportMaterialRecord): ReportCheck | undefined {
  const validated = inDateOrder(record).filter(isValidated);
  return [initialCheck(record), ...validated.map(laterCheck)].findLast(resultOf);
}

/** Whether a surveyor knows of the material: its owner hasn't added it, or that is validated. */
export function isConfirmed({ material, history = [] }: ReportMaterialRecord): boolean {
  return !isAddedByClient(material) || history.some(isValidated);
}

/** Whether plans and counts tell of the material: of what its owner has added, live previews tell earlier. */
export function isTold(record: ReportMaterialRecord, kind: report_case): boolean {
  if (isConfirmed(record)) return true;
  if (isLivePreview(kind)) return isLive(record.material);
  return hasStatus(record.material, ...ACCEPTED, MODIFICATION_HISTORY.DECLINED);
}

function isValidated({ history }: ReportHistoryRecord): boolean {
  return codeOf(history.modification_status) === MODIFICATION_HISTORY.VALIDATED;
}
