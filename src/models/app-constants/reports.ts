import type { ValueOf } from './value-of';

/** The kinds of report by number. */
export enum report_case {
  vscp = 1,
  risk_assesment = 2,
  inventory = 3,
  manual = 4,
  sample = 5,
  maintenace_inventory = 6,
  maintenance_manual = 7,
  additional_sample_list = 8,
  report_additional_sample = 9,
  maintenance_vscp = 10,
  sampling_strategy = 11,
  inventory_preview = 12,
  maintenance_manual_preview = 13,
}

/** Numbers, record types and names of the reports. */
export const Reports = {
  // Record types under which generated reports are stored.
  REPORT_VSCP_TYPE: 'report_vscp',
  REPORT_RISK_ASSESMENT_TYPE: 'report_risk_assessment',
  REPORT_INVENTORY_TYPE: 'report_ihm_inventory',
  REPORT_MANUAL_TYPE: 'report_ihm_manual_part_1',
  REPORT_SAMPLE_TYPE: 'report_sample_list',
  REPORT_MAINTENANCE_INVENTROY_TYPE: 'report_ihm_maintenance_ihm_inventory',
  REPORT_MAINTENANCE_MANUAL_TYPE: 'report_ihm_maintenance_manual_part_1',
  ADDITIONAL_SAMPLE_LIST_TYPE: 'report_additional_sample_list',
  ADDITIONAL_SAMPLING_REPORT_TYPE: 'report_additional_sample_report',
  REPORT_MAINTENANCE_VSCP: 'report_maintenance_vscp',
  SAMPLING_STRATEGY_REPORT: 'strategy_report',

  // Names that a report carries.
  VSCP_REPORT_NAME: 'Visual Sampling Check Plan (VSCP)',
  RISK_ASSESSMENT_REPORT_NAME: 'Risk Assessment',
  INVENTORY_DISPLAY_NAME: 'IHM Inventory',
  MANUAL_REPORT_NAME: 'PartI',
  SAMPLE_LIST_REPORT_NAME: 'Sample List',
  ADDITIONAL_SAMPLE_LIST_REPORT_NAME: 'Additional Sample List',
  ADDITIONAL_SAMPLING_REPORT_NAME: 'Report of Additional Sampling',
  SAMPLING_STRATEGY_REPORT_NAME: 'Sampling Strategy Report',

  // The server's templates; the words also make up file names.
  VSCP: 'vscp',
  ASSESSMENT: 'risk_assessment',
  INVENTORYV2: 'inventory_v4',
  MANUAL: 'manual_v4',
  SAMPLE_LIST: 'sample_list',
  ADDITIONAL_SAMPLE_LIST: 'add_sample_list',
  ADDITIONAL_SAMPLING_REPORT: 'add_sampling_v2',
  INVENTORY: 'inventory',

  // Screens and uploaded reports.
  DTA_REPORT_TYPE: 'report_dta_report',
  DTA_REPORT_NAME: 'DTA Report',
  PROJECT_NAME: 'Inventory of Hazardous Materials',
  INITIAL_TITLE: 'Initial',
  MAINTENANCE_TITLE: 'Maintenance',
  VSCP_DISPLAY_NAME: 'VSCP',
  MAINTENANCE_DISPLAY_NAME: 'Maintenance Reports',
  RISK_ASSESSMENT_DISPLAY_NAME: 'Risk Assessment',
  MANUAL_DISPLAY_NAME: 'IHM Manual Part 1',
} as const;

/** The main sections of the inventory. */
export const REPORT_KEY = {
  REPORT_KEY1: 'Paints and Coating systems',
  REPORT_KEY2: 'Equipment and Machinery',
  REPORT_KEY3: 'Structure and Hull',
} as const;

export type REPORT_KEY = ValueOf<typeof REPORT_KEY>;

/** A report's menu. */
export const REPORT = {
  TXT_SEL_LST: 'Select From List',
  TXT_OPEN_PDF: 'Open PDF In New Window',
  TXT_DOWN_PDF: 'Download PDF',
  TXT_EMAIL: 'Email',
  DELETE: 'Delete',
} as const;

/** The two lines of the banner that confirms what happened to a report. */
export const ReportMessage = {
  VSCP_MESSAGE: 'Your VSCP has been',
  SAMPLE_LIST_MESSAGE: 'Your Sample has been',
  SAMPLING_STRATEGY_MESSAGE: 'Your Sampling Strategy Report has been',
  ADDITIONAL_SAMPLE_LIST_MESSAGE: 'Your Additional Sample List has been',
  REPORT_ADDITIONAL_SAMPLE_LIST_MESSAGE: 'Your Report of Additional Sampling has been',
  RISK_ASSESMENT_MESSAGE: 'Your Risk assesment has been',
  IHM_INVENTORY_MESSAGE: 'Your IHM inventory has been',
  MANUALPART1_MESSAGE: 'Your IHM Manual Part 1 has been',
  SUCCESS_MESSAGE: 'successfully created',
  SUCCESS_UPLOAD_MESSAGE: 'successfully uploaded',
  DELETE_MESSAGE: 'successfully deleted',
  MAINTENANCE_MESSAGE: 'Your Maintenance Reports has been',
} as const;
