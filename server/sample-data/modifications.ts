import { LabResultsData } from '../../src/models/app-constants/check-results';
import { MODIFICATION_HISTORY, PRIORITY_STATUS, STATUS_HISTORY } from '../../src/models/app-constants/status';
import { HistoryClientModel } from '../../src/models/maintenance/history-client-model';
import { awaitsExpert } from '../../src/providers/checks/modification-progress';
import { type Content, document } from '../document.ts';
import type { PlannedMaterial } from './check-plan.ts';
import { checkDocuments, type Check } from './checks.ts';
import { daysAgo } from './values.ts';
import { inspectionId } from './sample-inspections.ts';

/** What the ship owner has changed of a material since the inspection was closed. */
export interface Modification extends Pick<PlannedMaterial, 'procedure' | 'result' | 'quantity'> {
  status: MODIFICATION_HISTORY;
  change: STATUS_HISTORY;
  days: number;
  /** What the surveyor has answered. */
  answer?: Partial<Pick<HistoryClientModel, 'soc_id' | 'VALIDATED_DATE' | 'reason' | 'comments'>>;
}

const REMOVED = { procedure: 'Visual', result: LabResultsData.NON_CONTAINED, quantity: '' } as const;
const SAMPLED = { procedure: 'Sampling', result: LabResultsData.PENDING, quantity: '100' } as const;

/** One modification of each kind, by the number of the material. */
export const MODIFICATIONS: Partial<Record<number, Modification>> = {
  1: {
    ...REMOVED,
    status: MODIFICATION_HISTORY.VALIDATED,
    change: STATUS_HISTORY.REMOVED,
    days: 120,
    answer: { soc_id: 'SJ-20417', VALIDATED_DATE: daysAgo(101), comments: 'Lagging replaced by mineral wool' },
  },
  3: { ...REMOVED, status: MODIFICATION_HISTORY.READY_FOR_ZL_SURVEY, change: STATUS_HISTORY.REMOVED, days: 12 },
  4: {
    ...SAMPLED,
    status: MODIFICATION_HISTORY.PENDING_LAB_RESULT_BY_CLIENT,
    change: STATUS_HISTORY.MODIFIED,
    days: 8,
  },
  5: {
    procedure: 'Visual',
    result: LabResultsData.CONTAINED,
    quantity: '2',
    status: MODIFICATION_HISTORY.PENDING_REVIEW,
    change: STATUS_HISTORY.PART_REMOVED,
    days: 30,
    answer: { soc_id: 'SJ-21166' },
  },
  6: {
    ...REMOVED,
    status: MODIFICATION_HISTORY.DECLINED,
    change: STATUS_HISTORY.DENIED,
    days: 64,
    answer: { soc_id: 'SJ-20903', reason: 'The photos do not show the burner front.' },
  },
  9: { ...SAMPLED, status: MODIFICATION_HISTORY.PENDING_EXPERT, change: STATUS_HISTORY.MODIFIED, days: 6 },
  11: {
    ...SAMPLED,
    quantity: '',
    status: MODIFICATION_HISTORY.REQUESTING_PENDING_EXPERT,
    change: STATUS_HISTORY.MODIFIED,
    days: 2,
  },
};

/** The check that a modification made, and the record of what became of it. */
export function modificationDocuments(initial: Check, locationId: string, modification: Modification): Content[] {
  const { status, change, days, answer, ...found } = modification;
  const check: Check = {
    ...initial,
    ...found,
    id: `${initial.materialId}-modification`,
    number: initial.number + 100,
    cdt: daysAgo(days),
    isAnalysed: false,
    isFromModified: true,
    requiredExpert: awaitsExpert(status),
    isToBeTaken: status === MODIFICATION_HISTORY.REQUESTING_PENDING_EXPERT,
  };
  const inspection = inspectionId(initial.inspection);
  const isVisual = check.procedure === 'Visual';
  return [
    ...checkDocuments(check),
    document(HistoryClientModel, `${check.id}-history`, `INSPECTION_${inspection}`, {
      cdt: check.cdt,
      hazard_id: check.materialId,
      hazard_name: check.name,
      inspection_id: inspection,
      location_id: locationId,
      is_visual_check: isVisual,
      ...(isVisual
        ? { visual_id: check.id, check_result: check.result }
        : { sample_id: check.id, check_result: undefined }),
      priority: PRIORITY_STATUS.MAJOR,
      modification_status: status,
      history_status: change,
      ...(answer && { ...answer, job_submit_cdt: daysAgo(days - 1) }),
    }),
  ];
}
