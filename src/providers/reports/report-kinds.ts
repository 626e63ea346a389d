import { report_case, Reports } from '../../models/app-constants/reports';

/** An uploaded file that a report can't do without. */
export type ReportNeed = 'shipPhoto' | 'plans' | 'samplePhotos' | 'planPdf';

interface ReportKind {
  /** Type of the records under which its reports are listed, of a live preview those from which it goes on. */
  readonly recordType: string;
  /** What users call it. */
  readonly title: string;
  /** Tells what has changed since the initial inspection. */
  readonly maintenance: boolean;
  /** In the order in which users are told. */
  readonly needs: readonly ReportNeed[];
  readonly name: string;
  /** The server's template. */
  readonly template: string;
  /** In the names of its files. */
  readonly fileWord: string;
}

const PLAN = {
  title: Reports.VSCP_DISPLAY_NAME,
  name: Reports.VSCP_REPORT_NAME,
  template: Reports.VSCP,
  fileWord: Reports.VSCP,
  needs: [],
} as const;

const INVENTORY = {
  title: Reports.INVENTORY_DISPLAY_NAME,
  name: Reports.INVENTORY_DISPLAY_NAME,
  template: Reports.INVENTORYV2,
  fileWord: Reports.INVENTORY,
  needs: ['shipPhoto', 'samplePhotos'],
} as const;

const MANUAL = {
  title: Reports.MANUAL_DISPLAY_NAME,
  name: Reports.MANUAL_REPORT_NAME,
  template: Reports.MANUAL,
  fileWord: Reports.MANUAL,
  needs: ['shipPhoto', 'plans', 'samplePhotos', 'planPdf'],
} as const;

/** Every kind of report that the server makes. */
export const REPORT_KINDS: Readonly<Record<report_case, ReportKind>> = {
  [report_case.vscp]: { ...PLAN, maintenance: false, recordType: Reports.REPORT_VSCP_TYPE },
  [report_case.risk_assesment]: {
    maintenance: false,
    recordType: Reports.REPORT_RISK_ASSESMENT_TYPE,
    title: Reports.RISK_ASSESSMENT_DISPLAY_NAME,
    name: Reports.RISK_ASSESSMENT_REPORT_NAME,
    template: Reports.ASSESSMENT,
    fileWord: Reports.ASSESSMENT,
    needs: [],
  },
  [report_case.inventory]: { ...INVENTORY, maintenance: false, recordType: Reports.REPORT_INVENTORY_TYPE },
  [report_case.manual]: { ...MANUAL, maintenance: false, recordType: Reports.REPORT_MANUAL_TYPE },
  [report_case.sample]: {
    maintenance: false,
    recordType: Reports.REPORT_SAMPLE_TYPE,
    title: Reports.SAMPLE_LIST_REPORT_NAME,
    name: Reports.SAMPLE_LIST_REPORT_NAME,
    template: Reports.SAMPLE_LIST,
    fileWord: Reports.SAMPLE_LIST,
    needs: [],
  },
  // The plan and the inventory follow a manual that has been made: what they need it needed.
  [report_case.maintenace_inventory]: {
    ...INVENTORY,
    maintenance: true,
    recordType: Reports.REPORT_MAINTENANCE_INVENTROY_TYPE,
    needs: [],
  },
  [report_case.maintenance_manual]: {
    ...MANUAL,
    maintenance: true,
    recordType: Reports.REPORT_MAINTENANCE_MANUAL_TYPE,
  },
  [report_case.additional_sample_list]: {
    maintenance: false,
    recordType: Reports.ADDITIONAL_SAMPLE_LIST_TYPE,
    title: Reports.ADDITIONAL_SAMPLE_LIST_REPORT_NAME,
    name: Reports.ADDITIONAL_SAMPLE_LIST_REPORT_NAME,
    template: Reports.ADDITIONAL_SAMPLE_LIST,
    fileWord: Reports.ADDITIONAL_SAMPLE_LIST,
    needs: [],
  },
  [report_case.report_additional_sample]: {
    maintenance: true,
    recordType: Reports.ADDITIONAL_SAMPLING_REPORT_TYPE,
    title: Reports.ADDITIONAL_SAMPLING_REPORT_NAME,
    name: Reports.ADDITIONAL_SAMPLING_REPORT_NAME,
    template: Reports.ADDITIONAL_SAMPLING_REPORT,
    fileWord: Reports.ADDITIONAL_SAMPLING_REPORT,
    needs: ['shipPhoto', 'samplePhotos'],
  },
  [report_case.maintenance_vscp]: { ...PLAN, maintenance: true, recordType: Reports.REPORT_MAINTENANCE_VSCP },
  [report_case.sampling_strategy]: {
    maintenance: false,
    recordType: Reports.SAMPLING_STRATEGY_REPORT,
    title: Reports.SAMPLING_STRATEGY_REPORT_NAME,
    name: Reports.SAMPLING_STRATEGY_REPORT_NAME,
    template: Reports.SAMPLING_STRATEGY_REPORT,
    fileWord: Reports.SAMPLING_STRATEGY_REPORT,
    needs: [],
  },
  [report_case.inventory_preview]: {
    ...INVENTORY,
    maintenance: true,
    recordType: Reports.REPORT_MAINTENANCE_INVENTROY_TYPE,
  },
  [report_case.maintenance_manual_preview]: {
    ...MANUAL,
    maintenance: true,
    recordType: Reports.REPORT_MAINTENANCE_MANUAL_TYPE,
    needs: ['shipPhoto', 'plans', 'samplePhotos'],
  },
};

const PLAIN_LISTS = [
  report_case.vscp,
  report_case.risk_assesment,
  report_case.sample,
  report_case.additional_sample_list,
];

/** These say nothing of the ship itself. */
export function isPlainList(kind: report_case): boolean {
  return PLAIN_LISTS.includes(kind);
}

const MANUALS = [report_case.manual, report_case.maintenance_manual, report_case.maintenance_manual_preview];

/** These tell all modifications of a material, other reports only how it stands. */
export function isManual(kind: report_case): boolean {
  return MANUALS.includes(kind);
}

const ADDITIONAL = [report_case.additional_sample_list, report_case.report_additional_sample];

/** These tell what an expert has found on the client's request, and nothing else. */
export function isAdditional(kind: report_case): boolean {
  return ADDITIONAL.includes(kind);
}

const LIVE_PREVIEWS = [report_case.inventory_preview, report_case.maintenance_manual_preview];

/** These tell what the surveyors haven't confirmed yet, too. */
export function isLivePreview(kind: report_case): boolean {
  return LIVE_PREVIEWS.includes(kind);
}

/** The kind whose reports are listed under the type, or the live preview that goes on from them. */
export function kindOf(type: string, isLive: boolean): report_case | undefined {
  const kinds: readonly report_case[] = Object.keys(REPORT_KINDS).map(Number);
  return kinds.filter((kind) => REPORT_KINDS[kind].recordType === type).at(isLive ? -1 : 0);
}
