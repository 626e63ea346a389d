import type { Status } from '../app-constants/status';
import type { LocationViewModel } from './location-view-model';

/** The locations of one zone in a list; never stored. */
export interface LocationGroupViewModel<L extends LocationViewModel = LocationViewModel> {
  /** The zone. */
  readonly locationName: string;
  /** Completed when each of the zone's locations is. */
  readonly locationGroupStatus: Status;
  /** Counts of the whole zone, also while a filter leaves some of its locations out. */
  readonly totalPending: number;
  readonly totalCompleted: number;
  readonly locationViewModels: readonly L[];
}
