import type { ReportLocationRecord, ReportMaterialRecord } from '../report-data';
import { isSample, laterCheck } from './findings';
import { isWithExpert } from './material-status';
import { getKeyValue } from './values';

/** The samples that stand, by their running numbers; those still without a number come last. */
export function sampleList(locations: readonly ReportLocationRecord[], isExpertMaintenance: boolean): object[] {
  return locations
    .flatMap(({ materials }) => materials)
    .filter(({ material }) => !isExpertMaintenance || isWithExpert(material))
    .flatMap(sampleRow)
    .sort((a, b) => runningNumber(a.sample_number) - runningNumber(b.sample_number) || 0);
}

function sampleRow(record: ReportMaterialRecord) {
  const sample = laterCheck(record);
  if (!sample || !isSample(sample) || !getKeyValue('display_uid', sample.check)) return [];
  return [
    {
      sample_number: sample.check.display_uid,
      hazardous_material: getKeyValue('material_name', record.material),
      laboratory_name: getKeyValue('laboratory', sample.laboratory),
    },
  ];
}

/** The last part of a sample number, up to what isn't a digit. */
function runningNumber(sampleNumber: string): number {
  const number = parseInt(String(sampleNumber).split('/').at(-1) ?? '', 10);
  return Number.isNaN(number) ? Infinity : number;
}
