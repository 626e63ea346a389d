import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { CheckModel } from '../../models/checks/check-model';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { VisualCheckModel } from '../../models/checks/visual-check-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import type { Finding } from './check-versions';
import { calculateHistoryStatus, getMajorMinorStatus } from './history-status';
import { WITH_EXPERT, isUnderway, isWithOwner } from './modification-progress';

const { PENDING_LAB_RESULT_BY_CLIENT, READY_FOR_ZL_SURVEY, REQUESTING_PENDING_EXPERT } = MODIFICATION_HISTORY;

/** What is known of a material's modification before a check of it is saved. */
interface ModificationBefore {
  /** The material's own. */
  readonly status: MODIFICATION_HISTORY | undefined;
  /** The material's newest record. */
  readonly record: HistoryClientModel | undefined;
  /** Of the check in force. */
  readonly finding: Finding;
}

type RecordFields = Partial<HistoryClientModel>;

/**
 * What a check changes of the record of the modification that it belongs to; nothing when it begins one. Records that the
 * last save has made count although the material doesn't show them: only those of clients do.
 */
export function continuedRecord(check: CheckModel, before: ModificationBefore): RecordFields | undefined {
  const { record, status } = before;
  const isOpen = isUnderway(status);
  if (!record || !(isOpen || isAwaiting(record.modification_status))) return undefined;
  if (check.type === DocumentType.VISUAL_CHECK) return visualFields(check, before, record.check_result);
  const { history_status, ...fields } = sampleFields(check, before);
  return isOpen ? fields : { ...fields, history_status };
}

/** What a new modification's record says of its first check; nothing when the check belongs to one that is under way. */
export function newRecord(check: CheckModel, before: ModificationBefore): RecordFields | undefined {
  if (isUnderway(before.status)) return undefined;
  if (check.type === DocumentType.VISUAL_CHECK) return visualFields(check, before, before.finding.result);
  return { ...sampleFields(check, { ...before, record: undefined }), priority: '', check_result: undefined };
}

function visualFields(
  check: VisualCheckModel,
  { finding }: ModificationBefore,
  previous: Finding['result'],
): RecordFields {
  const { check_result, contained_pchm } = check;
  return {
    is_visual_check: true,
    visual_id: check._id,
    modification_status: READY_FOR_ZL_SURVEY,
    history_status: calculateHistoryStatus(
      finding.quantity,
      contained_pchm?.quantity ?? '',
      finding.result,
      check_result,
    ),
    priority: getMajorMinorStatus(previous, check_result),
    ...(check_result && { check_result }),
  };
}

function sampleFields(check: SampleCheckModel, { finding, record }: ModificationBefore) {
  return {
    is_visual_check: false,
    sample_id: check._id,
    modification_status: statusOfSample(check, Number(record?.modification_status)),
    history_status: calculateHistoryStatus(finding.quantity, check.qty_component, finding.result, undefined),
  };
}

/** A modification never goes back from where it has got to. */
function statusOfSample({ required_expert }: SampleCheckModel, status: MODIFICATION_HISTORY): MODIFICATION_HISTORY {
  const [next, kept] = required_expert
    ? [REQUESTING_PENDING_EXPERT, WITH_EXPERT]
    : [PENDING_LAB_RESULT_BY_CLIENT, [READY_FOR_ZL_SURVEY]];
  return kept.includes(status) ? status : next;
}

function isAwaiting(status: MODIFICATION_HISTORY): boolean {
  return isUnderway(status) && isWithOwner(status);
}
