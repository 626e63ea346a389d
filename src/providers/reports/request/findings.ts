import { AppConstants } from '../../../models/app-constants';
import { LAB_RESULT, LabResultsData, RESULT_NAMES } from '../../../models/app-constants/check-results';
import { FORMATS } from '../../../models/app-constants/formats';
import type { ExpectedHazardMaterialModel } from '../../../models/locations/expected-hazard-material-model';
import { asbestos, rcf } from '../../value-lists/material-lists';
import type { ReportMaterialRecord, ReportSample, ReportVisual } from '../report-data';
import { codeOf, getKeyValue } from './values';

const { WARNINGS } = AppConstants;

type Named = Pick<ExpectedHazardMaterialModel, 'material_name'>;

export type ReportCheck = ReportSample | ReportVisual;

export function isSample(check: ReportCheck): check is ReportSample {
  return 'labResult' in check;
}

/** None while the laboratory has yet to answer. */
export function resultOf(check: ReportCheck | undefined): LabResultsData | undefined {
  if (!check) return undefined;
  return codeOf(getKeyValue('check_result', isSample(check) ? check.labResult : check.check));
}

export function getCheckResult(result: LabResultsData | undefined): LAB_RESULT {
  return RESULT_NAMES[result ?? LabResultsData.PENDING] ?? LAB_RESULT.PENDING;
}

/** The material isn't there, or so little of it that it doesn't count. */
export function isNegative(result: LabResultsData | undefined): boolean {
  return result === LabResultsData.NON_CONTAINED || result === LabResultsData.CONTAINED_BELOW_THRESHOLD;
}

function createdAt(check: ReportCheck | undefined): string {
  return getKeyValue('cdt', check?.check);
}

/** The later of a material's standing checks; of two made in the same second, the visual one. */
export function laterCheck({ samples: [sample], visuals: [visual] }: Checks): ReportCheck | undefined {
  if (!sample || !visual) return sample ?? visual;
  return createdAt(sample) > createdAt(visual) ? sample : visual;
}

export type Checks = Pick<ReportMaterialRecord, 'samples' | 'visuals'>;

/** With what the inspection closed, if it has checked the material; of two made in the same second, the sample. */
export function initialCheck({ samples: [, sample], visuals: [, visual] }: Checks): ReportCheck | undefined {
  const [first, second] = [sample, visual].filter((check) => check && !isFromMaintenance(check));
  return createdAt(second) > createdAt(first) ? second : first;
}

export function isFromMaintenance({ check }: ReportCheck): boolean {
  return Boolean(getKeyValue('is_from_modified', check));
}

/** A record's quantity, if it has one, with its unit; laboratories write a decimal comma too. */
export function quantityOf<T extends object>(record: T | '', quantity: keyof T, unit: keyof T): string {
  const amount = String(getKeyValue(quantity, record));
  if (!amount) return '';
  const isTiny = parseFloat(amount.replace(',', '.')) < 0.01;
  return `${isTiny ? '<0.01' : amount} ${getKeyValue(unit, record)}`;
}

export function isAsbestos(material: Named): boolean {
  return hasName(material, asbestos);
}

export function isRcf(material: Named): boolean {
  return hasName(material, rcf);
}

function hasName(material: Named, name: string): boolean {
  return String(getKeyValue('material_name', material)).trim().toUpperCase() === name.toUpperCase();
}

/** Says why an inventory names a material that the regulations don't. */
export function withRcfRemark(remarks: string): string {
  return `${WARNINGS.RCF_REMARK}${FORMATS.STRING_SEPARATOR_2}${remarks}`;
}
