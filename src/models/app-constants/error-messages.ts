/** Failures and refusals, and what goes with them in their dialogs. */
export const ErrorMessage = {
  LOCATION_NOT_FOUND: 'No Location Found',
  INFORMATION: 'Information',
  NO_ONGOING_INSPECTION: "You cannot consult or generate reports as you don't have any ongoing inspection",
  NO_ONGOING_CLOSED_INSPECTION:
    "You cannot consult or generate reports as you don't have any ongoing and closed inspection",
  RECORD_NOT_FOUND: 'No Record Found',
  NO_NETWRK_FOUND_TITLE: 'Oops!',
  NO_NEWTROK_FOUND_MESSAGE: 'No internet connection',
  SLOW_INTERNET: 'Your internet connection is slow or unavailable',
  NO_INTERNET_REPORT: 'Your device must be connected to the internet to perform this action',
  LIBRARY_DOC_ERROR: "You can't delete this document as this is linked to hazard",
  UPLOAD_IMAGE_ERROR: 'Error while uploading image , Check your internet connection',
  UPLOAD_PDF_ERROR: 'Error while uploading pdf!',
  INVALID_PDF: 'Please select valid pdf file',
  PDF_ARRANGE_NOTAVAILBLE: 'Arrangement PDF is not available',
  PDF_NOTAVAILBLE: 'PDF is not availabe in device',
  PDF_NOTLOADING: 'Unable to load pdf',
  IMG_NOTAVAILBLE: 'Image is not availabe in device',
  NO_LIBRARY_FILE: 'No Document or image found',
  SEL_LAB: 'Please select Laboratory',
  NO_INTERNET_MESSAGE:
    'Your device is not connected to internet. All data created offline will automatically be uploaded once you launch the app online.',
  OFFLINE_MODE_TITLE: 'Offline mode',
  WORK_OFFLINE: 'Work Offline',
  SOME_THING_WRONG: 'Something went wrong',
  FAILED: 'Failed',
  SYNC_FAIL: 'Oops! Sync failed , Please check your internet connection.',
  SYNC_BUSY_MESSAGE: 'Sync already is in process',
  SYNC_IN_PROCESS_MESSAGE: 'Sync is in process. Please wait!',
  INSPECTION_REOPEN_ERROR: 'You cannot reopen the inspection because a new ongoing inspection has been created',
  INSPECTION_REOPEN_MAIN_STARTED_ERROR:
    'You cannot reopen the inspection because the maintenance has already started by the client',
  LOGIN_FAILED: 'Login Failed!!',
  OFFLINE_SHIP_CREATION: "Ship can't be created offline",
  SHIP_ALREADY_PRESENT: 'Ship with same register number or IMO number is already existing in Vantor.',
  NOT_EXPERT: 'Dear user, you need to be an IHM Expert/Manager in order to use this application. Thank you ',
  COMMON_MESSAGE_TITLE: 'Please wait',
  NAME_ERROR_MSG: 'Please enter type of document',
  REF_ERROR_MSG: 'Please enter reference',
  IMG_ERROR_MSG: 'Please upload Image or Pdf',
  INVALID_EMAIL: 'Please enter valid email id',
  MAINTENANCE_NOT_ALLOWED:
    'You are not designated as the IHM Maintenance Responsible Person On-board or as the Procurement Manager so you are not allowed to access this section',
  LOCATION_INFO_MISSING: 'Please complete the VSCP missing information before starting the on-board checking.',
  DELETE_HAZMAT_MSG: 'You are about to delete the selected hazardous material, do you confirm?',
  NO_LOC: 'No locations found!',
  DELETE_LOCATION_MSG: 'You are about to delete the selected locations, do you confirm?',
  GENERATE_WITHOUT_COMMENT: 'You are about to generate the report without any comment added, do you confirm ?',
  DELETE_HAZMAT_LOC_MSG:
    'You are about to delete the selected hazardous material and its related location, do you confirm?',
  SUPPORT_DOCS_WARN: 'Some supporting documents are missing, do you still want to generate the report? ',
  NOT_SYNCED: 'This ship is not synchronized yet',
  CANT_OPEN_REPORTS: 'The reports will be available for consultation when the initial inspection will be closed.',
  ONLY_ENGLISH_CHARA: 'Please use only english characters',
  APP_UPDATE_OPTIONAL_MSG:
    "However, if you choose continue, press 'Later' or press 'Update' to visit the store to update the application.",
  APP_UPDATE_FORCE_UPDATE_MSG:
    'It is mandatory for you to update the application to continue using the application and have the latest features at your perusal.',
} as const;

/** What a form says about a value that it can't take. */
export const WARNINGS = {
  NO_VALID_QUANTITY: 'Please enter a valid quantity of component.',
  NO_VALID_UNIT: 'Please select valid unit.',
  NO_VALID_PAINT: 'Please enter valid paint.',
  SELECT_FIBR_TYPE: 'Please select fibre type!',
  CHK_RESULT_PENDING: "Check result can't be pending",
  SELECT_ALL_MANDETORY: 'Please enter all the mandatory fields!',
  PROVIDE_IMGS: 'Please provide sample images',
  PROVIDE_VIS_IMGS: 'Please provide visual images',
  ADD_REF: 'Please type document name',
  ADD_CHILD_REF: 'Please type reference name',
  INVALID_SUPPOTING_DOCS_NAME: 'Invalid supporting document name or pdf',
  INVALID_SUPPOTING_DOCS: 'Please upload the document before saving',
  RCF_REMARK:
    'RCF material was sampled, identified and included in the IHM Inventory at client request or as a result of specific flag requirement over and above the requirements for EU_SRR or Hong Kong Convention.',
} as const;
