import type { IMAGE_TEXTS } from './app-constants/image-texts';
import type { MODIFICATION_HISTORY } from './app-constants/status';
import type { UserRole } from './app-constants/users';
import type { LabResultModel } from './checks/lab-result-model';
import type { LabResultViewModel } from './checks/lab-result-view-model';
import type { Stored } from './document';
import type { InspectionMode, ModificationMode } from './inspections/inspection-mode';
import type { InspectionViewModel } from './inspections/inspection-view-model';
import type { ExpectedHazardMaterialModel } from './locations/expected-hazard-material-model';
import type { LocationViewModel } from './locations/location-view-model';
import type { BucketType } from './maintenance/bucket-type';
import type { HistoryClientModel } from './maintenance/history-client-model';
import type { ImageModel } from './pictures/image-model';
import type { IhmLibraryModel } from './ships/ihm-library-model';
import type { ShipAssignmentModel } from './ships/ship-assignment-model';
import type { ShipOrigin } from './ships/ship-origin';
import type { ShipViewModel } from './ships/ship-view-model';

/** The check plan, the checks on board, or the lab results. */
export type InspectionTab = 'vscp' | 'board' | 'lab';

/** A picture on which a location is to be marked. */
interface PictureToMark {
  /** Its address: on the server, on the device, or a data address. */
  cropped_image: string;
  inspection_id: string;
  /** The location whose tag is replaced at once, on the way from the client's inventory. */
  locationId?: string;
  previouspage?: InspectionMode;
}

/**
 * What each page takes when it is opened, by registry name. `undefined` stands for a page that takes nothing.
 * Pages receive the values as inputs of the same names.
 */
export interface PageParameters {
  AddNonQualifUserPage: undefined;
  AddNewHazardPage: { inspectionid: string; locationid: string };
  IhmInvenotyClientPage: {
    inspectionData: InspectionViewModel;
    /** How many materials are on board, or may be. */
    sumhazardSampleVisual: number;
    shipData: ShipViewModel;
  };
  IhmLibraryPage: { shipData: ShipViewModel };
  ModificationHistoryClientPage: {
    location: LocationViewModel;
    inspectionId: string;
    /** The material whose entry opens expanded. */
    hazardID: string;
    isInspectionEditAllowed: boolean;
    prevPage: 'Modificatn_Record' | 'IHM_INVENTORY';
  };
  /** Shows one check of a material, to read. */
  ModificationHistoryDetailPage: {
    location: Pick<LocationViewModel, 'locName'>;
    hazardID: string;
    checkID: string;
    /** The material's version that is looked at; absent for the check of the first inspection. */
    historydata?: Stored<HistoryClientModel>;
  };
  ModificationRecord: {
    /** Which of the modifications: those of one bucket, or all. */
    type: BucketType;
    inspectionId: string;
    shipData: ShipViewModel;
  };
  PendingExpertPage: undefined;
  ReponsiblePersonPage: { shipData: ShipViewModel; prevPage: ShipOrigin };
  /** Adds a document to the library of the ship with this id. */
  AddDocumentPopupPage: { shipId: string };
  AddNewReferencePage: { inspection_id: string };
  AddNonQualifUserPopupPage: undefined;
  ColorCodePopupPage: undefined;
  AppUpdatePopupPage: { isForceUpdate?: number; releaseNotes: string };
  /** `hazard_id` names the material that the note is about. */
  AddCommentPopupPage: {
    param_data: {
      commentText?: string;
      prevPage: 'Modificatn_History' | 'Modificatn_Record' | 'Report';
      title: string;
      isEditAllowed: boolean;
      hazard_id?: string;
      /** Takes the answer before the dialog closes, which stays open unless this completes with true. */
      store?: (note: string) => Promise<boolean>;
    };
  };
  EditSampleNoPopupPage: { selectdData: string; inspectnId: string };
  /** `selectdData` holds the chosen texts, with commas between. */
  DocReferencePage: { selectdData: string; inspection_id: string; isSupporting?: boolean };
  EditSupportingDocs: { inspectnData: Pick<InspectionViewModel, 'id'> };
  EmailToManagerPopupPage: { inspectnId: string };
  ExternalInspectionInfoPopupPage: undefined;
  IhmModalPage: { IhmLibData: Stored<IhmLibraryModel> };
  LibraryScreenshotPopupPage: { ship_id: string };
  LoginPopupPage: undefined;
  MissingImagesInfoPopupPage: { data: { imgArr: string[]; shipId: string; ship_regno: string } };
  ProgressPopupPage: { message: string; type: 'LOGOUT' | 'SYNC_IMG' | 'ASSIGN' };
  /** `selectdData` holds the remarks so far, with commas between. */
  RemarksModalPage: { selectdData: string };
  /** `name` is the question: "product", "cnditin", "surfce", "fibr" or "accebity". */
  RiskAssessmentModalPage: { name: string };
  ShadeTagInfoPopupPage: undefined;
  /** Gives one ship to others, or several ships to one other. */
  ShipAssignPopupPage:
    | { shipAssignArr: readonly ShipAssignmentModel[]; AssignOrReassign: 'Assign' | 'Reassign' }
    | { selectedShipIDs: readonly string[]; selectedShipNames: readonly string[] };
  VSCPMissingDeckPopupPage: { missingDecks: readonly string[]; isSisterShip: boolean };
  VSCPTemplatePopupPage: {
    inspectnData: InspectionViewModel;
    /** The number of zones that the inspection has already. */
    vsccreatedlength: number;
  };
  DashboardPage: undefined;
  InspectionDashboardPage: { shipData: ShipViewModel; prevPage: ShipOrigin };
  InspectionContentPage: {
    inspectionData: InspectionViewModel;
    isInspectionEditAllowed: boolean;
    prevpagename?: InspectionMode;
    /** The tab on which it opens; otherwise on the first one. */
    tab?: InspectionTab;
    /** The materials for which the client has asked an expert. */
    maintainanceData?: readonly Stored<ExpectedHazardMaterialModel>[];
  };
  LabResultsFillInPage: {
    labresultfillindata: LabResultViewModel & { lab_result: Stored<LabResultModel> };
    isInspectionEditAllowed: boolean;
    prevpagename?: InspectionMode;
    inspectionId: string;
  };
  OnboardCheckingPage: {
    location: LocationViewModel;
    inspectionId: string;
    /** The material whose check opens expanded; empty for none. */
    hazardID: string;
    isInspectionEditAllowed: boolean;
    prevPage?: InspectionMode | ModificationMode;
    /** Whether that material is the only one to be checked. */
    isSingleHazmat?: boolean;
  };
  LocationCreationPage: {
    inspectionid: string;
    /** Empty for a new location. */
    locationid: string;
    isLocationEditAllowed: boolean;
    whichpage?: InspectionMode;
  };
  /** Shows the locations of a ship's newest inspection, or offers those of an inspection for deletion. */
  VSCPListPage: { shipname: string } & ({ shipid: string } | { inspectionId: string; isToDeleteLocs: true });
  EditInspectionPage: { inspectnData: InspectionViewModel };
  LoginPage: undefined;
  GenerateQrcodePage: undefined;
  /** Sets up a new inspection of the ship, or shows how one was set up. */
  InspectionPage:
    | { inspectnData: ''; isInspectionEditAllowed: true; shipSearchData: ShipViewModel; prevPage: ShipOrigin }
    | { inspectnData: InspectionViewModel; isInspectionEditAllowed: boolean; previouspage?: InspectionMode };
  InspectionHistoryPage: { shipData: ShipViewModel; prevPage: ShipOrigin };
  ScanQrcodePage: undefined;
  ShowQrcodePage: { qrcode: string };
  ReportDownloadPage: {
    inspectionId: string;
    title: string;
    type: string;
    isCreatedReport: boolean;
    isExpertDoingMaintenance: boolean;
    /** For how many materials the client has asked an expert. */
    requestCount?: number;
  };
  ReportModalPage: { name: string; type: string; address: string; isOnDevice: boolean };
  AssignShipsPage: undefined;
  CopyVscpPage: { inspectnData: InspectionViewModel };
  ReportTabsPage: {
    data: {
      /** The inspection's id. */
      id: string;
      shipData: InspectionViewModel | ShipViewModel;
      isCreateReport: boolean;
      pagetype?: 'SEARCH';
      isExpertDoingMaintenance: boolean;
      maintainanceData: readonly Stored<ExpectedHazardMaterialModel>[];
      selectedTab: 'Initial' | 'Maintenance';
    };
  };
  ShipAsssignPage: { shipData: ShipViewModel; prevPage: ShipOrigin };
  ImageSyncStatusPage: {
    data: { page: 'dashboard' } | { page: 'ReportDownloadPage'; shipId: string; ship_name: string; ship_regno: string };
  };
  ShipSearchPage: undefined;
  ShipContentPage: { shipData: ShipViewModel; prevPage: ShipOrigin };
  ShipCreationPage: { shipData: ShipViewModel | '' };
  ContactUsPage: undefined;
  LegalsPage: undefined;
  SyncStatePage: undefined;
  TermsNConditnPage: { name: 'info' | 'terms' | 'legal' | 'cookie'; frompage?: 'login' };
  SyncStatusPage: undefined;
  /** Cuts a part out of the picture, then has it marked. */
  CropimagePage: PictureToMark;
  CommonListPage: {
    pageTitle: string;
    type: MODIFICATION_HISTORY;
    inspectionId: string;
    /** How many modifications of the inspection aren't ready for the survey yet. */
    count_draft_penexp: number;
  };
  ShadeimagePage: { image: string };
  MarklocationPage: PictureToMark & {
    /** How the client came here: by default one marks a spot, otherwise areas. */
    button_clicked?: typeof IMAGE_TEXTS.ADD_IMAGE_TO_SHADE_TAG | typeof IMAGE_TEXTS.SHADE_EXISTING_IMAGE;
  };
  PopoverPage: {
    dataArr?: readonly string[];
    recordType?: readonly string[];
    commentArr?: readonly string[];
    /** The choice that is in force. */
    chosen?: string;
    showCheckboxes?: boolean;
  };
  ShadelocationPage: { image: string; inspection_id: string };
  /** `image` is an address. The client's inventory adds whose tag it is, and from there it can be replaced. */
  ZoomimagePage: {
    image: string;
    title: string;
    subtitle?: string;
    whichpage?: InspectionMode;
    locationId?: string;
    inspection_id?: string;
  };
}

export type PageName = keyof PageParameters;

/** What a page hands back when it closes, by registry name. A page that isn't named hands back nothing. */
export interface PageResults {
  /** The note, "" when it was emptied; "$$$$" when it is to be deleted. */
  AddCommentPopupPage: string;
  /** The login, and what the user may work as. */
  AddNonQualifUserPopupPage: { email: string; userType: readonly (UserRole.EXPERT | UserRole.MANAGER)[] };
  AppUpdatePopupPage: 'update';
  ColorCodePopupPage: 'CANCEL';
  /** The inspection has the locations of another ship. */
  CopyVscpPage: 'SAVE';
  /** The id of the document that was made of the marked picture. */
  CropimagePage: string;
  /** The ticked texts, with ", " between. */
  DocReferencePage: string;
  /** The sample number that the user has typed. */
  EditSampleNoPopupPage: string;
  EmailToManagerPopupPage: 'SAVE' | 'CANCEL';
  /** What to do with the library's document; a deleted one needs nothing more. */
  IhmModalPage: 'open' | 'download' | 'email';
  /** The entry that was chosen, with its picture. */
  LibraryScreenshotPopupPage: IhmLibraryModel & { readonly imageData: Stored<ImageModel> };
  /** The id of the location that was stored. */
  LocationCreationPage: string;
  /** Whether the server has given the user a session. */
  LoginPopupPage: boolean;
  /** The id of the document that was made of the marked picture. */
  MarklocationPage: string;
  MissingImagesInfoPopupPage: { status: 'SYNC' | 'OK' };
  /** The material whose check was the last one. */
  OnboardCheckingPage: string;
  /** The text that was tapped, or the list of those that were ticked. */
  PopoverPage: string | string[];
  /** With ", " between; "" when there are none any more. */
  RemarksModalPage: string;
  /** What the QR code says. */
  ScanQrcodePage: string;
  /** The id of the document that was made of the marked picture. */
  ShadelocationPage: string;
  /** What to do with the report. */
  ReportModalPage: 'open' | 'download' | 'email' | 'delete';
  /** "DISMISS" when the server has changed who works on the ships. */
  ShipAssignPopupPage: 'DISMISS' | 'CANCEL';
  /** The decks to add to the ship. */
  VSCPMissingDeckPopupPage: readonly string[];
  /** The inspection has the locations of the template. */
  VSCPTemplatePopupPage: 'SAVE';
}

/** Absent when the page is left without an answer. */
export type ResultOf<N extends PageName> = (N extends keyof PageResults ? PageResults[N] : never) | undefined;
