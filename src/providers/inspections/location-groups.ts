import { Status } from '../../models/app-constants/status';
import type { LocationGroupViewModel } from '../../models/locations/location-group-view-model';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import { groupedBy, inOrderOf } from '../formats/lists';

/** By zone: zones as well as the locations of each stand in the order of their names, by character code. */
export function groupLocations<L extends LocationViewModel>(locations: readonly L[]): LocationGroupViewModel<L>[] {
  const zones = groupedBy(({ locName }) => locName, locations);
  const groups = Array.from(zones, ([locationName, members]) => groupOf(locationName, members));
  return inOrderOf('locationName', groups);
}

/** How many zones and locations are still pending, of how many. */
export function pendingCounts(groups: readonly LocationGroupViewModel[]): string {
  const pendingZones = groups.filter(({ locationGroupStatus }) => locationGroupStatus === Status.PENDING).length;
  const pending = groups.reduce((sum, { totalPending }) => sum + totalPending, 0);
  const completed = groups.reduce((sum, { totalCompleted }) => sum + totalCompleted, 0);
  return `Location/Zone (${pendingZones}/${groups.length}); VSCP Items (${pending}/${pending + completed})`;
}

function groupOf<L extends LocationViewModel>(
  locationName: string,
  locations: readonly L[],
): LocationGroupViewModel<L> {
  const totalCompleted = locations.filter(({ locStatus }) => locStatus === Status.COMPLETED).length;
  return {
    locationName,
    locationGroupStatus: totalCompleted === locations.length ? Status.COMPLETED : Status.PENDING,
    totalPending: locations.length - totalCompleted,
    totalCompleted,
    locationViewModels: inOrderOf('compartmentEquipment', locations),
  };
}
