import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { NON_ZL_SHIP } from '../../models/app-constants/document-types';
import { UserRole } from '../../models/app-constants/users';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import { UnsentWork } from '../documents/unsent-work';
import { DocumentCopy, StoreDocument } from '../store/document-copy';
import { DeviceFacts } from '../device/device-facts';
import { ShipSyncTimesProvider } from '../synchronisation/ship-sync-times';
import { Sync1Provider } from '../synchronisation/sync1';
import { ShipCardsProvider } from './ship-cards';

const UNCLASSED = NON_ZL_SHIP;

/** A ship with its general details, and its assignment to Ada. */
function ship(name: string, ship_reg_no: string, ship_imo_no: string, status = 0) {
  return [
    { _id: name, type: 'ship', channels: 'SHIP_1', general_details: `${name}-details` },
    { _id: `${name}-details`, type: 'i_general_details', ship_name: name, ship_reg_no, ship_imo_no, ship_photo: '' },
    { _id: `${name}-assignment`, type: 'ship_assignment', shipid: name, user_id: 'ada', status },
  ];
}

const inspection = (ship_id: string, cdt: string, status: number) => ({
  _id: `${ship_id}-${cdt}`,
  type: 'inspection',
  ship_id,
  cdt,
  status,
});

const DOCUMENTS = [
  ...ship('anna', 'ZL1', '901'),
  ...ship('Zora', UNCLASSED, '902'),
  ...ship('Mira', UNCLASSED, '903'),
  ...ship('Former', 'ZL4', '904', 1),
  { _id: 'Bare', type: 'ship', channels: 'SHIP_1', general_details: 'missing' },
  { _id: 'Bare-assignment', type: 'ship_assignment', shipid: 'Bare', user_id: 'ada', status: 0 },
  inspection('anna', '2020', 1),
  inspection('anna', '2022', 0),
  inspection('Zora', '2021', 2),
  inspection('Zora', '2019', 0),
];

describe('ShipCardsProvider', () => {
  const channels = signal<ReadonlySet<string>>(new Set());
  let shipCards: ShipCardsProvider;
  const names = (cards: readonly { shipName: string }[]) => cards.map(({ shipName }) => shipName);

  beforeEach(() => {
    const documents = new DocumentCopy();
    for (const doc of DOCUMENTS) documents.handleChange({ id: doc._id, doc: doc as unknown as StoreDocument });
    const last_sync = new Date().toISOString();
    const useValues = new Map<unknown, object>([
      [AppManagerProvider, {}],
      [DbHelperProvider, { documents, prepareGlobalData: async () => 'true' }],
      [DeviceFacts, { isPlatformBrowser: () => true }],
      [ShipSyncTimesProvider, { deviceTimes: async () => [{ ship_reg_no: '902', last_sync }] }],
      [Sync1Provider, { getUserProfileData: async () => ['SHIP_1'] }],
      [UnsentWork, { channels }],
    ]);
    TestBed.configureTestingModule({
      providers: [...useValues].map(([provide, useValue]) => ({ provide, useValue })),
    });
    shipCards = TestBed.inject(ShipCardsProvider);
    AppConstants.USERNAME = 'ada';
    AppConstants.LOGGED_IN_USER_ROLE = [UserRole.EXPERT];
  });

  it('lists the ships that are assigned to the user and have general details, by character code', async () => {
    expect(names(await shipCards.getDashboadData())).toEqual(['Mira', 'Zora', 'anna']);
    AppConstants.LOGGED_IN_USER_ROLE = [UserRole.CLIENT];
    expect(names(await shipCards.getDashboadData())).toEqual(['Former', 'Mira', 'Zora', 'anna']);
  });

  it('tells ships without a register number of their own apart by IMO number', async () => {
    const cards = await shipCards.getDashboadData();
    const { NOT_SYNCED } = AppConstants.ErrorMessage;
    const states = () => cards.map((card) => shipCards.syncStateOf(card));
    expect(states()).toEqual([NOT_SYNCED, 'Last Sync \nmoment ago', NOT_SYNCED]);
    channels.set(new Set(['USERPROFILE_ada', 'INSPECTION_Zora-2021']));
    expect(states()).toEqual([NOT_SYNCED, AppConstants.ShipPage.NOT_SENT, NOT_SYNCED]);
  });

  it('filters by the newest inspection alone', async () => {
    const cards = await shipCards.getDashboadData();
    expect(names(shipCards.getFilterdShipData(cards, 'Ongoing'))).toEqual(['anna']);
    expect(names(shipCards.getFilterdShipData(cards, 'Closed'))).toEqual(['Zora']);
    expect(shipCards.getFilterdShipData(cards, 'All')).toHaveLength(3);
  });
});
