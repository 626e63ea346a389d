import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';

const { DASHBOARD_TXT } = AppConstants;

export type ShipFilter = 'All' | 'Ongoing' | 'Closed';

interface FilterRule {
  /** In the menu from which the user chooses. */
  readonly choice: string;
  /** Over the list, before the number of ships. */
  readonly title: string;
  /** Of a ship's newest inspection; without them, ships that have no inspection are listed too. */
  readonly statuses?: readonly Status[];
}

/** What the dashboard can narrow its list to. */
export const SHIP_FILTERS: Record<ShipFilter, FilterRule> = {
  All: { choice: DASHBOARD_TXT.TXT_FILTER_ALL, title: 'All ships' },
  Ongoing: {
    choice: DASHBOARD_TXT.TXT_FILTER_ONGOING,
    title: 'Ships - Ongoing Inspection',
    statuses: [Status.PENDING],
  },
  Closed: {
    choice: DASHBOARD_TXT.TXT_FILTER_CLOSED,
    title: 'Ships - Closed Inspection',
    statuses: [Status.COMPLETED, Status.MAINTENANCE_STARTED],
  },
};
