import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';

// A sample number tells the inspection, the material and a running number apart: "K7Q/ASBES/12".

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
  const numbers = sampleNumbers.flatMap((sampleNumber) => /\/(\d+)$/.exec(sampleNumber)?.slice(1).map(Number) ?? []);
  return Math.max(0, ...numbers);
}
