import { Pipe, PipeTransform } from '@angular/core';
import { anyMatches } from './text-match';

interface LabResultRow {
  hazard_name?: string;
  sample_displayid?: string;
}

/** Laboratory results whose material or sample number holds the search text. */
@Pipe({ name: 'labsearch' })
export class LabsearchPipe implements PipeTransform {
  transform<T extends LabResultRow>(rows: readonly T[] | null | undefined, searchText?: string | null): readonly T[] {
    if (!rows) return [];
    if (!searchText) return rows;
    return rows.filter((row) => anyMatches([row.hazard_name, row.sample_displayid], searchText));
  }
}
