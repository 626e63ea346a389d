import { ReportMessage, report_case } from '../../models/app-constants/reports';

/** What users are told of a new report, before what became of it. */
export const SUCCESS_MESSAGES: Partial<Record<report_case, string>> = {
  [report_case.vscp]: ReportMessage.VSCP_MESSAGE,
  [report_case.risk_assesment]: ReportMessage.RISK_ASSESMENT_MESSAGE,
  [report_case.inventory]: ReportMessage.IHM_INVENTORY_MESSAGE,
  [report_case.manual]: ReportMessage.MANUALPART1_MESSAGE,
  [report_case.sample]: ReportMessage.SAMPLE_LIST_MESSAGE,
  [report_case.sampling_strategy]: ReportMessage.SAMPLING_STRATEGY_MESSAGE,
  [report_case.additional_sample_list]: ReportMessage.ADDITIONAL_SAMPLE_LIST_MESSAGE,
  [report_case.report_additional_sample]: ReportMessage.REPORT_ADDITIONAL_SAMPLE_LIST_MESSAGE,
};
