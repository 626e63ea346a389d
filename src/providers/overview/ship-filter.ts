import { Status } from '../../models/app-constants/status';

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
  All: { choice: 'All Ships', title: 'All ships' },
  Ongoing: {
    choice: 'Ships - Ongoing inspection',
    title: 'Ships - Ongoing Inspection',
    statuses: [Status.PENDING],
  },
  Closed: {
    choice: 'Ships - Closed inspection',
    title: 'Ships - Closed Inspection',
    statuses: [Status.COMPLETED, Status.MAINTENANCE_STARTED],
  },
};
