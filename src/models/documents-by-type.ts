import type { LabResultModel } from './checks/lab-result-model';
import type { SampleCheckModel } from './checks/sample-check-model';
import type { VisualCheckModel } from './checks/visual-check-model';
import type { InspectionCreationModel } from './inspections/inspection-creation-model';
import type { InspectionHazmatExpertModel } from './inspections/inspection-hazmat-expert-model';
import type { InspectionLaboratoryModel } from './inspections/inspection-laboratory-model';
import type { Inspection_Org_DocModel, Inspection_Other_DocModel } from './inspections/inspection-ref-doc-model';
import type { InspectionReportPreparedByModel } from './inspections/inspection-report-prepared-by-model';
import type { ExpectedHazardMaterialModel } from './locations/expected-hazard-material-model';
import type { LocationCreateModel } from './locations/location-create-model';
import type { EmailToManagerModel } from './maintenance/email-to-manager-model';
import type { HistoryClientModel } from './maintenance/history-client-model';
import type { ImageModel } from './pictures/image-model';
import type { PdfModel } from './pictures/pdf-model';
import type { LastAccessedShipModel } from './session/last-accessed-ship-model';
import type { userData } from './session/user-data';
import type { UserProfileModel } from './session/user-profile-model';
import type { IhmLibraryModel } from './ships/ihm-library-model';
import type { ShipAssignmentModel } from './ships/ship-assignment-model';
import type { ShipClientModel } from './ships/ship-client-model';
import type { ShipCreationModel } from './ships/ship-creation-model';
import type { ShipGeneralDetailsModel } from './ships/ship-general-details-model';

type Model =
  | EmailToManagerModel
  | ExpectedHazardMaterialModel
  | HistoryClientModel
  | IhmLibraryModel
  | ImageModel
  | InspectionCreationModel
  | InspectionHazmatExpertModel
  | InspectionLaboratoryModel
  | InspectionReportPreparedByModel
  | Inspection_Org_DocModel
  | Inspection_Other_DocModel
  | LabResultModel
  | LastAccessedShipModel
  | LocationCreateModel
  | PdfModel
  | SampleCheckModel
  | ShipAssignmentModel
  | ShipClientModel
  | ShipCreationModel
  | ShipGeneralDetailsModel
  | UserProfileModel
  | VisualCheckModel
  | userData;

/** What a document holds, by its `type`. */
export type DocumentsByType = { readonly [M in Model as M['type']]: M };

/** The types whose documents all have the same model; those of reports are texts made of a report's kind. */
export type KnownType = keyof DocumentsByType;
