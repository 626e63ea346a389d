import { AppConstants } from '../../models/app-constants';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { BucketType } from '../../models/maintenance/bucket-type';

const { IHMINVENTORY_PAGES_NAMES: NAMES } = AppConstants;

const {
  ALL,
  DECLINED,
  DELETED,
  DRAFT,
  PENDING_EXPERT,
  PENDING_LAB_RESULT_BY_CLIENT,
  PENDING_REVIEW,
  READY_FOR_ZL_SURVEY,
  READY_TO_SEND_BACK_TO_CLIENT,
  REQUESTING_PENDING_EXPERT,
  VALIDATED,
} = MODIFICATION_HISTORY;

interface Bucket {
  readonly title: string;
  readonly subtitle?: string;
  /** Of the modifications in it. */
  readonly statuses: readonly MODIFICATION_HISTORY[];
}

/** Where modifications wait, and the records of them all. */
export const BUCKETS: Readonly<Record<BucketType, Bucket>> = {
  [DRAFT]: {
    title: NAMES.PAGE_DRAFT,
    subtitle: 'Additional data required / Pending lab results',
    statuses: [DRAFT, PENDING_LAB_RESULT_BY_CLIENT],
  },
  [REQUESTING_PENDING_EXPERT]: { title: NAMES.Request_IHM_Expert, statuses: [REQUESTING_PENDING_EXPERT] },
  [PENDING_EXPERT]: {
    title: NAMES.PAGE_PEN_EXPERT,
    subtitle: 'Pending sample results from Zelmar',
    statuses: [PENDING_EXPERT, READY_TO_SEND_BACK_TO_CLIENT],
  },
  [READY_FOR_ZL_SURVEY]: {
    title: NAMES.PAGE_READY_ZL,
    subtitle: 'To be submitted for review via Navorel info',
    statuses: [READY_FOR_ZL_SURVEY],
  },
  [PENDING_REVIEW]: {
    title: NAMES.PAGE_PEN_REVIEW,
    subtitle: 'Being reviewed by Zelmar',
    statuses: [PENDING_REVIEW],
  },
  [DECLINED]: { title: NAMES.PAGE_DENIED, subtitle: 'Reason for denial is available', statuses: [DECLINED] },
  [VALIDATED]: { title: NAMES.PAGE_VALIDATED, subtitle: 'Generate IHM maintenance reports', statuses: [VALIDATED] },
  [ALL]: {
    title: NAMES.PAGE_MODIFI_RECORD,
    subtitle: 'Consult modification records',
    statuses: [
      DRAFT,
      PENDING_LAB_RESULT_BY_CLIENT,
      PENDING_EXPERT,
      REQUESTING_PENDING_EXPERT,
      READY_FOR_ZL_SURVEY,
      PENDING_REVIEW,
      DELETED,
      DECLINED,
      VALIDATED,
    ],
  },
};
