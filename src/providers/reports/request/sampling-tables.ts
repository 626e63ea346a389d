import { LabResultsData } from '../../../models/app-constants/check-results';
import { report_case } from '../../../models/app-constants/reports';
import { groupedBy, inOrderOf } from '../../formats/lists';
import type { ReportLocationRecord, ReportMaterialRecord } from '../report-data';
import { isLivePreview, isManual } from '../report-kinds';
import type { BuildNotes } from './build-notes';
import { type ReportCheck, initialCheck, isAsbestos, isNegative, isRcf, laterCheck, resultOf } from './findings';
import { historyRows } from './history-rows';
import { isAddedByClient, isLive, isWithExpert } from './material-status';
import { hasHistory, modifiedResult } from './modifications';
import { type SamplingRow, samplingRow } from './sampling-row';
import { type Section, isInManualSection } from './sampling-section';

const MATERIAL = 'Expected Hazardous Materials';

type Tables = Record<string, SamplingRow[]>[];

/** What the checks have found: of asbestos, of refractory ceramic fibre and of the other materials. */
export function samplingTables(
  locations: readonly ReportLocationRecord[],
  section: Section,
  notes: BuildNotes,
): Tables {
  const own = locations.flatMap((place) =>
    place.materials.flatMap((record) => {
      if (!isIncluded(record, section.kind)) return [];
      const check = hasHistory(record) ? initialCheck(record) : laterCheck(record);
      return check && isInSection(record, check, section) ? [samplingRow(place, record, check, notes)] : [];
    }),
  );
  const modifications = historyRows(locations, section, notes);
  if (!locations.some(({ materials }) => materials.some(hasHistory))) return byMaterial(own);
  return byMaterial(materialsTogether([...own, ...modifications]));
}

/** The tables without what only maintenance tells, by location. */
export function withoutHistory(tables: Tables): object[] {
  return tables.map((table) =>
    Object.fromEntries(Object.entries(table).map(([title, rows]) => [title, inOrderOf('Location', rows).map(plain)])),
  );
}

function plain({
  mod_type,
  final_val,
  hazard_id,
  'Modification Type': modificationType,
  'Job No.': jobNumber,
  'Job Submit Date': submitted,
  ...row
}: SamplingRow) {
  return row;
}

function isIncluded({ material }: ReportMaterialRecord, kind: report_case): boolean {
  if (kind === report_case.report_additional_sample) return isWithExpert(material);
  return !isAddedByClient(material) || (isLivePreview(kind) && isLive(material));
}

function isInSection(record: ReportMaterialRecord, check: ReportCheck, section: Section): boolean {
  const result = resultOf(check);
  if (isManual(section.kind)) {
    if (hasHistory(record)) return isInManualSection(record, section);
    if (result === LabResultsData.PENDING) return false;
    return section.isContained === (result !== LabResultsData.NON_CONTAINED);
  }
  // The row of its modification takes the place of its own, once that has found anything.
  if (section.isContained && modifiedResult(record)) return false;
  return section.isContained !== isNegative(result);
}

/** Each material's rows stand together, the last of them marked. */
function materialsTogether(rows: readonly SamplingRow[]): SamplingRow[] {
  const sorted = inOrderOf('Location', inOrderOf(MATERIAL, rows));
  return Array.from(groupedBy(({ hazard_id }) => hazard_id, sorted).values()).flatMap((group) =>
    group.map((row, index) => ({ ...row, final_val: index === group.length - 1 ? 1 : 0 })),
  );
}

function byMaterial(rows: readonly SamplingRow[]): Tables {
  const isOf = (row: SamplingRow, isNamed: typeof isRcf) => isNamed({ material_name: row[MATERIAL] });
  return [
    { 'Asbestos Management': rows.filter((row) => isOf(row, isAsbestos)) },
    {
      'All other HazMats (non Asbestos) Management': rows.filter((row) => !isOf(row, isAsbestos) && !isOf(row, isRcf)),
    },
    { 'Refractory Ceramic Fibre Management': rows.filter((row) => isOf(row, isRcf)) },
  ];
}
