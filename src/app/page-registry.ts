import type { Type } from '@angular/core';
import type { PageName } from '../models/page-parameters';
import { LoginPage } from '../pages/session/login-page';

export interface PageEntry {
  /** The page's part of the address in the browser. */
  readonly segment: string;
  /** Fetches the page's code; called on first use. */
  readonly load: () => Promise<Type<unknown>>;
}

export const PAGE_REGISTRY: Record<PageName, PageEntry> = {
  AddNonQualifUserPage: {
    segment: 'add-nonqualif-user',
    load: async () => (await import('../pages/people/add-nonqualif-user-page')).AddNonQualifUserPage,
  },
  AddNewHazardPage: {
    segment: 'add-new-hazard',
    load: async () => (await import('../pages/locations/add-new-hazard-page')).AddNewHazardPage,
  },
  IhmInvenotyClientPage: {
    segment: 'ihm-invenoty-client',
    load: async () => (await import('../pages/maintenance/ihm-invenoty-client-page')).IhmInvenotyClientPage,
  },
  IhmLibraryPage: {
    segment: 'ihm-library',
    load: async () => (await import('../pages/maintenance/ihm-library-page')).IhmLibraryPage,
  },
  ModificationHistoryClientPage: {
    segment: 'modification-history-client',
    load: async () =>
      (await import('../pages/maintenance/modification-history-client-page')).ModificationHistoryClientPage,
  },
  ModificationHistoryDetailPage: {
    segment: 'modification-history-detail',
    load: async () =>
      (await import('../pages/maintenance/modification-history-detail-page')).ModificationHistoryDetailPage,
  },
  ModificationRecord: {
    segment: 'modification-records',
    load: async () => (await import('../pages/maintenance/modification-record')).ModificationRecord,
  },
  PendingExpertPage: {
    segment: 'pending-expert',
    load: async () => (await import('../pages/maintenance/pending-expert-page')).PendingExpertPage,
  },
  ReponsiblePersonPage: {
    segment: 'reponsible-person',
    load: async () => (await import('../pages/people/reponsible-person-page')).ReponsiblePersonPage,
  },
  AddDocumentPopupPage: {
    segment: 'add-document-popup',
    load: async () => (await import('../pages/maintenance/add-document-popup-page')).AddDocumentPopupPage,
  },
  AddNewReferencePage: {
    segment: 'add-new-reference',
    load: async () => (await import('../pages/inspections/add-new-reference-page')).AddNewReferencePage,
  },
  AddNonQualifUserPopupPage: {
    segment: 'add-nonqualif-user-popup',
    load: async () => (await import('../pages/people/add-nonqualif-user-popup-page')).AddNonQualifUserPopupPage,
  },
  ColorCodePopupPage: {
    segment: 'color-code-popup',
    load: async () => (await import('../pages/inspections/color-code-popup-page')).ColorCodePopupPage,
  },
  AppUpdatePopupPage: {
    segment: 'app-update',
    load: async () => (await import('../pages/information/app-update-popup-page')).AppUpdatePopupPage,
  },
  AddCommentPopupPage: {
    segment: 'add-comment-popup',
    load: async () => (await import('../pages/screen/add-comment-popup-page')).AddCommentPopupPage,
  },
  EditSampleNoPopupPage: {
    segment: 'edit-sample-no-popup',
    load: async () => (await import('../pages/checks/edit-sample-no-popup-page')).EditSampleNoPopupPage,
  },
  DocReferencePage: {
    segment: 'doc-reference',
    load: async () => (await import('../pages/inspections/doc-reference-page')).DocReferencePage,
  },
  EditSupportingDocs: {
    segment: 'edit-supporting-docs',
    load: async () => (await import('../pages/inspections/edit-supporting-docs')).EditSupportingDocs,
  },
  EmailToManagerPopupPage: {
    segment: 'email-to-manager-popup',
    load: async () => (await import('../pages/maintenance/email-to-manager-popup-page')).EmailToManagerPopupPage,
  },
  ExternalInspectionInfoPopupPage: {
    segment: 'external-inspection-info-popup',
    load: async () =>
      (await import('../pages/inspections/external-inspection-info-popup-page')).ExternalInspectionInfoPopupPage,
  },
  IhmModalPage: {
    segment: 'ihm-lib-modal',
    load: async () => (await import('../pages/maintenance/ihm-modal-page')).IhmModalPage,
  },
  LibraryScreenshotPopupPage: {
    segment: 'library-screenshot-popup',
    load: async () => (await import('../pages/checks/library-screenshot-popup-page')).LibraryScreenshotPopupPage,
  },
  LoginPopupPage: {
    segment: 'login-popup',
    load: async () => (await import('../pages/session/login-popup-page')).LoginPopupPage,
  },
  MissingImagesInfoPopupPage: {
    segment: 'missing-images-info-popup',
    load: async () =>
      (await import('../pages/synchronisation/missingimages-info-popup-page')).MissingImagesInfoPopupPage,
  },
  ProgressPopupPage: {
    segment: 'progressbar-popup',
    load: async () => (await import('../pages/screen/progress-popup-page')).ProgressPopupPage,
  },
  RemarksModalPage: {
    segment: 'remarks-modal',
    load: async () => (await import('../pages/checks/remarks-modal-page')).RemarksModalPage,
  },
  RiskAssessmentModalPage: {
    segment: 'riskassessment-info-modal',
    load: async () => (await import('../pages/checks/risk-assessment-modal-page')).RiskAssessmentModalPage,
  },
  ShadeTagInfoPopupPage: {
    segment: 'shade-tag-info-popup',
    load: async () => (await import('../pages/pictures/shade-tag-info-popup-page')).ShadeTagInfoPopupPage,
  },
  ShipAssignPopupPage: {
    segment: 'ship-assign-popup',
    load: async () => (await import('../pages/people/ship-assign-popup-page')).ShipAssignPopupPage,
  },
  VSCPMissingDeckPopupPage: {
    segment: 'vscp-missing-deck-popup',
    load: async () => (await import('../pages/locations/vscp-missing-deck-popup-page')).VSCPMissingDeckPopupPage,
  },
  VSCPTemplatePopupPage: {
    segment: 'vscp-template-popup',
    load: async () => (await import('../pages/locations/vscp-template-popup-page')).VSCPTemplatePopupPage,
  },
  DashboardPage: {
    segment: 'dashboard',
    load: async () => (await import('../pages/ships/dashboard-page')).DashboardPage,
  },
  InspectionDashboardPage: {
    segment: 'inspection-dashboard',
    load: async () => (await import('../pages/inspections/inspection-dashboard-page')).InspectionDashboardPage,
  },
  InspectionContentPage: {
    segment: 'inspection-content',
    load: async () => (await import('../pages/inspections/inspection-content-page')).InspectionContentPage,
  },
  LabResultsFillInPage: {
    segment: 'lab-results-fill-in',
    load: async () => (await import('../pages/checks/lab-results-fill-in-page')).LabResultsFillInPage,
  },
  OnboardCheckingPage: {
    segment: 'on-board-checking',
    load: async () => (await import('../pages/checks/onboard-checking-page')).OnboardCheckingPage,
  },
  LocationCreationPage: {
    segment: 'location-creation',
    load: async () => (await import('../pages/locations/location-creation-page')).LocationCreationPage,
  },
  VSCPListPage: {
    segment: 'vscp-list',
    load: async () => (await import('../pages/inspections/vscp-list-page')).VSCPListPage,
  },
  EditInspectionPage: {
    segment: 'edit-inspection',
    load: async () => (await import('../pages/inspections/edit-inspection-page')).EditInspectionPage,
  },
  // Comes with the application itself: it is what a new user waits for.
  LoginPage: { segment: 'login', load: async () => LoginPage },
  GenerateQrcodePage: {
    segment: 'generate-qrcode',
    load: async () => (await import('../pages/checks/generate-qrcode-page')).GenerateQrcodePage,
  },
  InspectionPage: {
    segment: 'inspection-creation',
    load: async () => (await import('../pages/inspections/inspection-page')).InspectionPage,
  },
  InspectionHistoryPage: {
    segment: 'inspection-history',
    load: async () => (await import('../pages/inspections/inspection-history-page')).InspectionHistoryPage,
  },
  ScanQrcodePage: {
    segment: 'scan-qrcode',
    load: async () => (await import('../pages/checks/scan-qrcode-page')).ScanQrcodePage,
  },
  ShowQrcodePage: {
    segment: 'show-qrcode',
    load: async () => (await import('../pages/checks/show-qrcode-page')).ShowQrcodePage,
  },
  ReportDownloadPage: {
    segment: 'report-download',
    load: async () => (await import('../pages/reports/report-download-page')).ReportDownloadPage,
  },
  ReportModalPage: {
    segment: 'report-modal',
    load: async () => (await import('../pages/reports/report-modal-page')).ReportModalPage,
  },
  AssignShipsPage: {
    segment: 'assign_ships',
    load: async () => (await import('../pages/people/assign-ships-page')).AssignShipsPage,
  },
  CopyVscpPage: {
    segment: 'copy_vscp',
    load: async () => (await import('../pages/locations/copy-vscp-page')).CopyVscpPage,
  },
  ReportTabsPage: {
    segment: 'report-tabs',
    load: async () => (await import('../pages/reports/report-tabs-page')).ReportTabsPage,
  },
  ShipAsssignPage: {
    segment: 'ship-asssign',
    load: async () => (await import('../pages/people/ship-asssign-page')).ShipAsssignPage,
  },
  ImageSyncStatusPage: {
    segment: 'image-sync-status',
    load: async () => (await import('../pages/synchronisation/image-sync-status-page')).ImageSyncStatusPage,
  },
  ShipSearchPage: {
    segment: 'ship-search',
    load: async () => (await import('../pages/ships/ship-search-page')).ShipSearchPage,
  },
  ShipContentPage: {
    segment: 'ship-content',
    load: async () => (await import('../pages/ships/ship-content-page')).ShipContentPage,
  },
  ShipCreationPage: {
    segment: 'ship-creation',
    load: async () => (await import('../pages/ships/ship-creation-page')).ShipCreationPage,
  },
  ContactUsPage: {
    segment: 'contact-us',
    load: async () => (await import('../pages/information/contact-us-page')).ContactUsPage,
  },
  LegalsPage: {
    segment: 'legals',
    load: async () => (await import('../pages/information/legals-page')).LegalsPage,
  },
  SyncStatePage: {
    segment: 'sync-state',
    load: async () => (await import('../pages/synchronisation/sync-state-page')).SyncStatePage,
  },
  TermsNConditnPage: {
    segment: 'terms-n-conditn',
    load: async () => (await import('../pages/information/terms-n-conditn-page')).TermsNConditnPage,
  },
  SyncStatusPage: {
    segment: 'sync-status',
    load: async () => (await import('../pages/synchronisation/sync-status-page')).SyncStatusPage,
  },
  CropimagePage: {
    segment: 'cropimage',
    load: async () => (await import('../pages/pictures/cropimage-page')).CropimagePage,
  },
  CommonListPage: {
    segment: 'common-list',
    load: async () => (await import('../pages/maintenance/common-list-page')).CommonListPage,
  },
  ShadeimagePage: {
    segment: 'shadeimage',
    load: async () => (await import('../pages/pictures/shadeimage-page')).ShadeimagePage,
  },
  MarklocationPage: {
    segment: 'marklocation',
    load: async () => (await import('../pages/pictures/marklocation-page')).MarklocationPage,
  },
  PopoverPage: {
    segment: 'popover',
    load: async () => (await import('../pages/screen/popover-page')).PopoverPage,
  },
  ShadelocationPage: {
    segment: 'shadelocation',
    load: async () => (await import('../pages/pictures/shadelocation-page')).ShadelocationPage,
  },
  ZoomimagePage: {
    segment: 'zoomimage',
    load: async () => (await import('../pages/pictures/zoomimage-page')).ZoomimagePage,
  },
};
