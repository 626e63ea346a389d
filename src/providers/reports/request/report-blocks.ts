import { report_case } from '../../../models/app-constants/reports';
import { Status } from '../../../models/app-constants/status';
import { UserRole } from '../../../models/app-constants/users';
import type { ReportOrder } from '../report-data';
import { REPORT_KINDS } from '../report-kinds';
import type { BuildNotes } from './build-notes';
import { additionalSamplingPlan, getVSCPData } from './check-plan';
import {
  drawings,
  generalArrangement,
  reportDocuments,
  supportingDocumentKeys,
  supportingDocumentNames,
} from './document-blocks';
import { clientRequest, hazmatRequest, shipRequest, signatoriesRequest } from './header-blocks';
import { inventoryTables } from './inventory-tables';
import { hazmatPerLocation, hazmatPerLocationAdditionalSampling, samplesPerLocation } from './material-counts';
import type { ReportNumbers } from './report-numbers';
import { sampleList } from './sample-list';
import { samplingTables, withoutHistory } from './sampling-tables';
import { codeOf } from './values';

type Content = (order: ReportOrder, numbers: ReportNumbers, notes: BuildNotes) => object[];

const inventory: Content = ({ kind, source }, numbers, notes) => [
  shipRequest(source, numbers),
  inventoryReportdata({ kind, source }),
  { sampling: withoutHistory(samplingTables(source.locations, { isContained: true, kind }, notes)) },
  { hazmat_per_location: hazmatPerLocation(source.locations, kind) },
  itemStatus(notes),
];

const manual: Content = ({ kind, source, roles }, numbers, notes) => {
  const { locations } = source;
  const shown = REPORT_KINDS[kind].maintenance ? (tables: object[]) => tables : withoutHistory;
  return [
    shipRequest(source, numbers),
    clientRequest(source),
    hazmatRequest(source),
    reportDocuments(source, kind),
    signatoriesRequest(source),
    inventoryReportdata({ kind, source }),
    { vscpReportdata: getVSCPData(locations, kind, roles.includes(UserRole.CLIENT)) },
    // A preview, too, chooses what is there by the rules of the manual itself.
    { sampling: shown(samplingTables(locations, { isContained: true, kind: report_case.maintenance_manual }, notes)) },
    drawings(source),
    { sampling_not_contained: shown(samplingTables(locations, { isContained: false, kind }, notes)) },
    { hazmat_per_location: hazmatPerLocation(locations, kind) },
    supportingDocumentNames(source),
    supportingDocumentKeys(source),
    generalArrangement(source),
    itemStatus(notes),
  ];
};

const additionalSampling: Content = ({ kind, source }, numbers, notes) => {
  const { locations } = source;
  return [
    shipRequest(source, numbers),
    signatoriesRequest(source),
    { vscpReportdata: additionalSamplingPlan(locations) },
    { sampling: withoutHistory(samplingTables(locations, { isContained: true, kind }, notes)) },
    { hazmat_per_location: hazmatPerLocationAdditionalSampling(locations) },
    { sampling_not_contained: withoutHistory(samplingTables(locations, { isContained: false, kind }, notes)) },
    itemStatus(notes),
  ];
};

const samplingStrategy: Content = ({ kind, source, roles }, numbers, notes) => [
  shipRequest(source, numbers),
  clientRequest(source),
  reportDocuments(source, kind),
  hazmatRequest(source),
  { hazmat_per_location: samplesPerLocation(source.locations) },
  { vscpReportdata: getVSCPData(source.locations, kind, roles.includes(UserRole.CLIENT)) },
  itemStatus(notes),
];

/** What each kind tells; the order of the blocks is part of the format. */
export const REPORT_CONTENTS: Readonly<Record<report_case, Content>> = {
  [report_case.vscp]: ({ kind, source }) => getVSCPData(source.locations, kind, false),
  [report_case.risk_assesment]: () => [],
  [report_case.inventory]: inventory,
  [report_case.manual]: manual,
  [report_case.sample]: ({ source }) => sampleList(source.locations, false),
  [report_case.maintenace_inventory]: inventory,
  [report_case.maintenance_manual]: manual,
  [report_case.additional_sample_list]: ({ source }) => sampleList(source.locations, true),
  [report_case.report_additional_sample]: additionalSampling,
  // The plan of the manual that comes before it.
  [report_case.maintenance_vscp]: ({ source, roles }) =>
    getVSCPData(source.locations, report_case.maintenance_manual, roles.includes(UserRole.CLIENT)),
  [report_case.sampling_strategy]: samplingStrategy,
  [report_case.inventory_preview]: inventory,
  [report_case.maintenance_manual_preview]: manual,
};

function inventoryReportdata({ kind, source }: Pick<ReportOrder, 'kind' | 'source'>): object {
  const isOngoing = codeOf(source.inspection.status) === Status.PENDING;
  return { inventoryReportdata: inventoryTables(source.locations, kind, isOngoing) };
}

function itemStatus({ isPending }: BuildNotes): object {
  return { contains_pending_hazmats: isPending };
}
