import { TestBed } from '@angular/core/testing';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import type { BucketType } from '../../models/maintenance/bucket-type';
import { storeInspection } from '../inspections/test-inspection';
import { Refusal } from '../server/refusal';
import { MaintenanceHubProvider } from './maintenance-hub';
import { ModificationRecords } from './modification-records';

const {
  DECLINED,
  DELETED,
  DRAFT,
  PENDING_EXPERT,
  PENDING_LAB_RESULT_BY_CLIENT,
  PENDING_REVIEW,
  READY_FOR_ZL_SURVEY,
  READY_TO_SEND_BACK_TO_CLIENT,
  VALIDATED,
} = MODIFICATION_HISTORY;

const NOW = new Date(2026, 5, 15, 12);
const day = (date: number) => `2026-06-${String(date).padStart(2, '0')} 08:00:00`;

/** Adds a material at location "l", which was made on that day of June 2026. */
const material = (_id: string, last_modification_status: number, date = 1, fields: object = {}) => ({
  _id,
  type: 'expected_hazard',
  inspection_id: 'i',
  location_id: 'l',
  cdt: day(date),
  last_modification_status,
  ...fields,
});

const version = (hazard_id: string, date: number, fields: object = {}) => ({
  _id: `${hazard_id}-${date}`,
  type: 'history',
  hazard_id,
  cdt: day(date),
  priority: 1,
  ...fields,
});

const place = (...expected_hazard_materials: string[]) => ({
  _id: 'l',
  type: 'location',
  inspection_id: 'i',
  general_details: undefined,
  expected_hazard_materials,
});

async function start(...documents: { readonly _id: string; readonly type: string }[]) {
  const inspection = { _id: 'i', type: 'inspection', ship_id: 's' };
  const store = await storeInspection([inspection, ...documents], UserRole.CLIENT);
  const records = TestBed.inject(ModificationRecords);
  const listed = async (type: BucketType) =>
    (await records.groupsOf(type, 'i'))?.map(({ title, records }) => [
      title,
      ...records.map(({ material }) => material._id),
    ]);
  return { ...store, records, listed };
}

describe('The modifications of an inventory', () => {
  beforeEach(() => vi.useFakeTimers({ now: NOW, toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  it('stand where they wait, as often as the hub counts them', async () => {
    const { listed, records } = await start(
      place(),
      // Some records have their codes as texts.
      material('draft', DRAFT, 2, { last_modification_status: String(DRAFT) }),
      material('sent', PENDING_LAB_RESULT_BY_CLIENT, 1),
      material('answered', READY_TO_SEND_BACK_TO_CLIENT),
      material('fresh', VALIDATED, 1, { report_generated: true }),
      ...[version('fresh', 2, { report_generated: true }), version('fresh', 4)],
      material('reported', VALIDATED),
      version('reported', 3, { report_generated: true }),
      material('elsewhere', DRAFT, 3, { inspection_id: 'other' }),
    );
    expect(await listed(DRAFT)).toEqual([['', 'draft', 'sent']]);
    expect(records.materialsAt(DRAFT, 'i').map(({ _id }) => _id)).toEqual(['draft']);
    expect(await listed(PENDING_EXPERT)).toEqual([['', 'answered']]);
    expect(await listed(VALIDATED)).toEqual([['Major Modifications', 'fresh']]);
    expect(await listed(PENDING_REVIEW)).toEqual([]);
    const figures = await TestBed.inject(MaintenanceHubProvider).figuresOf('i');
    expect(figures?.modificationCounts).toMatchObject({ 1: 2, 2: 1, 3: 0, 4: 0, 5: 0, 6: 1, 10: 0 });
  });

  it('come in groups, the latest first, a major one by the day on which it was made', async () => {
    const { listed } = await start(
      place(),
      material('minor', DECLINED, 14),
      material('major', DECLINED, 2),
      version('major', 13),
      material('old', DECLINED, 1),
      version('old', 12, { priority: 0 }),
      material('modified', DRAFT, 3),
      version('modified', 15),
      material('today', DRAFT, 15),
      material('before', DRAFT, 12),
      material('ahead', DRAFT, 20),
    );
    expect(await listed(DECLINED)).toEqual([
      ['Minor Modifications', 'minor', 'old'],
      ['Major Modifications', 'major'],
    ]);
    expect(await listed(DRAFT)).toEqual([['', 'ahead', 'modified', 'before', 'today']]);
  });

  it('come last when nobody knows any more when they were made', async () => {
    const { database, listed, records } = await start(
      place(),
      material('old', DRAFT, 1),
      material('undated', DRAFT, 5),
      material('today', DRAFT, 15),
    );
    await database.changeDocument('undated', { cdt: undefined });
    expect(await listed(DRAFT)).toEqual([['', 'today', 'old', 'undated']]);
    const entries = await records.everything('i', 's');
    expect(entries?.map(({ id, date }) => [id, date])).toEqual([
      ['today', day(15)],
      ['old', day(1)],
      ['undated', ''],
    ]);
  });

  it('leave for good as drafts, and otherwise stay in the records as deleted', async () => {
    const { listed, read, records } = await start(
      place('draft', 'ready', 'other'),
      material('draft', DRAFT),
      version('draft', 2),
      material('ready', READY_FOR_ZL_SURVEY),
      ...[version('ready', 2), version('ready', 3)],
      material('taken', PENDING_REVIEW),
    );
    await records.remove('draft');
    expect(await read('draft')).toBe('fail');
    expect(await read('draft-2', 'hazard_id')).toEqual(['draft']);
    expect(await read('l', 'expected_hazard_materials')).toEqual([['ready', 'other']]);

    await records.remove('ready');
    expect(await read('ready', 'last_modification_status', 'last_history_status')).toEqual([DELETED, 5]);
    expect(await read('ready-3', 'modification_status', 'history_status', 'cdt')).toEqual([
      DELETED,
      5,
      '2026-06-15 12:00:00',
    ]);
    expect(await read('ready-2', 'cdt')).toEqual([day(2)]);
    expect(await listed(READY_FOR_ZL_SURVEY)).toEqual([]);

    await records.withdraw('ready');
    expect(await read('ready', 'last_modification_status', 'last_history_status')).toEqual([0, 5]);

    expect(await records.remove('taken')).toBeInstanceOf(Refusal);
    expect(await read('taken', 'last_modification_status')).toEqual([PENDING_REVIEW]);
  });

  it('stand in the records beside comments and library documents', async () => {
    const { records } = await start(
      place(),
      material('removed', VALIDATED, 1, { last_history_status: 3 }),
      version('removed', 5, { report_generated: true }),
      material('commented', 0, 1, { comment: 'Painted', comment_status: 2, comment_date: day(4) }),
      material('answered', READY_TO_SEND_BACK_TO_CLIENT),
      material('lost', DRAFT, 1, { location_id: 'gone', comment: 'Lost', comment_status: 1, comment_date: day(9) }),
      { _id: 'order', type: 'ihm_library', ship_id: 's', cdt: day(6), is_deleted: true } as never,
    );
    const entries = await records.everything('i', 's');
    expect(entries?.map(({ id, change }) => [id, change])).toEqual([
      ['order', 'Reference document deleted'],
      ['removed', 'Removed'],
      ['comment on commented', 'Comment deleted'],
    ]);
  });
});
