import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { VisualCheckModel } from '../../models/checks/visual-check-model';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { SampleEntries, VisualEntries } from './check-entries';

/** The inspection in which a location is checked, as it was when the location was opened. */
export interface CheckedInspection {
  readonly id: string;
  readonly isOngoing: boolean;
  /** Whether users number the samples themselves. */
  readonly isEditSampleNoAllowed: boolean;
  /** Whether a save begins the maintenance of a closed inspection. */
  readonly beginsMaintenance: boolean;
}

/** An expected material with the checks that its row goes on from. */
export interface CheckRow {
  readonly inspection: CheckedInspection;
  readonly material: Stored<ExpectedHazardMaterialModel>;
  /** Whether the row opens as a visual check. */
  readonly isVisual: boolean;
  readonly isEditable: boolean;
  /** Whether quantities keep the unit of the result in force. */
  readonly isUnitFixed: boolean;
  /** Whether the asbestos risk can be scored, only be read, or doesn't show. */
  readonly riskAssessment: 'open' | 'locked' | 'hidden';
  readonly visual: VisualEntries;
  readonly sample: SampleEntries;
  /** Absent until they are stored. */
  readonly visualCheck?: Stored<VisualCheckModel>;
  readonly sampleCheck?: Stored<SampleCheckModel>;
}

/** A location as the check screen opens it. */
export interface CheckedLocation {
  readonly inspection: CheckedInspection;
  /** The laboratories to choose from. */
  readonly laboratories: readonly string[];
  readonly rows: readonly CheckRow[];
}
