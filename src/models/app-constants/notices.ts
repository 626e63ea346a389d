/** What went well. */
export const SuccessMessage = {
  SUCCESS: 'Success!',
  SHIP_UPDATED: 'Ship succesfully updated.',
  SHIP_CREATED: 'Ship succesfully created.',
  MODIF_DELETED: 'succesfully deleted',
  DETAILS_SAVED: 'Details saved successfully',
  REPORT_DOWLOAD: 'Successfully download',
  INSP_CREATED: 'Inspection succesfully created.',
  INSP_UPDATED: 'Inspection succesfully updated.',
  INSP_REOPENED: 'Inspection successfully reopened',
  DOCsREF_UPDATED: 'Document references succesfully updated.',
  SUPPORTDOCS_UPDATED: 'Supporting Documents succesfully updated.',
  responsible_person: 'Your responsible person data',
  responsible_newLine: 'has been saved successfully',
  location_deleted: 'Selected locations has been deleted successfully!',
  EXPERT_REQUEST_FOR_ONBOARD: 'Your request sent to Zelmar Solutions. You will be contacted very shortly.',
} as const;

/** What the loading overlay says. */
export const LoaderMessage = {
  SYNC_MESSAGE: 'Synchronizing data.. Please wait..',
  COPY_VSCP_LOADER: 'Copying data.. Please wait..',
  QRCODE_FETCHING_DATA: 'Fetching data form QR Code',
  WAIT_MESSAGE: 'Fetching data.. Please wait..',
} as const;
