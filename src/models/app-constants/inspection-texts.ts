/** A ship's inspections. */
export const InspectionPage = {
  ON_GOING_INSP: 'My Inspection',
  NO_INSP_AVAILABE: 'No Inspections available right now. Click on + button to create new Inspection',
  NO_INSP_AVAILABE1: 'No Inspections available right now.',
} as const;

/** The inspection wizard. */
export const INSPECTION_CREATION = {
  TXT_NEW_INSP_CREAT: 'New Inspection Creation',
} as const;

/** The closed inspections. */
export const INSPECTION_HISTORY = {
  TXT_MY_COMP_INSP: 'My closed inspections',
} as const;

/** The working screen of an inspection: filters, counters and action menus. */
export const INSPECTION_CONTENT = {
  TXT_GENERATE_RISK_ASS: 'Generate Risk Assesment',
  TXT_ALL_EXP_HAZARDOUS: 'All Expected Hazard Materials',
  TXT_ALL_LABS: 'All Labs',
  TXT_FILTERBY: 'Filter By',
  TXT_NOT_INSP: 'Not inspected',
  TXT_INSP: 'Inspected',
  TXT_INSP_OR_NOT: 'Inspected / Not inspected',
  TXT_ALL_DECK: 'All Decks',
  TXT_SET_PENDING_RES: 'Set all pending result as Not contained',
  TXT_GEN_ADD_SMPLING: 'Generate additional reports',
  TXT_GEN_ADD_SMPL_LIST: 'Generate additional sample list',
  TXT_GEN_VSCP: 'Generate VSCP',
  TXT_LAB_RSLT_RC: 'Lab results received',
  TXT_PENDING: 'Pending',
  TXT_PEND_LAB_RES: 'Pending lab results',
  TXT_SHOW_ALL: 'Show all',
  TXT_ADD_NEW_LOC: 'Add new location',
  TXT_VIEW_LOC: 'View location',
  TXT_EDIT_INSP: 'Edit Inspection',
  TXT_DELETE_LOC: 'Delete Locations',
  TXT_CLOSE_INSP: 'Close Inspection',
  TXT_REOPEN_INSP: 'Reopen Inspection',
  TXT_VIEW_INSP: 'View Inspection',
  CREATE_VSCP: 'Create VSCP',
  FROM_EXISTING_SHIP: 'From existing ship',
  FROM_TEMPLATE: 'From template',
  TXT_UPDATE_SUPPORTING_DOCS: 'Add supporting documents',
} as const;

/** The fields of an on-board check. */
export const ONBOARDCHECK_TXT = {
  TXT_VISUAL_CHECK: 'Visual Check',
  TXT_SAMPLE_CHECK: 'Sample Check',
  TXT_ADD_PHOTO: 'Add Photo',
  TXT_ADD_PHOTO_VISUAL: 'Photo of document or Photo',
  TXT_ADD_PHOTO_VISUAL2: 'Additional Photo of document',
  TXT_CHECK_RESULT: 'Check Result',
  TXT_ESTIMATED_QUNT: 'Estimated quantity of the component / material / parts of use containing HM',
  TXT_ESTIMATED_QUNT1: 'Estimated quantity of HM remaining on-board',
  TXT_LAB: 'Laboratory',
  TXT_QUNTITY_COMPONENT: 'Quantity of the component / material / parts of use containing HM',
  TXT_QUNTITY_COMPONENT1: 'Quantity of the HM remaining on-board',
  TXT_FIBRE_TYP: 'Fibre type',
  TXT_CLR_PAINT: 'Color of paint',
  TXT_DOC_REF: 'Doc reference',
  TXT_REMARK: 'Remarks',
  TXT_RECOM_ACT: 'Recommended action',
  TXT_RISK_ASS: 'Risk assessement',
  TXT_PRO_TP: 'Product type',
  TXT_CONDITION: 'Condition',
  TXT_SURFACE_TREAT: 'Surface treatment',
  TXT_RISK_CLASS: 'Risk classification',
  TXT_ACCESS: 'Accessibility',
  TXT_RISK_LEV_ASS: 'Risk level assessment',
  TXT_CLUP_PHOTO: 'Close-up photo',
  TXT_ZOOMOT_PHOTO: 'Zoom-out photo',
  TXT_DOCPL: 'Document or name plate',
  TXT_PHOTO: 'Photo',
  TXT_SCANQRCODE: 'Scan QR Code',
} as const;

/** The fields of a lab result. */
export const LAB_RESULT_FILL_MSG = {
  QUANTITY_IHM_LAB: 'Quantity of the HM (calculated) or lab tests (sample%)',
  CHECK_RESULT: ' Check Result',
  CONCLUSION: 'Conclusion',
  FIBRETP: 'Fibre type',
  COLORPAINT: 'Color of paint',
  REMARK: 'Remarks',
  RECOMMDEDACT: 'Recommended action',
  RISK_ASSESMENT: 'Risk assessement',
  PROD_TYPETXT: 'Product type',
  CONDITION: 'Condition',
  SURFACE_TREAT: 'Surface treatment',
  RISK_CLARIFICATION: 'Risk classification',
  ACCESBILITY: 'Accessibility',
  RISK_LEVEL_ASSESMENT: 'Risk level assessment',
  SUPPORT_DOC_REF: 'Supporting document - Lab analysis report reference',
} as const;
