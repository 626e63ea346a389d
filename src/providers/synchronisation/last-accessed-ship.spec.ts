import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import type { LastAccessedShipModel } from '../../models/session/last-accessed-ship-model';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import { OPEN_STORE } from '../store/open-store';
import { ReplicatingStore } from '../store/replicating-store';
import { LastAccessedShip } from './last-accessed-ship';

describe('LastAccessedShip', () => {
  it('keeps one note for each user of the ship on which the user worked last', async () => {
    const store = new ReplicatingStore('last-accessed-ship');
    TestBed.configureTestingModule({
      providers: [
        { provide: OPEN_STORE, useValue: async () => store },
        { provide: AppManagerProvider, useValue: {} },
      ],
    });
    const lastShip = TestBed.inject(LastAccessedShip);
    const database = TestBed.inject(DbHelperProvider);
    await database.createDocument({ _id: 'one', type: 'ship' }, '1');
    await database.createDocument({ _id: 'two', type: 'ship' }, '2');

    for (const [user, ship] of [
      ['ada', 'one'],
      ['ada', 'two'],
      ['ada', 'two'],
      ['bo', 'one'],
      ['bo', 'missing'],
    ]) {
      AppConstants.USERNAME = user;
      await lastShip.note(ship);
    }
    const found = await database.getDataFromLocalDb<LastAccessedShipModel>({ type: 'last_accessed_ship' });
    const notes = found === 'fail' ? [] : found.docs.map((note) => [note.channels, note.last_accessed_ships]);
    expect(new Map(notes as [string, string[]][])).toEqual(
      new Map([
        ['USERPROFILE_ada', ['SHIP_2']],
        ['USERPROFILE_bo', ['SHIP_1']],
      ]),
    );
    expect(notes).toHaveLength(2);
  });
});
