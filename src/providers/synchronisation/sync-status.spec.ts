import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { UserRole } from '../../models/app-constants/users';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import { Sync1Provider } from './sync1';
import { SyncStatusProvider } from './sync-status';

const DOCUMENTS = [
  { type: 'ship', channels: 'SHIP_1', inspections: ['a', 'b'] },
  { type: 'ship', channels: 'SHIP_2', inspections: [] },
  { type: 'image', parent_doc_id: 'a', thumb_remote_url: 'null', remote_url: '' },
  { type: 'image', parent_doc_id: 'a', thumb_remote_url: 'address' },
];

async function getDataFromLocalDb(selector: { type: string; parent_doc_id?: string }) {
  return {
    docs: DOCUMENTS.filter((doc) => doc.type === selector.type && doc.parent_doc_id === selector.parent_doc_id),
  };
}

describe('SyncStatusProvider', () => {
  it.each([
    [
      ['SHIP_1', 'SHIP_2'],
      [[{ thumb_server_count: 1, origional_server_count: 0, totalCount: 2, inspection_number: '' }]],
    ],
    [[], []],
  ])('counts the photos that have reached the server, for the ships %j', async (channels, counts) => {
    TestBed.configureTestingModule({
      providers: [
        { provide: AppManagerProvider, useValue: { getCurrentUserName: async () => 'emil' } },
        { provide: DbHelperProvider, useValue: { getDataFromLocalDb } },
        { provide: Sync1Provider, useValue: { getUserProfileData: async () => channels } },
      ],
    });
    AppConstants.LOGGED_IN_USER_ROLE = [UserRole.EXPERT];
    const status = TestBed.inject(SyncStatusProvider);
    const counted = status.getFileCount(await status.getsyncstatusdata());
    expect(counted.map((ship) => ship.countbyInspection)).toEqual(counts);
  });
});
