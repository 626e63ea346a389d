import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { LAB_RESULT } from '../../models/app-constants/check-results';
import { MODIFICATION_HISTORY, PRIORITY_STATUS, STATUS_HISTORY } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import type { InspectionMode } from '../../models/inspections/inspection-mode';
import { NO_ANSWERS } from '../checks/risk-assessment';
import { Refusal } from '../server/refusal';
import { InspectionLocationsProvider } from './inspection-locations';
import { LabResultFillinProvider } from './lab-result-fillin';
import { storeInspection } from './test-inspection';

const { CLIENT, EXPERT } = UserRole;
const { DEFAULT, PENDING_EXPERT, PENDING_LAB_RESULT_BY_CLIENT, READY_FOR_ZL_SURVEY, READY_TO_SEND_BACK_TO_CLIENT } =
  MODIFICATION_HISTORY;

const RISK = { product_type: 3, condition: 0, surface_treatment: 1, fibre_type: 1, accessibility: 2 };

/** An asbestos that the survey has found, and of which a sample has been taken since. */
const inspection = (status: number, modification: MODIFICATION_HISTORY, risk = RISK) => [
  { _id: 'i', type: 'inspection', status },
  { _id: 'l', type: 'location', inspection_id: 'i', expected_hazard_materials: ['m'] },
  {
    _id: 'm',
    type: 'expected_hazard',
    inspection_id: 'i',
    material_name: 'Asbestos',
    status: 1,
    last_modification_status: modification,
  },
  {
    _id: 'seen',
    type: 'visual_check',
    hazard_id: 'm',
    cdt: '2026-01-01 10:00:00',
    check_result: 1,
    contained_pchm: { quantity: '5', q_unit: 'KG' },
    fibre_type: 'Chrysotile',
    riskAssessment: risk,
  },
  {
    _id: 'sample',
    type: 'sample_check',
    hazard_id: 'm',
    cdt: '2026-02-01 10:00:00',
    display_uid: '7/ASBES/2',
    qty_component: '3',
    is_from_modified: true,
  },
  {
    _id: 'result',
    type: 'lab_result',
    sample_check_id: 'sample',
    status: 0,
    check_result: 0,
    contained_conclusion: { qty_component: '3', qty_component_unit: 'KG' },
  },
  {
    _id: 'record',
    type: 'history',
    hazard_id: 'm',
    sample_id: 'sample',
    is_visual_check: true,
    modification_status: modification,
  },
];

async function open(documents: ReturnType<typeof inspection>, role: UserRole, mode?: InspectionMode) {
  const store = await storeInspection(documents, role);
  const { labResults } = await TestBed.inject(InspectionLocationsProvider).readContent('i', { isMaintenance: true });
  const [listed] = labResults;
  if (!listed) throw new Error('The sample is missing');
  const provider = TestBed.inject(LabResultFillinProvider);
  return { ...store, provider, listed, opened: provider.open(listed, { mode, isEditable: true }, 'i') };
}

it.each<[string, UserRole, InspectionMode | undefined, object, string, object]>([
  ['an expert, in the survey', EXPERT, undefined, {}, 'open', { fibre_type: '', accessibility: '' }],
  ['an expert, asked by the client', EXPERT, 'CLIENT_MAINTAINANCE', {}, 'open', { accessibility: '' }],
  ['a client, who keeps the risk in force', CLIENT, 'IHM_INVENTORY', {}, 'locked', RISK],
  ['a client, without a risk to keep', CLIENT, 'IHM_INVENTORY', { accessibility: '' }, 'hidden', NO_ANSWERS],
])('asks about the asbestos risk: %s', async (_who, role, mode, risk, state, answers) => {
  const { opened } = await open(
    inspection(mode ? 2 : 0, PENDING_LAB_RESULT_BY_CLIENT, { ...RISK, ...risk }),
    role,
    mode,
  );
  expect(opened).toMatchObject({ risk: { state, answers }, entries: { quantity: '3', unit: 'KG' } });
});

it('leaves the remarks and the report of an earlier result behind once another is awaited', async () => {
  const { provider, listed, database } = await open(inspection(2, PENDING_EXPERT), EXPERT, 'CLIENT_MAINTAINANCE');
  const entries = async (status: number) => {
    await database.changeDocument('result', {
      status,
      contained_conclusion: { remarks: 'Old, ', supportingDocs: 'Report 1' },
    });
    return provider.open(listed, { isEditable: true }, 'i');
  };
  expect(await entries(1)).toMatchObject({ entries: { remark: 'Old', documents: 'Report 1' } });
  expect(await entries(0)).toMatchObject({ entries: { remark: '', documents: '' } });
});

it('turns away whose result it is not yet', async () => {
  const asked = await open(inspection(2, PENDING_EXPERT), CLIENT, 'IHM_INVENTORY');
  expect(asked.opened).toEqual(new Refusal(expect.stringContaining('You have requested a Zelmar IHM Expert'), 'Oops!'));
  await asked.database.changeDocument('sample', { qty_component: '' });
  AppConstants.LOGGED_IN_USER_ROLE = [EXPERT];
  const opened = asked.provider.open(asked.listed, { isEditable: true }, 'i');
  expect(opened).toEqual(new Refusal(expect.stringContaining('until the on-board sample check is completed'), 'Oops!'));
});

const FOUND = { content: '25', contentUnit: '% content', fibreTypes: 'Amosite', action: 'None' };

it.each([
  ['an expert, asked by the client', EXPERT, PENDING_EXPERT, READY_TO_SEND_BACK_TO_CLIENT],
  ['a client', CLIENT, PENDING_LAB_RESULT_BY_CLIENT, READY_FOR_ZL_SURVEY],
])('stores a result with what follows for the material and its history: %s', async (_who, role, before, after) => {
  const { provider, listed, opened, read } = await open(inspection(2, before), role, 'CLIENT_MAINTAINANCE');
  if (opened instanceof Refusal) throw new Error(opened.message);
  const entries = { ...opened.entries, ...FOUND, result: LAB_RESULT.CONTAINED };
  await provider.store(opened, entries, RISK, listed, 'i');
  expect(await read('result', 'status', 'check_result', 'contained_conclusion', 'risk_assessment')).toMatchObject([
    1,
    1,
    { qty_component: '3', qty_component_unit: 'KG', qty_hazard_material: '25', recommended_action: 'None' },
    { ...RISK, risk_classification: 5, risk_level_assessment: 0 },
  ]);
  const { MAJOR } = PRIORITY_STATUS;
  const { PART_REMOVED } = STATUS_HISTORY;
  expect(await read('record', 'modification_status', 'history_status', 'priority', 'is_visual_check')).toEqual([
    after,
    PART_REMOVED,
    MAJOR,
    false,
  ]);
  expect(await read('m', 'last_modification_status', 'last_history_status')).toEqual([after, PART_REMOVED]);
});

it('notices what others have done to the sample meanwhile', async () => {
  const { provider, listed, opened, read, database } = await open(inspection(0, DEFAULT), EXPERT);
  if (opened instanceof Refusal) throw new Error(opened.message);
  const { labResult } = opened;
  const conclusion = { ...labResult.contained_conclusion, qty_component: '4' };
  await database.changeDocument('result', { contained_conclusion: conclusion });
  expect(provider.newerResultOf(labResult)).toBeUndefined();

  const entries = { ...opened.entries, ...FOUND, result: LAB_RESULT.NOT_CONTAINED };
  await provider.store(opened, entries, NO_ANSWERS, listed, 'i');
  expect(provider.newerResultOf(labResult)).toMatchObject({ check_result: 2 });
  expect(await read('result', 'contained_conclusion', 'risk_assessment')).toMatchObject([
    { qty_component: '4', qty_hazard_material: '', recommended_action: '' },
    null,
  ]);

  await database.writeTogether([{ remove: 'sample' }]);
  const contained = { ...entries, result: LAB_RESULT.CONTAINED };
  expect(await provider.store(opened, contained, RISK, listed, 'i')).toBe('deleted');
  expect(await read('result', 'check_result')).toEqual([2]);
});
