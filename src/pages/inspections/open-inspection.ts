import type { Stored } from '../../models/document';
import type { InspectionMode } from '../../models/inspections/inspection-mode';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { InspectionContent } from '../../providers/inspections/inspection-locations';
import type { InspectionRights } from '../../providers/rights/inspection-rights';

/** The inspection on screen, and what it was opened for. */
export interface OpenInspection extends InspectionContent {
  readonly card: InspectionViewModel;
  readonly mode?: InspectionMode;
  readonly isEditable: boolean;
  readonly may: InspectionRights;
  /** The materials for which the client has asked an expert. */
  readonly requested: readonly Stored<ExpectedHazardMaterialModel>[];
}
