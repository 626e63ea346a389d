/** The working screen of an inspection: filters, counters and action menus. */
export const INSPECTION_CONTENT = {
  TXT_NOT_INSP: 'Not inspected',
  TXT_INSP: 'Inspected',
  TXT_SHOW_ALL: 'Show all',
  TXT_ADD_NEW_LOC: 'Add new location',
  TXT_EDIT_INSP: 'Edit Inspection',
  TXT_DELETE_LOC: 'Delete Locations',
  TXT_CLOSE_INSP: 'Close Inspection',
  TXT_REOPEN_INSP: 'Reopen Inspection',
  TXT_VIEW_INSP: 'View Inspection',
  CREATE_VSCP: 'Create VSCP',
  FROM_EXISTING_SHIP: 'From existing ship',
  FROM_TEMPLATE: 'From template',
} as const;

/** The fields of an on-board check. */
export const ONBOARDCHECK_TXT = {
  TXT_CHECK_RESULT: 'Check Result',
  TXT_LAB: 'Laboratory',
  TXT_QUNTITY_COMPONENT: 'Quantity of the component / material / parts of use containing HM',
  TXT_QUNTITY_COMPONENT1: 'Quantity of the HM remaining on-board',
  TXT_FIBRE_TYP: 'Fibre type',
  TXT_CLR_PAINT: 'Color of paint',
  TXT_DOC_REF: 'Doc reference',
  TXT_REMARK: 'Remarks',
  TXT_RECOM_ACT: 'Recommended action',
  TXT_RISK_ASS: 'Risk assessement',
  TXT_RISK_CLASS: 'Risk classification',
  TXT_RISK_LEV_ASS: 'Risk level assessment',
  TXT_SCANQRCODE: 'Scan QR Code',
} as const;

/** The fields of a lab result. */
export const LAB_RESULT_FILL_MSG = {
  QUANTITY_IHM_LAB: 'Quantity of the HM (calculated) or lab tests (sample%)',
  CONCLUSION: 'Conclusion',
  RISK_ASSESMENT: 'Risk assessement',
  SUPPORT_DOC_REF: 'Supporting document - Lab analysis report reference',
} as const;
