import type { report_case } from '../../../models/app-constants/reports';
import type { LabResultsData } from '../../../models/app-constants/check-results';
import { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import { awaitsLabResult } from '../../checks/modification-progress';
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
  return orderedBy('VALIDATED_DATE', orderedBy('cdt', history));
}

function orderedBy(date: 'cdt' | 'VALIDATED_DATE', history: readonly ReportHistoryRecord[]): ReportHistoryRecord[] {
  const dated = history.map((record) => ({ record, date: getKeyValue(date, record.history) }));
  return inOrderOf('date', dated).map(({ record }) => record);
}

/** Which of them tell how the material stands: the last that has found anything, and one whose result is awaited since. */
export function standingModifications(record: ReportMaterialRecord): ReportHistoryRecord[] {
  const modifications = decidingModifications(record);
  // As long as none has found anything, this is the last one.
  return modifications.slice(modifications.findLastIndex(findingOf));
}

/** What they have found; nothing while the only sample is at the laboratory. */
export function modifiedResult(record: ReportMaterialRecord): LabResultsData | undefined {
  return resultOf(decidingModifications(record).map(findingOf).findLast(Boolean));
}

/** What was known before stands for as long as a sample is at the laboratory. */
export function standingCheck(record: ReportMaterialRecord): ReportCheck | undefined {
  return [initialCheck(record), ...decidingModifications(record).map(findingOf)].findLast(resultOf);
}

/** Those that a surveyor has validated, then what the owner has changed since: of that, only live previews know results. */
function decidingModifications(record: ReportMaterialRecord): ReportHistoryRecord[] {
  const validated = inDateOrder(record).filter(isValidated);
  const newest = orderedBy('cdt', record.history ?? []).at(-1);
  return newest && !isValidated(newest) ? [...validated, newest] : validated;
}

/** Its check, once that has a result. */
function findingOf(modification: ReportHistoryRecord): ReportCheck | undefined {
  const check = laterCheck(modification);
  return resultOf(check) && !awaitsLabResult(modification.history.modification_status) ? check : undefined;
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
