import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { BucketType } from '../../models/maintenance/bucket-type';
import { type Roles, isManager } from '../rights/rights';

const { DECLINED, DRAFT, READY_FOR_ZL_SURVEY, REQUESTING_PENDING_EXPERT, VALIDATED } = MODIFICATION_HISTORY;

export type RecordAction = 'view' | 'modify' | 'reason' | 'job' | 'delete';

const CHANGEABLE: readonly BucketType[] = [DRAFT, READY_FOR_ZL_SURVEY, REQUESTING_PENDING_EXPERT, DECLINED];

/** What can be done with a modification of the bucket. Managers only read, whatever else they are. */
export function recordActions(type: BucketType, roles: Roles): readonly RecordAction[] {
  const mayChange = CHANGEABLE.includes(type) && !isManager(roles);
  return [
    'view',
    ...(mayChange ? (['modify'] as const) : []),
    ...(type === DECLINED ? (['reason'] as const) : []),
    ...(type === DECLINED || type === VALIDATED ? (['job'] as const) : []),
    ...(mayChange ? (['delete'] as const) : []),
  ];
}
