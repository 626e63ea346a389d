import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { BucketType } from '../../models/maintenance/bucket-type';
import { isAnswered, isWithOwner } from '../checks/modification-progress';
import { type Roles, isManager } from '../rights/rights';

export type RecordAction = 'view' | 'modify' | 'reason' | 'job' | 'delete';

/** What can be done with a modification of the bucket. Managers only read, whatever else they are. */
export function recordActions(type: BucketType, roles: Roles): readonly RecordAction[] {
  const mayChange = isWithOwner(type) && !isManager(roles);
  return [
    'view',
    ...(mayChange ? (['modify'] as const) : []),
    ...(type === MODIFICATION_HISTORY.DECLINED ? (['reason'] as const) : []),
    ...(isAnswered(type) ? (['job'] as const) : []),
    ...(mayChange ? (['delete'] as const) : []),
  ];
}
