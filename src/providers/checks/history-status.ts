import { LabResultsData } from '../../models/app-constants/check-results';
import { PRIORITY_STATUS, STATUS_HISTORY } from '../../models/app-constants/status';
import type { Finding } from './check-versions';

type Result = Finding['result'];

const { CONTAINED, NON_CONTAINED, CONTAINED_BELOW_THRESHOLD } = LabResultsData;

/** How much a modification weighs: little only when the material wasn't there before, and isn't now. */
export function getMajorMinorStatus(previous: Result, next: Result): PRIORITY_STATUS {
  const isMinor = (isMissing(previous) || isHarmless(previous)) && isHarmless(next);
  return isMinor ? PRIORITY_STATUS.MINOR : PRIORITY_STATUS.MAJOR;
}

/** What a modification has changed. */
export function calculateHistoryStatus(
  previousQuantity: string,
  nextQuantity: string,
  previous: Result,
  next: Result,
): STATUS_HISTORY {
  if (isMissing(previous)) return previousQuantity === '' ? STATUS_HISTORY.CREATED : STATUS_HISTORY.MODIFIED;
  if (!is(previous, NON_CONTAINED) && is(next, NON_CONTAINED)) return STATUS_HISTORY.REMOVED;
  const isLess = previousQuantity !== '' && nextQuantity !== '' && Number(nextQuantity) < Number(previousQuantity);
  if (is(previous, CONTAINED) && is(next, CONTAINED) && isLess) return STATUS_HISTORY.PART_REMOVED;
  return STATUS_HISTORY.MODIFIED;
}

function is(result: Result, code: LabResultsData): boolean {
  return Number(result) === code;
}

/** A record that lacks the field isn't known to have no result. */
function isMissing(result: Result): boolean {
  return is(result, LabResultsData.PENDING);
}

function isHarmless(result: Result): boolean {
  return is(result, NON_CONTAINED) || is(result, CONTAINED_BELOW_THRESHOLD);
}
