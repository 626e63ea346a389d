import { STATUS_HISTORY, Status } from '../../models/app-constants/status';
import type { ListedLocation, ListedMaterial, ListedZone } from './listed-location';

/** What the user looks for; an empty choice leaves all in. */
interface LocationChoices {
  readonly deck: string;
  readonly material: string;
  readonly status: Status | '';
}

/** The choices in the inventory of a ship owner. */
export const INVENTORY_FILTERS = ['Contained', 'Removed', 'Part Removed', 'All'] as const;
export type InventoryFilter = (typeof INVENTORY_FILTERS)[number];

export type LocationFilter = InventoryFilter | 'Pending' | LocationChoices;

type MaterialTest = (material: ListedMaterial) => boolean;

const MATERIAL_TESTS: Record<Exclude<InventoryFilter, 'All'>, MaterialTest> = {
  Contained: ({ showInContained }) => showInContained,
  Removed: ({ last_history_status }) => Number(last_history_status) === STATUS_HISTORY.REMOVED,
  'Part Removed': ({ last_history_status }) => Number(last_history_status) === STATUS_HISTORY.PART_REMOVED,
};

export function hasChoices({ deck, material, status }: LocationChoices): boolean {
  return deck !== '' || material !== '' || status !== '';
}

/** The zones, locations and materials that the filter leaves; "Pending" shows a pending zone whole. */
export function filterGroups(groups: readonly ListedZone[], filter: LocationFilter): readonly ListedZone[] {
  if (filter === 'All') return groups;
  if (filter === 'Pending') return groups.filter(({ locationGroupStatus }) => locationGroupStatus === Status.PENDING);
  if (typeof filter === 'string') return narrow(groups, () => true, MATERIAL_TESTS[filter]);
  const { deck, material, status } = filter;
  return narrow(
    groups,
    (location) => (deck === '' || location.deck === deck) && (status === '' || location.locStatus === status),
    ({ material_name }) => material === '' || material_name === material,
  );
}

function narrow(
  groups: readonly ListedZone[],
  isWanted: (location: ListedLocation) => boolean,
  isShown: MaterialTest,
): ListedZone[] {
  return groups.flatMap((group) => {
    const locationViewModels = group.locationViewModels.filter(isWanted).flatMap((location) => {
      const materialArrayList = location.materialArrayList.filter(isShown);
      return materialArrayList.length ? { ...location, materialArrayList } : [];
    });
    return locationViewModels.length ? { ...group, locationViewModels } : [];
  });
}
