import { TestBed } from '@angular/core/testing';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import { storeInspection } from '../inspections/test-inspection';
import { Refusal } from '../server/refusal';
import { ExpertSampling, withNewRequest } from './expert-sampling';

const { PENDING_EXPERT, REQUESTING_PENDING_EXPERT } = MODIFICATION_HISTORY;

const REQUEST = { email_requester: 'olof@norrland.example', phone_requester: '1', survey_date: '2026-06-20' };

const sample = (_id: string, last_modification_status: number) => ({
  ...{ _id, type: 'expected_hazard', inspection_id: 'i', last_modification_status, last_history_status: 2 },
});
const version = (hazard_id: string, cdt: string) => ({
  ...{ _id: `${hazard_id} ${cdt}`, type: 'history', hazard_id, cdt, modification_status: REQUESTING_PENDING_EXPERT },
});

async function start(email: string, ...documents: { _id: string; type: string }[]) {
  const inspection = {
    _id: 'i',
    type: 'inspection',
    client: 'c',
    request_count: '1#2',
    request_completed_byexpert: true,
  };
  const client = { _id: 'c', type: 'i_client', responsible_person: { email } };
  return storeInspection([inspection, client, ...documents], UserRole.CLIENT);
}

it('A request hands all collected samples to the expert, whether it can be sent at once or not', async () => {
  const samples = [sample('a', REQUESTING_PENDING_EXPERT), sample('b', REQUESTING_PENDING_EXPERT), sample('c1', 3)];
  const { database, read } = await start(
    'mate@ship.example',
    ...samples,
    version('a', '2026-01'),
    version('a', '2026-02'),
  );
  expect(await TestBed.inject(ExpertSampling).request('i', REQUEST)).toBe('waiting');
  for (const id of ['a', 'b']) {
    expect(await read(id, 'last_modification_status', 'last_history_status')).toEqual([PENDING_EXPERT, 2]);
  }
  expect(await read('c1', 'last_modification_status')).toEqual([3]);
  expect(await read('a 2026-02', 'modification_status')).toEqual([PENDING_EXPERT]);
  expect(await read('a 2026-01', 'modification_status')).toEqual([REQUESTING_PENDING_EXPERT]);
  expect(await read('i', 'request_count', 'request_completed_byexpert')).toEqual(['2#0', false]);
  expect(database.documents.find({ type: 'email_to_manager' })).toMatchObject([{ proposedSurveyDate: '2026-06-20' }]);
});

it('Nothing is stored of a request that nobody could answer', async () => {
  const { database, read } = await start('', sample('a', REQUESTING_PENDING_EXPERT));
  const refusal = await TestBed.inject(ExpertSampling).request('i', REQUEST);
  expect(refusal).toEqual(new Refusal('Please assign responsible person'));
  expect(await read('a', 'last_modification_status')).toEqual([REQUESTING_PENDING_EXPERT]);
  expect(database.documents.find({ type: 'email_to_manager' })).toEqual([]);
});

it.each([
  ['0#0', true, '1#0'],
  ['1#0', false, '1#0'],
  ['2#1', false, '2#1'],
  ['3#2', true, '4#0'],
  [undefined, undefined, '1#0'],
  ['', true, '2#0'],
])('After %s, answered: %s, the request counts as %s', (request_count, request_completed_byexpert, expected) => {
  expect(withNewRequest({ request_count, request_completed_byexpert })).toEqual({
    request_count: expected,
    request_completed_byexpert: false,
    request_report_generated: false,
  });
});
