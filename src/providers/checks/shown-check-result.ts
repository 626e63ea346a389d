import { LabResultsData } from '../../models/app-constants/check-results';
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
  const [newest, ...older] = byCreation(records, 'desc');
  const initial = initialCheck(checks);
  const initialResult = () => settled(initial && findingOf(initial, labResultOf(initial)).result);

  if (!newest) return initial ? initialResult() : { ...settled(LabResultsData.PENDING), showDummySampleNo: true };
  if (isValidated(newest.modification_status)) return settled(newest.check_result);
  if (!isWithdrawn(newest.modification_status)) return inProgress(newest, checks);
  const validated = older.find(({ modification_status }) => isValidated(modification_status));
  if (validated) return settled(validated.check_result);
  return initial ? initialResult() : NOTHING;
}

const NOTHING: ShownCheckResult = { ...settled(LabResultsData.PENDING), onboardinngCheckResult: -1 };

function settled(result: HistoryClientModel['check_result']): ShownCheckResult {
  const code: LabResultsData = Number(result) || LabResultsData.PENDING;
  const showInContained = code === LabResultsData.CONTAINED || code === LabResultsData.PCHM;
  return { onboardinngCheckResult: code, showInContained, showDummySampleNo: false, sample_no: '' };
}

function inProgress(record: HistoryClientModel, checks: readonly Check[]): ShownCheckResult {
  const sample = record.is_visual_check ? undefined : checks.find(({ _id }) => _id === record.sample_id);
  return {
    ...settled(record.check_result),
    onboardinngCheckResult: LabResultsData.PENDING,
    sample_no: sample?.display_uid ?? '',
  };
}
