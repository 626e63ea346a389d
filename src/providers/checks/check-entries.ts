import type { LAB_RESULT } from '../../models/app-constants/check-results';
import type { RiskAnswers } from '../../models/checks/risk-assessment-model';
import type { FileEntry } from '../../models/pictures/chosen-file';

/** Stands for the quantity of a material that may be there, until somebody gives one. */
export const PCHM_QUANTITY = 'PCHM - Quantity to be determined';

export type VisualResult = typeof LAB_RESULT.CONTAINED | typeof LAB_RESULT.NOT_CONTAINED | typeof LAB_RESULT.PCHM;

interface Entries {
  /** With "*" at its end while it is provisional, with "XXX" while it is still to be typed. */
  readonly sampleNumber: string;
  readonly photo1: FileEntry;
  /** Of a picture of the ship's library, the id of its image document. */
  readonly photo2: FileEntry;
  readonly quantity: string;
  readonly unit: string;
  readonly comment: string;
}

/** What somebody enters in a visual check. */
export interface VisualEntries extends Entries {
  readonly result: VisualResult | '';
  readonly notContainedRemark: string;
  readonly paint: string;
  /** With ", " between, like the remarks and the documents. */
  readonly fibreTypes: string;
  readonly documents: string;
  readonly remark: string;
  readonly action: string;
  readonly risk: RiskAnswers;
}

/** What somebody enters about a sample. */
export interface SampleEntries extends Entries {
  readonly qrCode: string;
  /** The laboratory's text, not its id. */
  readonly laboratory: string;
  /** A client leaves the sample to an expert. */
  readonly isExpertAsked: boolean;
}
