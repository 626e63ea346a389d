import { Reports } from '../../models/app-constants/reports';
import { type Roles, isExpert, isShipOwner } from './rights';

const TYPES_WITH_PREVIEW: readonly string[] = [
  Reports.REPORT_VSCP_TYPE,
  Reports.REPORT_INVENTORY_TYPE,
  Reports.REPORT_MANUAL_TYPE,
  Reports.REPORT_SAMPLE_TYPE,
  Reports.SAMPLING_STRATEGY_REPORT,
];

/** Of these a ship owner sees the inventory as it is now, with what no surveyor has confirmed yet. */
const LIVE_TYPES: readonly string[] = [
  Reports.REPORT_MAINTENANCE_INVENTROY_TYPE,
  Reports.REPORT_MAINTENANCE_MANUAL_TYPE,
];

/** What an expert makes of the samples that a client has asked for. */
export const ADDITIONAL_TYPES: readonly string[] = [
  Reports.ADDITIONAL_SAMPLE_LIST_TYPE,
  Reports.ADDITIONAL_SAMPLING_REPORT_TYPE,
];

/** Of these, once the inspection is closed, ship owners see the one that was handed over. */
const HANDED_OVER_TYPES: readonly string[] = [...TYPES_WITH_PREVIEW, Reports.REPORT_RISK_ASSESMENT_TYPE];

/** How somebody has come to an inspection's reports of one type. */
export interface ReportVisit {
  readonly type: string;
  readonly isOngoing: boolean;
  /** Whether the way there allows new reports at all. */
  readonly isCreatedReport: boolean;
  /** Whether an expert takes the samples that a client has asked for. */
  readonly isExpertDoingMaintenance: boolean;
  /** Whether the client has the user work on the inspection. */
  readonly isAssigned: boolean;
}

/** What users of these roles may do with an inspection's reports of one type. */
export function whatMayBeReported(visit: ReportVisit, roles: Roles) {
  const create = mayCreate(visit, roles);
  const isLive = LIVE_TYPES.includes(visit.type);
  return {
    create,
    preview: isLive ? isShipOwner(roles) : create && visit.isOngoing && TYPES_WITH_PREVIEW.includes(visit.type),
    isLive,
    seeAll: visit.isOngoing || !isShipOwner(roles) || !HANDED_OVER_TYPES.includes(visit.type),
  };
}

function mayCreate({ type, isOngoing, isCreatedReport, ...visit }: ReportVisit, roles: Roles): boolean {
  const isUploaded = type === Reports.DTA_REPORT_TYPE;
  if (isShipOwner(roles) && isCreatedReport) return !isUploaded && visit.isAssigned;
  if (isCreatedReport || !isExpert(roles)) return isCreatedReport;
  return isUploaded || (visit.isExpertDoingMaintenance && !isOngoing && ADDITIONAL_TYPES.includes(type));
}

/** Only what was uploaded can be taken back: the others are what somebody was handed. */
export function mayDeleteReport(type: string, roles: Roles): boolean {
  return isExpert(roles) && type === Reports.DTA_REPORT_TYPE;
}
