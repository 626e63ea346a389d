import type { ValueOf } from './value-of';

/** What a check found. */
export enum LabResultsData {
  PENDING = 0,
  CONTAINED = 1,
  NON_CONTAINED = 2,
  PCHM = 3,
  CONTAINED_BELOW_THRESHOLD = 4,
}

/** What a check found, in words; the value lists hold the same texts. */
export const LAB_RESULT = {
  PENDING: 'Pending',
  CONTAINED: 'Contained',
  NOT_CONTAINED: 'Not Contained',
  PCHM: 'PCHM',
  CONTAINED_BELOW_THRESHOLD: 'Contained, below threshold value',
} as const;

export type LAB_RESULT = ValueOf<typeof LAB_RESULT>;

/** By the codes that records hold. */
export const RESULT_NAMES: Readonly<Partial<Record<number, LAB_RESULT>>> = {
  [LabResultsData.PENDING]: LAB_RESULT.PENDING,
  [LabResultsData.CONTAINED]: LAB_RESULT.CONTAINED,
  [LabResultsData.NON_CONTAINED]: LAB_RESULT.NOT_CONTAINED,
  [LabResultsData.PCHM]: LAB_RESULT.PCHM,
  [LabResultsData.CONTAINED_BELOW_THRESHOLD]: LAB_RESULT.CONTAINED_BELOW_THRESHOLD,
} satisfies Record<LabResultsData, LAB_RESULT>;

/** Stands in reports for the result of a sample that is still at the laboratory. */
export const PENDING_RESULT_TEXT = 'Pending sample results';

/** How a material is to be checked. */
export const LocationCheckProcedures = {
  SAMPLING: 'Sampling',
  VISUAL: 'Visual',
} as const;

export type LocationCheckProcedures = ValueOf<typeof LocationCheckProcedures>;

/** The asbestos risk levels 0 to 2 in words. */
export const RISK_LEVEL_ASSESMENT_TYPE = {
  LOW: 'Low',
  MEDIUM: 'Medium',
  HIGH: 'High',
} as const;

export type RISK_LEVEL_ASSESMENT_TYPE = ValueOf<typeof RISK_LEVEL_ASSESMENT_TYPE>;

/** Stands in a sample number for a part that has no value. */
export const NA = 'NA';
