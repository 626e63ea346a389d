import type { ValueOf } from './value-of';

/** What a document is: its `type` field. */
export const DocumentType = {
  IMAGE: 'image',
  PDF: 'pdf',
  USER: 'user',
  SHIP: 'ship',
  INSPECTION: 'inspection',
  I_GENERAL_DETAILS: 'i_general_details',
  I_REPORT_BY: 'i_report_by',
  I_RESPONSIBLE_PERSON: 'i_responsible_person',
  I_CLIENT: 'i_client',
  I_IHM_HAZMAT_EXPERT_COMPANY: 'i_ihm_hazmat_expert_company',
  I_LABORATORY: 'i_laboratory',
  I_ORG_DOCS_REF: 'i_org_docs_ref',
  I_OTHER_DOCS_REF: 'i_other_docs_ref',
  I_SUPPORTING_DOCS: 'i_supporting_docs',
  LOCATION: 'location',
  EXPECTED_HAZARD: 'expected_hazard',
  VISUAL_CHECK: 'visual_check',
  SAMPLE_CHECK: 'sample_check',
  LAB_RESULT: 'lab_result',
  SHIPASSIGNMENT: 'ship_assignment',
  IHM_SUPPLEMENTARY: 'ihm_supplementary',
  REPORT_VSCP: 'report_vscp',
  REPORT_RISK_ASSESSMENT: 'report_risk_assessment',
  REPORT_IHM_INVENTORY: 'report_ihm_inventory',
  REPORT_IHM_MANUAL_PART_1: 'report_ihm_manual_part_1',
  REPORT_SAMPLE_LIST: 'report_sample_list',
  LOV: 'lov',
  USER_PROFILE: 'user_profile',
  HISTORY_CLIENT: 'history',
  IHM_INVENTORY: 'ihm_inventory',
  IHM_LIBRARY: 'ihm_library',
  i_Manager: 'procurement_manager',
  EMAIL_TO_MANAGER: 'email_to_manager',
  LAST_ACCESSED_SHIP: 'last_accessed_ship',
} as const;

export type DocumentType = ValueOf<typeof DocumentType>;

/** Prefixes of the channel in which a document travels; the ship's key, the user name or an id follows. */
export const channel_type = {
  SHIP_CHANNEL: 'SHIP_',
  INSPECTION_CHANNEL: 'INSPECTION_',
  USERPROFILE_CHANNEL: 'USERPROFILE_',
  USER_CHANNEL: 'USER_',
} as const;

export type channel_type = ValueOf<typeof channel_type>;

/** Register number of a ship that isn't classed here: its IMO number stands in for the register number. */
export const NON_ZL_SHIP = 'NON ZL CLASSED SHIP';
