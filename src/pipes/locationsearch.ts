import { Pipe, PipeTransform } from '@angular/core';
import { anyMatches } from './text-match';

interface LocationRow {
  compartmentEquipment?: string;
  components?: string;
  deck?: string;
}

interface LocationGroup {
  locationName?: string;
  locationViewModels?: readonly LocationRow[];
}

/** Groups of locations of which the name or any row holds the search text; each stays whole, with all its rows. */
@Pipe({ name: 'locationsearch' })
export class LocationsearchPipe implements PipeTransform {
  transform<T extends LocationGroup>(
    groups: readonly T[] | null | undefined,
    searchText?: string | null,
  ): readonly T[] {
    if (!groups) return [];
    if (!searchText) return groups;
    return groups.filter(({ locationName, locationViewModels: rows = [] }) => {
      if (rows.length === 0 || anyMatches([locationName], searchText)) return true;
      return rows.some((row) => anyMatches([row.compartmentEquipment, row.components, row.deck], searchText));
    });
  }
}
