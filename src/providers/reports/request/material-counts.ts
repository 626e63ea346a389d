import { LocationCheckProcedures } from '../../../models/app-constants/check-results';
import type { report_case } from '../../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import { groupedBy } from '../../formats/lists';
import { hazardMaterialDataForReport } from '../../value-lists/material-lists';
import type { ReportLocationRecord, ReportMaterialRecord } from '../report-data';
import { isNegative, isSample, resultOf } from './findings';
import { type InventoryCheck, inventoryCheck, latestCheck } from './inventory-check';
import { hasStatus, isWithExpert } from './material-status';
import { isTold } from './modifications';
import { getKeyValue } from './values';

interface CountedLocation {
  readonly zone: string;
  readonly subSection: string;
  readonly materials: readonly string[];
}

/** How many of each material are on board, may be, or are still at the laboratory. */
export function hazmatPerLocation(locations: readonly ReportLocationRecord[], kind: report_case): object[] {
  return countsByZone(counted(locations, (record) => isInInventory(record, kind)).filter(hasMaterials));
}

/** How many of each material are to be sampled; locations without one are listed too. */
export function samplesPerLocation(locations: readonly ReportLocationRecord[]): object[] {
  const isToBeSampled = ({ material }: ReportMaterialRecord) =>
    getKeyValue('check_procedures', material) === LocationCheckProcedures.SAMPLING;
  return countsByZone(counted(locations, isToBeSampled));
}

/** How many of each material the expert has found, or is waiting for. */
export function hazmatPerLocationAdditionalSampling(locations: readonly ReportLocationRecord[]): object[] {
  const isFound = ({ material, samples }: ReportMaterialRecord) => {
    const result = resultOf(samples[0]);
    return isWithExpert(material) && result !== undefined && !isNegative(result);
  };
  return countsByZone(counted(locations, isFound).filter(hasMaterials));
}

/** What is at the laboratory counts whatever was known before, and what is known counts meanwhile. */
function isInInventory(record: ReportMaterialRecord, kind: report_case): boolean {
  return [latestCheck, inventoryCheck].some((choose) => countsBy(choose(record, kind), record, kind));
}

/** A material with both kinds of checks counts by the later one's result alone, whoever has added it. */
function countsBy({ check, result }: InventoryCheck, record: ReportMaterialRecord, kind: report_case): boolean {
  if (!check || isNegative(result)) return false;
  if (!record.samples.length || !record.visuals.length) return isTold(record, kind);
  return result !== undefined || (isSample(check) && isAtLaboratory(record));
}

function isAtLaboratory({ material }: ReportMaterialRecord): boolean {
  return hasStatus(material, MODIFICATION_HISTORY.PENDING_LAB_RESULT_BY_CLIENT);
}

function hasMaterials({ materials }: CountedLocation): boolean {
  return materials.length > 0;
}

/** A material that has no column isn't counted. */
function counted(
  locations: readonly ReportLocationRecord[],
  isCounted: (record: ReportMaterialRecord) => boolean,
): CountedLocation[] {
  return locations.map(({ location, materials }) => ({
    zone: getKeyValue('location_zone', location.general_details),
    subSection: getKeyValue('sub_section', location.ihm_inventory),
    materials: materials
      .filter(isCounted)
      .map(({ material }) => getKeyValue('material_name', material))
      .filter((name) => hazardMaterialDataForReport.includes(name)),
  }));
}

function countsByZone(locations: readonly CountedLocation[]): object[] {
  return Array.from(
    groupedBy(({ zone }) => zone, locations),
    ([location_zone, inZone]) => ({
      location_zone,
      sub_sections: Array.from(
        groupedBy(({ subSection }) => subSection, inZone),
        ([sub_section, inSection]) => ({ sub_section, ...sums(inSection.flatMap(({ materials }) => materials)) }),
      ),
    }),
  );
}

function sums(materials: readonly string[]): Record<string, number> {
  return Object.fromEntries(
    hazardMaterialDataForReport.map((name) => [name, materials.filter((material) => material === name).length]),
  );
}
