import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { MODIFICATION_HISTORY, STATUS_HISTORY, PRIORITY_STATUS } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import { LabResultModel } from '../../models/checks/lab-result-model';
import { highestNumber } from '../checks/sample-number';
import { MyRights } from '../rights/my-rights';
import { isRefused } from '../store/refusals';
import { InspectionClosingProvider } from './inspection-closing';
import { InspectionCounts } from './inspection-counts';
import { InspectionLocationsProvider } from './inspection-locations';
import { isDecided } from './lab-result-summary';
import { LabResultsProvider } from './lab-results';
import { LocationDeletionProvider, VALIDATED_MEANWHILE } from './location-deletion';
import { storeInspection } from './test-inspection';

const { ALERT_TXT, ErrorMessage } = AppConstants;
const { DEFAULT, PENDING_EXPERT, READY_TO_SEND_BACK_TO_CLIENT, REQUESTING_PENDING_EXPERT, VALIDATED } =
  MODIFICATION_HISTORY;

const inspection = (status: number, fields: object = {}) => ({
  _id: 'i',
  type: 'inspection',
  ship_id: 's',
  client: 'c',
  status,
  ...fields,
});

const location = (_id: string, ...expected_hazard_materials: string[]) => ({
  _id,
  type: 'location',
  inspection_id: 'i',
  status: 0,
  expected_hazard_materials,
});

/** A sampled material at location "l", whose lab result is pending, and the record of its modification. */
const sampled = (_id: string, modification: MODIFICATION_HISTORY, status = 1) => [
  {
    _id,
    type: 'expected_hazard',
    inspection_id: 'i',
    location_id: 'l',
    status,
    last_modification_status: modification,
    check_procedures: 'Sampling',
  },
  { _id: `${_id}-sample`, type: 'sample_check', hazard_id: _id, display_uid: `7/PCB/${_id}`, is_from_modified: true },
  { _id: `${_id}-result`, type: 'lab_result', sample_check_id: `${_id}-sample`, status: 0 },
  {
    _id: `${_id}-record`,
    type: 'history',
    hazard_id: _id,
    location_id: 'l',
    sample_id: `${_id}-sample`,
    modification_status: modification,
  },
];

const listed = () => TestBed.inject(InspectionLocationsProvider).readContent('i', { isMaintenance: true });

describe('Pending lab results', () => {
  it.each([
    [undefined, false],
    [0, false],
    ['0', false],
    [2, true],
    ['1', true],
  ])('with the result %o: decided %s', (check_result, expected) => {
    expect(isDecided(Object.assign(new LabResultModel(), { check_result }))).toBe(expected);
  });

  const MATERIALS = {
    plain: DEFAULT,
    unchecked: DEFAULT,
    asked: REQUESTING_PENDING_EXPERT,
    returned: READY_TO_SEND_BACK_TO_CLIENT,
    validated: VALIDATED,
  };
  const documents = [
    location('l', ...Object.keys(MATERIALS)),
    ...Object.entries(MATERIALS).flatMap(([id, status]) => sampled(id, status, id === 'unchecked' ? 0 : 1)),
  ];

  it.each([
    [UserRole.CLIENT, 'expert asked', ['plain']],
    [UserRole.EXPERT, 'expert asked', ['plain', 'asked']],
    [UserRole.MANAGER, 'expert asked', []],
  ] as const)('become "not contained" as far as role %i may say so', async (role, answer, expected) => {
    const { read } = await storeInspection([inspection(0), ...documents], role);
    const { labResults } = await listed();
    expect(await TestBed.inject(LabResultsProvider).setPendingToNotContained(labResults, 'i')).toBe(answer);
    const stored = Object.keys(MATERIALS).map(async (id) => [id, await read(`${id}-result`, 'status', 'check_result')]);
    const settled = (await Promise.all(stored)).filter(([, values]) => String(values) === '1,2').map(([id]) => id);
    expect(settled).toEqual(expected);
    expect(await read('plain-record', 'modification_status')).toEqual([DEFAULT]);
  });

  it('move the modification on that had the sample taken, once the inspection is closed', async () => {
    const { read } = await storeInspection([inspection(2), location('l', 'm'), ...sampled('m', PENDING_EXPERT)], 2);
    const { labResults } = await listed();
    await TestBed.inject(LabResultsProvider).setPendingToNotContained(labResults, 'i');
    expect(await read('m-record', 'modification_status', 'history_status', 'priority', 'check_result')).toEqual([
      READY_TO_SEND_BACK_TO_CLIENT,
      STATUS_HISTORY.CREATED,
      PRIORITY_STATUS.MINOR,
      2,
    ]);
    expect(await read('m', 'last_modification_status', 'last_history_status')).toEqual([11, 1]);
  });

  it('go back to the client together with the request, as far as they are ready', async () => {
    const documents = [
      ...sampled('ready', READY_TO_SEND_BACK_TO_CLIENT),
      ...sampled('unchecked', READY_TO_SEND_BACK_TO_CLIENT, 0),
      ...sampled('unrecorded', READY_TO_SEND_BACK_TO_CLIENT).filter(({ type }) => type !== 'history'),
    ];
    const ids = ['ready', 'unchecked', 'unrecorded'];
    const request = { request_count: '2#1', request_report_generated: true };
    const report = {
      _id: 'r',
      type: 'version_report_additional_sample_report',
      inspection_id: 'i',
      last_revision_Number: 2,
    };
    const { read } = await storeInspection(
      [inspection(1, request), location('l', ...ids), ...documents, report],
      UserRole.EXPERT,
    );
    const labResults = TestBed.inject(LabResultsProvider);
    expect(labResults.isReadytoSendBacktoClient('i')).toBe(true);
    await labResults.sendBackToClient((await listed()).labResults, 'i');
    expect(await Promise.all(ids.map((id) => read(id, 'last_modification_status')))).toEqual([[3], [11], [3]]);
    expect(await read('ready-record', 'modification_status')).toEqual([3]);
    expect(await read('i', 'request_report_generated', 'request_completed_byexpert')).toEqual([false, true]);
    expect(labResults.isReadytoSendBacktoClient('i')).toBe(false);
  });
});

describe('Deleting', () => {
  const documents = [
    inspection(0),
    location('l', 'done', 'open', 'missing'),
    ...sampled('done', DEFAULT),
    ...sampled('open', DEFAULT, 0),
  ];

  it('a material completes its location when the others are done, and takes the location along when it was the last', async () => {
    const { read } = await storeInspection(documents);
    const deletion = TestBed.inject(LocationDeletionProvider);
    await deletion.deleteMaterial('open', 'l');
    expect(await read('l', 'expected_hazard_materials', 'status')).toEqual([['done', 'missing'], 1]);
    expect(await read('open')).toBe('fail');
    await deletion.deleteMaterial('done', 'l');
    expect([await read('l'), await read('done'), await read('done-record')]).toEqual(['fail', 'fail', 'fail']);
    expect(await read('done-result')).not.toBe('fail');
    expect(isRefused(await deletion.deleteMaterial('done', 'l'))).toBe(true);
  });

  it('stops at what a surveyor has validated, also while the page was open and whatever its owner has changed since', async () => {
    const later = { _id: 'later', type: 'history', hazard_id: 'm', modification_status: REQUESTING_PENDING_EXPERT };
    const validated = sampled('m', VALIDATED).map((document) => ({
      ...document,
      last_modification_status: REQUESTING_PENDING_EXPERT,
    }));
    const { read } = await storeInspection([inspection(2), location('l', 'm'), ...validated, later]);
    expect(await TestBed.inject(LocationDeletionProvider).deleteLocations(['l'])).toBe(VALIDATED_MEANWHILE);
    expect(await read('m')).not.toBe('fail');
  });
});

describe('An inspection', () => {
  const CLOSED_MEANWHILE = 'Somebody else has closed this inspection meanwhile.';
  const client = { _id: 'c', type: 'i_client', responsible_person: { email: 'olof@norrland.example' } };
  const material = { _id: 'm', type: 'expected_hazard', inspection_id: 'i', check_procedures: 'Visual', status: 1 };
  const inventory = { _id: 'r1', type: 'report_ihm_inventory', inspection_id: 'i' };
  const manual = { _id: 'r2', type: 'report_ihm_manual_part_1', inspection_id: 'i' };
  const complete = [inspection(0), location('l', 'm'), material, client, inventory, manual];

  it.each([
    ['complete', complete, undefined],
    ['without locations', [inspection(0), client, inventory, manual], ALERT_TXT.MSG_CONFIRM_REPORT],
    [
      'with a pending material',
      [...complete, location('k', 'n'), { ...material, _id: 'n', status: 0 }],
      ALERT_TXT.MSG_CONFIRM_REPORT,
    ],
    [
      'with a pending lab result',
      [...complete, location('k', 'n'), ...sampled('n', DEFAULT)],
      ALERT_TXT.MSG_CONFIRM_REPORT,
    ],
    ['without a responsible person', complete.filter((document) => document !== client), ALERT_TXT.RESP_NOT_ASSGND],
    ['without an inventory', complete.filter((document) => document !== inventory), ALERT_TXT.GENRATE_INVENOTRY_REPORT],
    ['without a manual', complete.filter((document) => document !== manual), ALERT_TXT.GENRATE_MANUAL_REPORT],
    ['closed by somebody else', [inspection(1), ...complete.slice(1)], CLOSED_MEANWHILE],
  ])('is closed only when nothing is missing: %s', async (_name, documents, reason) => {
    const { read } = await storeInspection(documents);
    const { locations, labResults } = await listed();
    expect(await TestBed.inject(InspectionClosingProvider).closeInspection('i', locations, labResults)).toBe(reason);
    expect(await read('i', 'status')).toEqual([reason && reason !== CLOSED_MEANWHILE ? 0 : 1]);
  });

  it.each([
    ['closed', [inspection(1)], undefined, 0],
    ['in maintenance', [inspection(2)], ErrorMessage.INSPECTION_REOPEN_MAIN_STARTED_ERROR, 2],
    [
      'with a location that its client has added',
      [inspection(1), { ...material, created_by_client: true }],
      ErrorMessage.INSPECTION_REOPEN_MAIN_STARTED_ERROR,
      1,
    ],
    ['followed by another', [inspection(1), { ...inspection(0), _id: 'j' }], ErrorMessage.INSPECTION_REOPEN_ERROR, 1],
    ['ongoing itself', [inspection(0)], ErrorMessage.INSPECTION_REOPEN_ERROR, 0],
  ])('is reopened only when nothing has followed: %s', async (_name, documents, reason, status) => {
    const { read } = await storeInspection(documents);
    expect(await TestBed.inject(InspectionClosingProvider).reopenInspection('i')).toBe(reason);
    expect(await read('i', 'status')).toEqual([status]);
  });

  it.each([
    ['staff', UserRole.MANAGER, [], true],
    ['a ship owner who was assigned to it', UserRole.CLIENT, ['Emil'], true],
    ['another ship owner', UserRole.CLIENT, ['olof'], false],
  ])('is offered for reopening to %s', async (_who, role, assigned_to, expected) => {
    const assigned = { ...client, assigned_to };
    await storeInspection([inspection(1), assigned], role);
    expect(TestBed.inject(MyRights).mayReopen('i')).toBe(expected);
  });

  it('of an older version learns its highest sample number, once, if it has any', async () => {
    const { database, read } = await storeInspection([
      inspection(0, { total_max_hazard_count: '' }),
      { ...inspection(0, { total_max_hazard_count: '' }), _id: 'unchecked' },
      location('l', '7', '12'),
      ...sampled('7', DEFAULT),
      ...sampled('12', DEFAULT),
      ...sampled('XXX', DEFAULT),
    ]);
    const counts = TestBed.inject(InspectionCounts);
    await counts.noteHighestNumber('i');
    expect(await read('i', 'total_max_hazard_count')).toEqual([12]);
    await database.changeDocument('i', { total_max_hazard_count: 20 });
    await counts.noteHighestNumber('i');
    expect(await read('i', 'total_max_hazard_count')).toEqual([20]);
    await counts.noteHighestNumber('unchecked');
    expect(await read('unchecked', 'total_max_hazard_count')).toEqual(['']);
    expect(highestNumber(['no number', 'ends in/', '7/PCB/3'])).toBe(3);
  });
});
