import { LabResultsData } from '../../models/app-constants/check-results';
import { MODIFICATION_HISTORY, STATUS_HISTORY } from '../../models/app-constants/status';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { Stored } from '../../models/document';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import type { Check } from '../checks/check-versions';
import { versionsOf } from './material-versions';

const { CONTAINED, NON_CONTAINED } = LabResultsData;
const { DECLINED, PENDING_EXPERT, READY_FOR_ZL_SURVEY, REQUESTING_PENDING_EXPERT, VALIDATED } = MODIFICATION_HISTORY;
const { DENIED, MODIFIED, PART_REMOVED, REMOVED } = STATUS_HISTORY;

const VISUAL = { _id: 'first', type: 'visual_check', cdt: '2025-05-04', check_result: CONTAINED } as Check;
const SAMPLE = { _id: 'sample', type: 'sample_check', cdt: '2024-05-04' } as Check;

function record(cdt: string, modification_status: number, history_status: number): Stored<HistoryClientModel> {
  const fields = { cdt, modification_status, history_status, check_result: NON_CONTAINED };
  return { _id: cdt, ...fields, is_visual_check: true, visual_id: `check ${cdt}` } as Stored<HistoryClientModel>;
}

interface Known {
  readonly records?: readonly Stored<HistoryClientModel>[];
  readonly checks?: readonly Check[];
  readonly labResult?: Partial<LabResultModel>;
  readonly created_by_client?: boolean;
}

/** What the user reads of each version. */
function read({ records = [], checks = [VISUAL], labResult, created_by_client = false }: Known) {
  const versions = versionsOf({ created_by_client }, { checks, records }, () => labResult as LabResultModel);
  return versions?.map(({ date, change, result, awaitsExpert, status }) =>
    [date, change, awaitsExpert ? 'expert' : result, status].filter((part) => part !== undefined),
  );
}

it('tells the newest modification first, where it stands, and the first inspection last', () => {
  const records = [
    record('2024-01-10', VALIDATED, REMOVED),
    record('2024-03-02', READY_FOR_ZL_SURVEY, PART_REMOVED),
    record('2024-02-15', DECLINED, DENIED),
  ];
  expect(read({ records })).toEqual([
    ['2024-03-02', 'Part removed', NON_CONTAINED, READY_FOR_ZL_SURVEY],
    ['2024-02-15', 'Denied by surveyor'],
    ['2024-01-10', 'Removed', NON_CONTAINED],
    ['2025-05-04', 'Initial', CONTAINED],
  ]);
});

it('tells of the newest sample only that an expert has yet to take it', () => {
  const records = [record('2024-01-10', PENDING_EXPERT, MODIFIED), record('2024-02-10', REQUESTING_PENDING_EXPERT, 2)];
  expect(read({ records, checks: [], created_by_client: true })).toEqual([
    ['2024-02-10', 'Pending', 'expert', REQUESTING_PENDING_EXPERT],
    ['2024-01-10', 'Modified', 'expert'],
  ]);
});

it.each<[string, Known, unknown]>([
  ['a new material that nobody has checked', { checks: [], created_by_client: true }, []],
  ['what only a modification has checked', { checks: [{ ...VISUAL, is_from_modified: true }] }, undefined],
  ['a sample at the laboratory', { checks: [SAMPLE] }, []],
  [
    'a sample with its result',
    { checks: [SAMPLE], labResult: { cdt: '2024-06-01', check_result: CONTAINED } },
    [['2024-06-01', 'Initial', CONTAINED]],
  ],
])('lists %s', (_, known, versions) => {
  expect(read(known)).toEqual(versions);
});
