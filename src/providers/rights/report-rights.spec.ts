import { Reports } from '../../models/app-constants/reports';
import { UserRole } from '../../models/app-constants/users';
import { type ReportVisit, whatMayBeReported } from './report-rights';

const { CLIENT, EXPERT, MANAGER } = UserRole;
const {
  ADDITIONAL_SAMPLING_REPORT_TYPE: ADDITIONAL,
  DTA_REPORT_TYPE: DTA,
  REPORT_INVENTORY_TYPE: INVENTORY,
  REPORT_MAINTENANCE_MANUAL_TYPE: LIVE_MANUAL,
  REPORT_RISK_ASSESMENT_TYPE: RISKS,
} = Reports;

const ongoing = { isOngoing: true, isCreatedReport: true };
const closed = { isOngoing: false, isCreatedReport: false };

describe('reports', () => {
  it.each<[string, UserRole[], string, Partial<ReportVisit>, string[]]>([
    ['an expert at work', [EXPERT], INVENTORY, ongoing, ['create', 'preview', 'seeAll']],
    ['an expert at work', [EXPERT], RISKS, ongoing, ['create', 'seeAll']],
    ['an expert after the work', [EXPERT], INVENTORY, closed, ['seeAll']],
    ['an expert after the work', [EXPERT], DTA, closed, ['create', 'seeAll']],
    ['an expert without a request', [EXPERT], ADDITIONAL, closed, ['seeAll']],
    ['an expert on request', [EXPERT], ADDITIONAL, { ...closed, isExpertDoingMaintenance: true }, ['create', 'seeAll']],
    ['an assigned client', [CLIENT], INVENTORY, { ...ongoing, isAssigned: true }, ['create', 'preview', 'seeAll']],
    ['an assigned client', [CLIENT], DTA, { ...ongoing, isAssigned: true }, ['seeAll']],
    ['another client', [CLIENT], INVENTORY, ongoing, ['seeAll']],
    ['who is both', [CLIENT, EXPERT], DTA, ongoing, ['seeAll']],
    ['a client after the work', [CLIENT], INVENTORY, closed, []],
    ['a client after the work', [CLIENT], DTA, closed, ['seeAll']],
    ['a client', [CLIENT], LIVE_MANUAL, closed, ['preview', 'isLive', 'seeAll']],
    ['a manager', [MANAGER], LIVE_MANUAL, closed, ['isLive', 'seeAll']],
  ])('let %s (%j) do with %s', (_who, roles, type, visit, expected) => {
    const complete = { ...ongoing, isExpertDoingMaintenance: false, isAssigned: false, ...visit, type };
    const rights = Object.entries(whatMayBeReported(complete, roles)).filter(([, holds]) => holds);
    expect(rights.map(([name]) => name)).toEqual(expected);
  });
});
