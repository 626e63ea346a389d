import { report_case } from '../../../models/app-constants/reports';
import { Status } from '../../../models/app-constants/status';
import { UserRole } from '../../../models/app-constants/users';
import type { InspectionCreationModel } from '../../../models/inspections/inspection-creation-model';
import type { ReportRevision } from '../report-data';
import { filename } from './file-name';
import { reportNumbers } from './report-numbers';
import { orderOf, smallShip } from './test-ship';

const { manual, inventory, maintenance_manual, additional_sample_list, report_additional_sample, maintenance_vscp } =
  report_case;
const { CLIENT, EXPERT } = UserRole;
const CLOSED = { status: Status.COMPLETED };
const NONE: ReportRevision = { last: 0, major: 0, minor: 0 };

type Fields = Partial<InspectionCreationModel>;

describe('the numbers of a report', () => {
  it.each<[string, report_case, UserRole, Fields, ReportRevision, object]>([
    ['the first of an ongoing inspection', inventory, EXPERT, {}, NONE, { revisionNo: '1.0', last: 1 }],
    [
      'the next one, counted on from a text',
      inventory,
      EXPERT,
      {},
      { ...NONE, last: '2' },
      { revisionNo: '3.0', last: 3 },
    ],
    ['of a closed inspection', inventory, EXPERT, CLOSED, { ...NONE, last: 1 }, { revisionNo: '1.0', last: 1 }],
    [
      'after a validation',
      inventory,
      EXPERT,
      CLOSED,
      { last: 1, major: '2', minor: 0 },
      { ihmInventoryNo: 'N_v2', major: 2 },
    ],
    [
      'missing ones',
      manual,
      CLIENT,
      CLOSED,
      { last: null, major: undefined, minor: 'x' },
      { ihmInventoryNo: 'N', revisionNo: '0.0', minorModRevNo: '0.0' },
    ],
    ['a manual for a client', maintenance_manual, CLIENT, CLOSED, { ...NONE, minor: 3 }, { minorModRevNo: '3.0' }],
    ['a manual for an expert', maintenance_manual, EXPERT, CLOSED, { ...NONE, minor: 3 }, { minorModRevNo: undefined }],
    [
      'an old inspection without a priority',
      manual,
      CLIENT,
      { ...CLOSED, last_modification_priority: undefined },
      NONE,
      { ihmInventoryNo: '', revisionNo: '' },
    ],
    [
      'additional sampling, first',
      report_additional_sample,
      EXPERT,
      { ...CLOSED, request_count: '0#0' },
      NONE,
      { revisionNo: 'V1.0', last: 1 },
    ],
    [
      'additional sampling, later',
      report_additional_sample,
      EXPERT,
      { ...CLOSED, request_count: '2#3' },
      NONE,
      { revisionNo: 'V2.3', last: 2 },
    ],
    [
      'additional sampling, half a count',
      report_additional_sample,
      EXPERT,
      { ...CLOSED, request_count: '3#' },
      NONE,
      { revisionNo: 'V3.0', last: 3 },
    ],
    [
      'additional sampling, no count',
      report_additional_sample,
      EXPERT,
      { ...CLOSED, request_count: undefined },
      NONE,
      { revisionNo: 'V1.0' },
    ],
  ])('are right: %s', (_, kind, role, inspection, revision, expected) => {
    const source = smallShip([], { inspection_number: 'N', ...inspection });
    const { revision: next, ...numbers } = reportNumbers({ ...orderOf(kind, source, role), revision });
    expect({ minorModRevNo: undefined, ...numbers, ...next }).toMatchObject(expected);
  });
});

describe('the name of its file', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date('2024-03-07T09:15:00Z') }));
  afterEach(() => vi.useRealTimers());

  it.each<[string, report_case, Fields, Partial<ReportRevision>, string]>([
    [' MV Blue Star ', inventory, {}, {}, 'MV_Blue Star_INVENTORY_20240307T0915_v3'],
    ['MV', manual, CLOSED, { last: 2, major: 1 }, 'MV_MANUAL_V4_20240307T0915_v2_MOD_v1'],
    ['MV', manual, CLOSED, { last: undefined }, 'MV_MANUAL_V4_20240307T0915_v0_MOD'],
    ['MV', additional_sample_list, CLOSED, {}, 'MV_ADD_SAMPLE_LIST_20240307T0915_v3'],
    ['MV', maintenance_vscp, {}, { last: 2 }, 'MV_VSCP_20240307T0915_v2_MOD'],
    ['../A/B\\C', inventory, {}, {}, '__A_B_C_INVENTORY_20240307T0915_v3'],
  ])('of "%s", report %i', (ship_name, kind, inspection, revision, expected) => {
    const source = smallShip([], inspection);
    const order = orderOf(kind, { ...source, record: { ...source.record, ship_name } });
    expect(filename({ ...order, revision: { ...NONE, ...revision } })).toBe(expected);
  });
});
