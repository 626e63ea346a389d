import { AppConstants } from '../../models/app-constants';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { BucketType } from '../../models/maintenance/bucket-type';
import { statusesOf } from '../checks/modification-progress';

const { IHMINVENTORY_PAGES_NAMES: NAMES } = AppConstants;

const {
  ALL,
  DECLINED,
  DRAFT,
  PENDING_EXPERT,
  PENDING_REVIEW,
  READY_FOR_ZL_SURVEY,
  REQUESTING_PENDING_EXPERT,
  VALIDATED,
} = MODIFICATION_HISTORY;

interface Bucket {
  readonly title: string;
  readonly subtitle?: string;
}

/** Where modifications wait, and the records of them all. */
export const BUCKETS: Readonly<Record<BucketType, Bucket>> = {
  [DRAFT]: { title: NAMES.PAGE_DRAFT, subtitle: 'Additional data required / Pending lab results' },
  [REQUESTING_PENDING_EXPERT]: { title: NAMES.Request_IHM_Expert },
  [PENDING_EXPERT]: { title: NAMES.PAGE_PEN_EXPERT, subtitle: 'Pending sample results from Zelmar' },
  [READY_FOR_ZL_SURVEY]: { title: NAMES.PAGE_READY_ZL, subtitle: 'To be submitted for review via Navorel info' },
  [PENDING_REVIEW]: { title: NAMES.PAGE_PEN_REVIEW, subtitle: 'Being reviewed by Zelmar' },
  [DECLINED]: { title: NAMES.PAGE_DENIED, subtitle: 'Reason for denial is available' },
  [VALIDATED]: { title: NAMES.PAGE_VALIDATED, subtitle: 'Generate IHM maintenance reports' },
  [ALL]: { title: NAMES.PAGE_MODIFI_RECORD, subtitle: 'Consult modification records' },
};

/** Those of the modifications in the bucket. */
export function statusesIn(type: BucketType): readonly MODIFICATION_HISTORY[] {
  return statusesOf(({ bucket, name }) => (type === ALL ? name !== '' : bucket === type));
}
