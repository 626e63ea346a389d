import { Reports, report_case } from '../../models/app-constants/reports';
import { REPORT_KINDS } from '../../providers/reports/report-kinds';
import { ADDITIONAL_TYPES } from '../../providers/rights/report-rights';

export interface ListedKind {
  readonly title: string;
  /** Of the records under which reports of the kind are listed. */
  readonly type: string;
  /** What the report is for, in one line. */
  readonly use: string;
}

/** Those of the first inspection, in the order in which they are needed. */
export const INITIAL_REPORTS: readonly ListedKind[] = [
  listed(report_case.vscp, 'Which places are checked, and how'),
  listed(report_case.risk_assesment, 'How risks are assessed on board'),
  listed(report_case.inventory, 'Which hazardous materials are on board, and where'),
  listed(report_case.manual, 'The inventory with photos, plans and documents: handed over to the client'),
  listed(report_case.sample, 'Every sample with its number, for the laboratory'),
  listed(report_case.sampling_strategy, 'How the samples were chosen, with your notes'),
  {
    title: Reports.DTA_REPORT_NAME,
    type: Reports.DTA_REPORT_TYPE,
    use: 'Made elsewhere, and uploaded as a PDF file',
  },
];

/** Those of the maintenance that follows it. */
export const MAINTENANCE_REPORTS: readonly ListedKind[] = [
  listed(report_case.maintenance_vscp, 'Which places are checked, and how'),
  listed(report_case.maintenace_inventory, 'What is on board today: the one to show in port'),
  listed(report_case.maintenance_manual, 'The inventory with photos, plans and all modifications'),
  listed(report_case.additional_sample_list, 'The samples for which the client has asked an expert'),
  listed(report_case.report_additional_sample, 'What the expert has found'),
];

/** Where a report comes from that isn't there yet, for those who can't make it. */
export function originOf(type: string): string {
  if (INITIAL_REPORTS.some((report) => report.type === type)) return 'The IHM Expert makes it during the inspection.';
  if (ADDITIONAL_TYPES.includes(type)) return 'The IHM Expert makes it after a request for sampling.';
  return 'It comes with the maintenance reports, once modifications are validated. Until then, see “Initial”.';
}

function listed(kind: report_case, use: string): ListedKind {
  const { title, recordType: type } = REPORT_KINDS[kind];
  return { title, type, use };
}
