import type { report_case } from '../../models/app-constants/reports';
import type { UserRole } from '../../models/app-constants/users';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { VisualCheckModel } from '../../models/checks/visual-check-model';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { InspectionHazmatExpertModel } from '../../models/inspections/inspection-hazmat-expert-model';
import type { InspectionLaboratoryModel } from '../../models/inspections/inspection-laboratory-model';
import type {
  Inspection_Org_DocModel,
  Inspection_Other_DocModel,
} from '../../models/inspections/inspection-ref-doc-model';
import type { InspectionReportPreparedByModel } from '../../models/inspections/inspection-report-prepared-by-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import type { ShipClientModel } from '../../models/ships/ship-client-model';
import type { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import type { ReportNeed } from './report-kinds';

/** A document as the store answers it: "fail" in place of one that is missing. */
export type Found<T> = Stored<T> | 'fail';

/** The inspection whose reports are made or listed, and its ship's particulars. */
export interface ReportParams {
  readonly inspection: Stored<InspectionCreationModel>;
  /** Of a ship that the online search found, the particulars on its card. */
  readonly record: ShipGeneralDetailsModel;
  /** The notes of the sampling strategy report. */
  readonly commentText?: string;
}

/** All documents from which a report is built, as all readers get them: what a report makes of them, its builder decides. */
export interface ReportSourceData extends ReportParams {
  /** In the order of their ids. */
  readonly locations: readonly ReportLocationRecord[];
  readonly shipPhoto: Found<ImageModel>;
  /** The pictures of the ship's plan that there are, in the ship's order. */
  readonly plans: readonly Stored<ImageModel>[];
  readonly planPdf: Found<PdfModel>;
  readonly client: Found<ShipClientModel>;
  readonly clientLogo: Found<ImageModel>;
  /** Who prepared the inspection's report, and signs the manual. */
  readonly preparedBy: Found<InspectionReportPreparedByModel>;
  readonly expertCompany: Found<InspectionHazmatExpertModel>;
  /** Those that there are, in the inspection's order, like the reference documents. */
  readonly laboratories: readonly Stored<InspectionLaboratoryModel>[];
  /** Those of the fixed kinds first. */
  readonly referenceDocuments: readonly Stored<Inspection_Org_DocModel | Inspection_Other_DocModel>[];
  /** One for each slot of the inspection. */
  readonly supportingDocuments: readonly Found<PdfModel>[];
}

/** A location at which materials are expected. */
export interface ReportLocationRecord {
  readonly location: Stored<LocationCreateModel>;
  /** The picture on which the location is marked. */
  readonly tagImage: Found<ImageModel>;
  /** The one before a client marked the location anew. */
  readonly oldTagImage: Found<ImageModel>;
  /** Those that there are, in the location's order. */
  readonly materials: readonly ReportMaterialRecord[];
}

/** A material's checks of one kind: the one that stands, then the initial one, which may be the same. Or none. */
export interface ReportMaterialRecord {
  readonly material: Stored<ExpectedHazardMaterialModel>;
  readonly samples: readonly ReportSample[];
  readonly visuals: readonly ReportVisual[];
  /** The accepted modifications in the order of their ids; absent from data that is gathered without them. */
  readonly history?: readonly ReportHistoryRecord[];
}

export interface ReportVisual {
  readonly check: Stored<VisualCheckModel>;
  readonly photos: readonly Found<ImageModel>[];
}

export interface ReportSample {
  readonly check: Stored<SampleCheckModel>;
  readonly photos: readonly Found<ImageModel>[];
  readonly labResult: Found<LabResultModel>;
  readonly laboratory: Found<InspectionLaboratoryModel>;
}

/** A modification of a material, with the one check that it records. */
export interface ReportHistoryRecord extends Pick<ReportMaterialRecord, 'samples' | 'visuals'> {
  readonly history: Stored<HistoryClientModel>;
  /** Only where the modification names a picture of its own. */
  readonly tagImage?: Found<ImageModel>;
}

/** The numbers that lead from one report of a kind to the next, as a document may hold them. */
export interface ReportRevision {
  readonly last: StoredNumber;
  /** Of the inventory that a surveyor has validated. */
  readonly major: StoredNumber;
  readonly minor: StoredNumber;
}

/** Whoever wrote the document: a number, its digits or nothing. */
export type StoredNumber = number | string | null | undefined;

/** The report that is asked for. */
export interface ReportOrder {
  readonly kind: report_case;
  readonly source: ReportSourceData;
  /** How many reports of the kind the inspection has already. */
  readonly listed: number;
  readonly revision: ReportRevision;
  readonly preview: boolean;
  /** Of the logged-in user. */
  readonly roles: readonly UserRole[];
}

/** A request for the server, and what the device has to know of it. */
export interface BuiltReport {
  readonly request: ReportRequest;
  /** What the kind can't do without and no server has yet, in the order in which users are told. */
  readonly lacking: readonly ReportNeed[];
  /** The photos without an uploaded copy: of each, the lines that tell users which it is. */
  readonly missingSamplePhotos: readonly (readonly string[])[];
  /** The numbers that this report carries, from which the next one goes on. */
  readonly revision: Readonly<Record<keyof ReportRevision, number>>;
}

/** What the server makes a PDF file from; the order of the keys is part of the format. */
export interface ReportRequest {
  readonly projectname: string;
  readonly reportname: string;
  /** The server's template. */
  readonly reporttype: string;
  /** Without its ending. */
  readonly filename: string;
  readonly maintenance: boolean;
  readonly FetchDataOnServer: boolean;
  readonly externalInsp: boolean;
  readonly clientUser: boolean;
  readonly clientLogo: string;
  readonly comment?: string;
  readonly date: string;
  readonly preview: boolean;
  readonly reportdata: readonly object[];
  readonly ihmInventoryNo: string;
  readonly zlExploitation: boolean;
}
