import { DocumentType } from '../../models/app-constants/document-types';
import { LabResultsData } from '../../models/app-constants/check-results';
import { MODIFICATION_HISTORY, STATUS_HISTORY } from '../../models/app-constants/status';
import type { CheckModel } from '../../models/checks/check-model';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { Stored } from '../../models/document';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { byCreation } from '../store/selector';
import { isValidated } from './modification-progress';

export type Check = Stored<CheckModel>;

/** What a check has found; both are empty while there is no result, the quantity also unless the material is there. */
export interface Finding {
  readonly result: LabResultsData | '' | undefined;
  readonly quantity: string;
}

/** The checks of the initial inspection. */
export function getValidDataValue<C extends { readonly is_from_modified?: boolean }>(checks: readonly C[]): C[] {
  return checks.filter(({ is_from_modified }) => is_from_modified === undefined || is_from_modified === false);
}

/** The newest check of the initial inspection. */
export function initialCheck(checks: readonly Check[]): Check | undefined {
  return byCreation(getValidDataValue(checks)).at(-1);
}

/** The check whose result is in force: the newest that a surveyor has validated, else that of the initial inspection. */
export function checkInForce(checks: readonly Check[], records: readonly HistoryClientModel[]): Check | undefined {
  const newestFirst = byCreation(checks, 'desc');
  const statusOf = (check: Check): number | undefined => {
    const [record] = recordsOf(check, records);
    if (!record) return check.is_from_modified ? undefined : MODIFICATION_HISTORY.DEFAULT;
    const isTold = recordedCheck(record) === check._id && Number(record.history_status) !== STATUS_HISTORY.DELETED;
    return isTold ? Number(record.modification_status) : undefined;
  };
  return (
    newestFirst.find((check) => isValidated(statusOf(check))) ??
    newestFirst.find((check) => statusOf(check) === MODIFICATION_HISTORY.DEFAULT)
  );
}

/** The check that a modification records: where there is one of each kind, the last that was saved or analysed. */
export function recordedCheck({
  is_visual_check,
  sample_id,
  visual_id,
}: Partial<Pick<HistoryClientModel, 'is_visual_check' | 'sample_id' | 'visual_id'>>): string | undefined {
  return (is_visual_check ? visual_id : sample_id) || visual_id || sample_id;
}

/** The records of the modification that the check belongs to: one, as a rule. */
export function recordsOf<R extends HistoryClientModel>(check: Check, records: readonly R[]): R[] {
  const named = check.type === DocumentType.SAMPLE_CHECK ? 'sample_id' : 'visual_id';
  return records.filter((record) => record[named] === check._id);
}

/** `labResult` is that of the check's sample, if it has one. */
export function findingOf(check: Check | undefined, labResult: LabResultModel | undefined): Finding {
  if (check?.type === DocumentType.VISUAL_CHECK) return finding(check.check_result, check.contained_pchm?.quantity);
  return findingOfLaboratory(labResult);
}

export function findingOfLaboratory(labResult: LabResultModel | undefined): Finding {
  return labResult ? finding(labResult.check_result, labResult.contained_conclusion?.qty_component) : NO_FINDING;
}

const NO_FINDING: Finding = { result: '', quantity: '' };

function finding(result: Finding['result'], quantity = ''): Finding {
  return { result, quantity: Number(result) === LabResultsData.CONTAINED ? quantity : '' };
}
