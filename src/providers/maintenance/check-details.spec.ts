import { TestBed } from '@angular/core/testing';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { storeInspection } from '../inspections/test-inspection';
import { CheckDetailsProvider } from './check-details';

/** The older check has no list of photos. */
const CHECKED_TWICE = [
  { _id: 'm', type: 'expected_hazard', material_name: 'Lead' },
  { _id: 'older', type: 'visual_check', hazard_id: 'm', check_result: 1 },
  { _id: 'latest', type: 'visual_check', hazard_id: 'm', check_result: 2, photos: [] },
];

it('tells with each check why the newest modification was denied, and when unless it is that of the check', async () => {
  await storeInspection(CHECKED_TWICE);
  const [reason, date] = ['The label is missing', '2026-02-01 10:00:00'];
  const denied = { visual_id: 'latest', modification_status: MODIFICATION_HISTORY.DECLINED, reason, cdt: date };
  const read = (check: string) =>
    TestBed.inject(CheckDetailsProvider).read('m', check, denied as Stored<HistoryClientModel>);
  expect((await read('older'))?.denial).toEqual({ reason, date });
  expect((await read('latest'))?.denial).toEqual({ reason, date: '' });
});
