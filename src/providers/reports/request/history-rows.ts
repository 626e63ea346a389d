import type { ReportLocationRecord, ReportMaterialRecord } from '../report-data';
import { isManual } from '../report-kinds';
import type { BuildNotes } from './build-notes';
import { isNegative, laterCheck, resultOf } from './findings';
import { hasHistory, inDateOrder, standingModifications } from './modifications';
import { type SamplingRow, samplingRow } from './sampling-row';
import { type Section, isInManualSection } from './sampling-section';
import { getKeyValue } from './values';

/** The modifications of the materials in a section; rows that it doesn't take count for the notes all the same. */
export function historyRows(
  locations: readonly ReportLocationRecord[],
  section: Section,
  notes: BuildNotes,
): SamplingRow[] {
  const rowsOf = isManual(section.kind) ? manualRows : inventoryRows;
  return withoutRepeated(locations).flatMap((place) =>
    place.materials.filter(hasHistory).flatMap((record) => rowsOf(place, record, section, notes)),
  );
}

/** A location that came in twice tells its history once. */
function withoutRepeated(locations: readonly ReportLocationRecord[]): ReportLocationRecord[] {
  const ids = locations.map(({ location }) => getKeyValue('display_uid', location));
  return locations.filter((_, index) => !ids[index] || ids.indexOf(ids[index]) === index);
}

type RowsOf = (
  place: ReportLocationRecord,
  record: ReportMaterialRecord,
  section: Section,
  notes: BuildNotes,
) => SamplingRow[];

const manualRows: RowsOf = (place, record, section, notes) => {
  const rows = inDateOrder(record).flatMap((modification) => {
    const check = laterCheck(modification);
    return check ? [samplingRow(place, record, check, notes, modification)] : [];
  });
  return isInManualSection(record, section) ? rows : [];
};

/** How the material stands: what is known of it, and what is awaited. */
const inventoryRows: RowsOf = (place, record, { isContained }, notes) =>
  standingModifications(record).flatMap((modification) => {
    const check = laterCheck(modification);
    if (!check) return [];
    const row = samplingRow(place, record, check, notes, modification);
    return isContained && !isNegative(resultOf(check)) ? [row] : [];
  });
