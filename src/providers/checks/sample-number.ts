import { NA } from '../../models/app-constants/check-results';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';

// A sample number tells the inspection, the material and a running number apart: "K7Q/ASBES/12". While it is provisional,
// "*" follows; where users number the samples themselves, "XXX" stands for what they have yet to type.

export const TO_BE_TYPED = 'XXX';
const WITHOUT_INSPECTION = 'NA/NA/001';

/** The last part of the inspection's own number. */
export function getInspectionLastPartForSampleNo({
  inspection_number = '',
}: Partial<Pick<InspectionCreationModel, 'inspection_number'>>): string {
  return inspection_number.split('/').at(-1) ?? '';
}

export function getMaterialNameForSampleNo(materialName = ''): string {
  return materialName.replace(' ', '').slice(0, 5).toUpperCase();
}

/** The highest running number among these; what isn't a number doesn't count. */
export function highestNumber(sampleNumbers: readonly string[]): number {
  return Math.max(0, ...sampleNumbers.map(runningNumber).filter((number) => !Number.isNaN(number)));
}

/**
 * Draws the next number of an inspection in which these are taken, for a material of the given name; whatever precedes a
 * running number, it is given once.
 */
export function sampleNumbering(
  inspection: Partial<Pick<InspectionCreationModel, 'inspection_number' | 'total_max_hazard_count'>>,
  taken: readonly string[],
): (materialName: string) => string {
  if (!inspection.inspection_number) return () => WITHOUT_INSPECTION;
  const running = new Set(taken.map(runningNumber));
  let next = (Number(inspection.total_max_hazard_count) || 0) + 1;
  while (running.has(next)) next++;
  const inspectionPart = getInspectionLastPartForSampleNo(inspection) || NA;
  return (materialName) => [inspectionPart, getMaterialNameForSampleNo(materialName) || NA, next].join('/');
}

/** Stands in the number's place until the user has typed one. */
export function numberToBeTyped(
  inspection: Partial<Pick<InspectionCreationModel, 'inspection_number'>>,
  materialName: string,
): string {
  const parts = [getInspectionLastPartForSampleNo(inspection), getMaterialNameForSampleNo(materialName)];
  return [...parts, TO_BE_TYPED].join('/');
}

/** Those of several samples: surveyors without a signal can't know which numbers others give. */
export function numbersGivenTwice(sampleNumbers: readonly string[]): ReadonlySet<string> {
  const given = sampleNumbers.filter((number) => !isUnnumbered(number)).sort();
  return new Set(given.filter((number, place) => number === given[place - 1]));
}

/** Whether a check still needs a number of its own when it is saved. */
export function isUnnumbered(sampleNumber: string): boolean {
  return sampleNumber === '' || isProvisional(sampleNumber) || isToBeTyped(sampleNumber);
}

/** What the form in view shows as its number, where the material's other form shows `other`. */
export function shownNumber(shown: string, other: string, next: () => string): string {
  if (isToBeTyped(shown)) return other;
  if (isProvisional(shown)) return `${next()}*`;
  if (shown) return shown;
  return other === '' || isProvisional(other) ? `${next()}*` : other;
}

export function isProvisional(sampleNumber: string): boolean {
  return sampleNumber.endsWith('*');
}

function isToBeTyped(sampleNumber: string): boolean {
  return sampleNumber.split('/').at(-1) === TO_BE_TYPED;
}

/** `NaN` where a number was typed that doesn't end with one. */
function runningNumber(sampleNumber: string): number {
  return Number(/\/(\d+)$/.exec(sampleNumber)?.[1] ?? NaN);
}
