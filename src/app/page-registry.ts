import type { Signal, Type } from '@angular/core';
import type { PageName, PageParameters } from '../models/page-parameters';
import { TermsNConditnPage } from '../pages/information/terms-n-conditn-page';
import { DashboardPage } from '../pages/ships/dashboard-page';
// The menu lies beside the dashboard, and the application's frame shows it then.
import './side-menu';

/** A parameter without an input of its name would be lost on the way. Not every page asks for `prevPage`. */
type Page<Name extends PageName> = Type<Record<Exclude<keyof PageParameters[Name], 'prevPage'>, Signal<unknown>>>;

/**
 * Fetches the code of the pages past the login. What everybody sees first comes with the list, and with it whatever the
 * others share: on a weak signal each file costs more than its content.
 */
export const PAGE_REGISTRY: { readonly [Name in Exclude<PageName, 'LoginPage'>]: () => Promise<Page<Name>> } = {
  AddNonQualifUserPage: async () => (await import('../pages/people/add-nonqualif-user-page')).AddNonQualifUserPage,
  AddNewHazardPage: async () => (await import('../pages/locations/add-new-hazard-page')).AddNewHazardPage,
  IhmInvenotyClientPage: async () =>
    (await import('../pages/maintenance/ihm-invenoty-client-page')).IhmInvenotyClientPage,
  IhmLibraryPage: async () => (await import('../pages/maintenance/ihm-library-page')).IhmLibraryPage,
  ModificationHistoryClientPage: async () =>
    (await import('../pages/maintenance/modification-history-client-page')).ModificationHistoryClientPage,
  ModificationHistoryDetailPage: async () =>
    (await import('../pages/maintenance/modification-history-detail-page')).ModificationHistoryDetailPage,
  ModificationRecord: async () => (await import('../pages/maintenance/modification-record')).ModificationRecord,
  PendingExpertPage: async () => (await import('../pages/maintenance/pending-expert-page')).PendingExpertPage,
  ReponsiblePersonPage: async () => (await import('../pages/people/reponsible-person-page')).ReponsiblePersonPage,
  AddDocumentPopupPage: async () => (await import('../pages/maintenance/add-document-popup-page')).AddDocumentPopupPage,
  AddNewReferencePage: async () => (await import('../pages/inspections/add-new-reference-page')).AddNewReferencePage,
  AddNonQualifUserPopupPage: async () =>
    (await import('../pages/people/add-nonqualif-user-popup-page')).AddNonQualifUserPopupPage,
  ColorCodePopupPage: async () => (await import('../pages/inspections/color-code-popup-page')).ColorCodePopupPage,
  AppUpdatePopupPage: async () => (await import('../pages/information/app-update-popup-page')).AppUpdatePopupPage,
  AddCommentPopupPage: async () => (await import('../pages/screen/add-comment-popup-page')).AddCommentPopupPage,
  EditSampleNoPopupPage: async () => (await import('../pages/checks/edit-sample-no-popup-page')).EditSampleNoPopupPage,
  DocReferencePage: async () => (await import('../pages/inspections/doc-reference-page')).DocReferencePage,
  EditSupportingDocs: async () => (await import('../pages/inspections/edit-supporting-docs')).EditSupportingDocs,
  EmailToManagerPopupPage: async () =>
    (await import('../pages/maintenance/email-to-manager-popup-page')).EmailToManagerPopupPage,
  ExternalInspectionInfoPopupPage: async () =>
    (await import('../pages/inspections/external-inspection-info-popup-page')).ExternalInspectionInfoPopupPage,
  IhmModalPage: async () => (await import('../pages/maintenance/ihm-modal-page')).IhmModalPage,
  LibraryScreenshotPopupPage: async () =>
    (await import('../pages/checks/library-screenshot-popup-page')).LibraryScreenshotPopupPage,
  LoginPopupPage: async () => (await import('../pages/session/login-popup-page')).LoginPopupPage,
  MissingImagesInfoPopupPage: async () =>
    (await import('../pages/synchronisation/missingimages-info-popup-page')).MissingImagesInfoPopupPage,
  ProgressPopupPage: async () => (await import('../pages/screen/progress-popup-page')).ProgressPopupPage,
  RemarksModalPage: async () => (await import('../pages/checks/remarks-modal-page')).RemarksModalPage,
  RiskAssessmentModalPage: async () =>
    (await import('../pages/checks/risk-assessment-modal-page')).RiskAssessmentModalPage,
  ShadeTagInfoPopupPage: async () =>
    (await import('../pages/pictures/shade-tag-info-popup-page')).ShadeTagInfoPopupPage,
  ShipAssignPopupPage: async () => (await import('../pages/people/ship-assign-popup-page')).ShipAssignPopupPage,
  VSCPMissingDeckPopupPage: async () =>
    (await import('../pages/locations/vscp-missing-deck-popup-page')).VSCPMissingDeckPopupPage,
  VSCPTemplatePopupPage: async () =>
    (await import('../pages/locations/vscp-template-popup-page')).VSCPTemplatePopupPage,
  DashboardPage: async () => DashboardPage,
  InspectionDashboardPage: async () =>
    (await import('../pages/inspections/inspection-dashboard-page')).InspectionDashboardPage,
  InspectionContentPage: async () =>
    (await import('../pages/inspections/inspection-content-page')).InspectionContentPage,
  LabResultsFillInPage: async () => (await import('../pages/checks/lab-results-fill-in-page')).LabResultsFillInPage,
  OnboardCheckingPage: async () => (await import('../pages/checks/onboard-checking-page')).OnboardCheckingPage,
  LocationCreationPage: async () => (await import('../pages/locations/location-creation-page')).LocationCreationPage,
  VSCPListPage: async () => (await import('../pages/inspections/vscp-list-page')).VSCPListPage,
  EditInspectionPage: async () => (await import('../pages/inspections/edit-inspection-page')).EditInspectionPage,
  GenerateQrcodePage: async () => (await import('../pages/checks/generate-qrcode-page')).GenerateQrcodePage,
  InspectionPage: async () => (await import('../pages/inspections/inspection-page')).InspectionPage,
  InspectionHistoryPage: async () =>
    (await import('../pages/inspections/inspection-history-page')).InspectionHistoryPage,
  ScanQrcodePage: async () => (await import('../pages/checks/scan-qrcode-page')).ScanQrcodePage,
  ShowQrcodePage: async () => (await import('../pages/checks/show-qrcode-page')).ShowQrcodePage,
  ReportDownloadPage: async () => (await import('../pages/reports/report-download-page')).ReportDownloadPage,
  ReportModalPage: async () => (await import('../pages/reports/report-modal-page')).ReportModalPage,
  AssignShipsPage: async () => (await import('../pages/people/assign-ships-page')).AssignShipsPage,
  CopyVscpPage: async () => (await import('../pages/locations/copy-vscp-page')).CopyVscpPage,
  ReportTabsPage: async () => (await import('../pages/reports/report-tabs-page')).ReportTabsPage,
  ShipAsssignPage: async () => (await import('../pages/people/ship-asssign-page')).ShipAsssignPage,
  ImageSyncStatusPage: async () =>
    (await import('../pages/synchronisation/image-sync-status-page')).ImageSyncStatusPage,
  ShipSearchPage: async () => (await import('../pages/ships/ship-search-page')).ShipSearchPage,
  ShipContentPage: async () => (await import('../pages/ships/ship-content-page')).ShipContentPage,
  ShipCreationPage: async () => (await import('../pages/ships/ship-creation-page')).ShipCreationPage,
  ContactUsPage: async () => (await import('../pages/information/contact-us-page')).ContactUsPage,
  LegalsPage: async () => (await import('../pages/information/legals-page')).LegalsPage,
  SyncStatePage: async () => (await import('../pages/synchronisation/sync-state-page')).SyncStatePage,
  TermsNConditnPage: async () => TermsNConditnPage,
  SyncStatusPage: async () => (await import('../pages/synchronisation/sync-status-page')).SyncStatusPage,
  CropimagePage: async () => (await import('../pages/pictures/cropimage-page')).CropimagePage,
  CommonListPage: async () => (await import('../pages/maintenance/common-list-page')).CommonListPage,
  ShadeimagePage: async () => (await import('../pages/pictures/shadeimage-page')).ShadeimagePage,
  MarklocationPage: async () => (await import('../pages/pictures/marklocation-page')).MarklocationPage,
  PopoverPage: async () => (await import('../pages/screen/popover-page')).PopoverPage,
  ShadelocationPage: async () => (await import('../pages/pictures/shadelocation-page')).ShadelocationPage,
  ZoomimagePage: async () => (await import('../pages/pictures/zoomimage-page')).ZoomimagePage,
};
