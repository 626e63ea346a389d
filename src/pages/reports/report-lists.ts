import { Reports } from '../../models/app-constants/reports';

export interface ListedKind {
  readonly title: string;
  /** Of the records under which reports of the kind are listed. */
  readonly type: string;
  /** What the report is for, in one line. */
  readonly use: string;
}

/** Those of the first inspection, in the order in which they are needed. */
export const INITIAL_REPORTS: readonly ListedKind[] = [
  {
    title: Reports.VSCP_DISPLAY_NAME,
    type: Reports.REPORT_VSCP_TYPE,
    use: 'Which places are checked, and how',
  },
  {
    title: Reports.RISK_ASSESSMENT_DISPLAY_NAME,
    type: Reports.REPORT_RISK_ASSESMENT_TYPE,
    use: 'How risks are assessed on board',
  },
  {
    title: Reports.INVENTORY_DISPLAY_NAME,
    type: Reports.REPORT_INVENTORY_TYPE,
    use: 'Which hazardous materials are on board, and where',
  },
  {
    title: Reports.MANUAL_DISPLAY_NAME,
    type: Reports.REPORT_MANUAL_TYPE,
    use: 'The inventory with photos, plans and documents: handed over to the client',
  },
  {
    title: Reports.SAMPLE_LIST_REPORT_NAME,
    type: Reports.REPORT_SAMPLE_TYPE,
    use: 'Every sample with its number, for the laboratory',
  },
  {
    title: Reports.SAMPLING_STRATEGY_REPORT_NAME,
    type: Reports.SAMPLING_STRATEGY_REPORT,
    use: 'How the samples were chosen, with your notes',
  },
  {
    title: Reports.DTA_REPORT_NAME,
    type: Reports.DTA_REPORT_TYPE,
    use: 'Made elsewhere, and uploaded as a PDF file',
  },
];

/** Those of the maintenance that follows it. */
export const MAINTENANCE_REPORTS: readonly ListedKind[] = [
  {
    title: Reports.VSCP_DISPLAY_NAME,
    type: Reports.REPORT_MAINTENANCE_VSCP,
    use: 'Which places are checked, and how',
  },
  {
    title: Reports.INVENTORY_DISPLAY_NAME,
    type: Reports.REPORT_MAINTENANCE_INVENTROY_TYPE,
    use: 'What is on board today: the one to show in port',
  },
  {
    title: Reports.MANUAL_DISPLAY_NAME,
    type: Reports.REPORT_MAINTENANCE_MANUAL_TYPE,
    use: 'The inventory with photos, plans and all modifications',
  },
  {
    title: Reports.ADDITIONAL_SAMPLE_LIST_REPORT_NAME,
    type: Reports.ADDITIONAL_SAMPLE_LIST_TYPE,
    use: 'The samples for which the client has asked an expert',
  },
  {
    title: Reports.ADDITIONAL_SAMPLING_REPORT_NAME,
    type: Reports.ADDITIONAL_SAMPLING_REPORT_TYPE,
    use: 'What the expert has found',
  },
];
