import { LabResultsData } from '../../models/app-constants/check-results';
import { STATUS_HISTORY } from '../../models/app-constants/status';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { byCreation } from '../store/selector';
import { Check, findingOf, initialCheck } from './check-versions';
import { isValidated, isWithdrawn } from './modification-progress';

/** What lists show of a material's checks; never stored. */
export interface ShownCheckResult {
  /** -1 when there is nothing to show: a client has added the material, and all of it was deleted or denied. */
  readonly onboardinngCheckResult: LabResultsData | -1;
  /** The material is there, or may be. */
  readonly showInContained: boolean;
  /** The material was never checked: what will be its sample's number may be shown. */
  readonly showDummySampleNo: boolean;
  /** Of the sample that a modification in progress has taken. */
  readonly sample_no: string;
}

/**
 * The one rule by which a material has a check result: that of its newest validated modification, else of the initial
 * inspection; none while a modification is in progress.
 */
export function shownCheckResult(
  checks: readonly Check[],
  records: readonly HistoryClientModel[],
  labResultOf: (check: Check) => LabResultModel | undefined,
): ShownCheckResult {
  const newestFirst = byCreation(records, 'desc');
  const resultOf = (check: Check) => findingOf(check, labResultOf(check)).result;
  const known = (): ShownCheckResult | undefined => {
    const validated = newestFirst.find(({ modification_status }) => isValidated(modification_status));
    if (validated) return settled(validated.check_result);
    const initial = initialCheck(checks);
    return initial && settled(resultOf(initial));
  };

  const [newest] = newestFirst;
  if (!newest) return known() ?? { ...settled(LabResultsData.PENDING), showDummySampleNo: true };
  const { modification_status: status, history_status, check_result, is_visual_check, sample_id } = newest;
  const isTakenBack = isWithdrawn(status) || Number(history_status) === STATUS_HISTORY.DELETED;
  if (isValidated(status) || isTakenBack) return known() ?? NOTHING;

  const sample = is_visual_check ? undefined : checks.find(({ _id }) => _id === sample_id);
  // A sample is only a question: what is known stays until a surveyor has validated the answer.
  const isKnown = !is_visual_check && known()?.showInContained;
  return {
    ...settled(LabResultsData.PENDING),
    showInContained: isKnown || settled(check_result).showInContained,
    sample_no: sample?.display_uid ?? '',
  };
}

const NOTHING: ShownCheckResult = { ...settled(LabResultsData.PENDING), onboardinngCheckResult: -1 };

function settled(result: HistoryClientModel['check_result']): ShownCheckResult {
  const code: LabResultsData = Number(result) || LabResultsData.PENDING;
  const showInContained = code === LabResultsData.CONTAINED || code === LabResultsData.PCHM;
  return { onboardinngCheckResult: code, showInContained, showDummySampleNo: false, sample_no: '' };
}
