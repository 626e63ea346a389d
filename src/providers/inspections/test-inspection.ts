import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import type { UserRole } from '../../models/app-constants/users';
import type { NewDocument } from '../../models/document';
import { DeviceFacts } from '../device/device-facts';
import { DbHelperProvider } from '../documents/db-helper';
import { OPEN_STORE } from '../store/open-store';
import { reach } from '../documents/test-store';
import { AppManagerProvider } from '../screen/app-manager';
import { ReplicatingStore } from '../store/replicating-store';

let stores = 0;

/** For tests: a store in memory that holds these documents, and what a user of these roles would find in it later. */
export async function storeInspection(documents: readonly NewDocument[], ...roles: UserRole[]) {
  const engine = new ReplicatingStore(`inspection-${stores++}`);
  TestBed.configureTestingModule({
    providers: [
      { provide: OPEN_STORE, useValue: async () => reach(engine) },
      { provide: AppManagerProvider, useValue: {} },
      { provide: DeviceFacts, useValue: { isInternetAvaliable: () => false, isPlatformBrowser: () => true } },
    ],
  });
  AppConstants.USERNAME = 'emil';
  AppConstants.LOGGED_IN_USER_ROLE = roles;
  const database = TestBed.inject(DbHelperProvider);
  await database.prepareGlobalData();
  await database.writeTogether(documents.map((create) => ({ create: { ...create }, parent: 'i' })));
  return {
    database,
    /** The named fields of a stored document, or "fail". */
    read: async (id: string, ...fields: string[]) => {
      const document = await database.getRecordById(id);
      return document === 'fail' ? 'fail' : fields.map((field) => document[field]);
    },
  };
}
