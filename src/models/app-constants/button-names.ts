/** Labels of buttons and placeholders of file fields; screens compare some of them. */
export const BUTTON_NAMES = {
  SAVE: 'Save',
  DELETE: 'Delete',
  PLZ_WAIT: 'Please Wait...',
  MSG_FETCHING: 'Fetching ship data...',
  TXT_VSCP: 'VSCP',
  TXT_LODING: 'Loading..',
  TXT_NEXT: 'Next',
  TXT_UPDATE: 'Update',
  TXT_CREATE: 'Create',
  TXT_OK: 'Ok',
  UPLOAD_PDF: 'Upload PDF',
  UPLOAD_SCREENSHT_MOB: 'Upload the screenshot of added PDF',
  UPLOAD_IMAGE: 'Upload Image',
  TXT_STRATEGY_REPORT: 'Notes to display in Sampling Strategy report',
} as const;
