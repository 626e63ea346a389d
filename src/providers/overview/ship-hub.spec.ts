import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import type { NewDocument } from '../../models/document';
import { ShipViewModel } from '../../models/ships/ship-view-model';
import { storeInspection } from '../inspections/test-inspection';
import { Refusal } from '../server/refusal';
import { cardOfEntry } from '../ships/ship-entry';
import { Sync1Provider } from '../synchronisation/sync1';
import { ShipHubProvider } from './ship-hub';

const { CLIENT, DO, EXPERT, MANAGER } = UserRole;
const { COMPLETED, MAINTENANCE_STARTED, PENDING } = Status;
const { ErrorMessage } = AppConstants;
const SHIP = { shipData: Object.assign(new ShipViewModel(), { id: 's' }), prevPage: 'INSPECTION_DASHBOARD' } as const;

const inspection = (_id: string, status: Status, cdt = '2024') => ({
  _id,
  type: 'inspection',
  ship_id: 's',
  client: 'c',
  general_details: 'd',
  status,
  cdt,
});
const material = (_id: string, last_modification_status: number) => ({
  _id,
  type: 'expected_hazard',
  last_modification_status,
});
const client = (assigned_to: string) => ({ _id: 'c', type: 'i_client', assigned_to: [assigned_to] });

describe('ShipHubProvider', () => {
  const pull = vi.fn<(channels: readonly string[]) => Promise<string>>().mockResolvedValue('complete');

  async function setUp(documents: readonly NewDocument[], ...roles: UserRole[]) {
    const sync = { replicateRemoteDbToLocalSearchDbForInspection: pull };
    TestBed.configureTestingModule({ providers: [{ provide: Sync1Provider, useValue: sync }] });
    await storeInspection([{ _id: 'd', type: 'i_general_details' }, ...documents], ...roles);
    return TestBed.inject(ShipHubProvider);
  }

  it('takes the inventory from the last closed inspection, whether it is in maintenance or not', async () => {
    const hub = await setUp(
      [
        inspection('ongoing', PENDING, '2026'),
        inspection('i', MAINTENANCE_STARTED, '2025'),
        inspection('older', COMPLETED, '2021'),
        { _id: 'l', type: 'location', inspection_id: 'i', expected_hazard_materials: ['asked', 'returned', 'gone'] },
        material('asked', 2),
        material('returned', 11),
      ] as NewDocument[],
      EXPERT,
    );
    expect(await hub.inventoryOf(SHIP)).toMatchObject({
      inspection: { _id: 'i' },
      materialCount: 0,
      openRequestCount: 1,
      requests: [{ _id: 'asked' }, { _id: 'returned' }],
    });
    expect(await hub.toRequests(SHIP)).toMatchObject({ inspectionData: { id: 'i' }, isInspectionEditAllowed: true });
  });

  it.each([
    ['nothing to an expert without inspections', [EXPERT], [], ErrorMessage.NO_ONGOING_INSPECTION],
    ['nothing to a manager without inspections', [MANAGER], [], ErrorMessage.NO_ONGOING_CLOSED_INSPECTION],
    ['no ongoing inspection to a client', [CLIENT], [inspection('i', PENDING)], ErrorMessage.CANT_OPEN_REPORTS],
    [
      'an ongoing one to a client at work on it',
      [CLIENT],
      [inspection('i', PENDING), client('emil')],
      ['Initial', true],
    ],
    ['a closed one to a client', [CLIENT], [inspection('i', COMPLETED)], ['Maintenance', false]],
    ['all to an expert', [EXPERT, MANAGER], [inspection('i', PENDING), inspection('k', 1)], ['Initial', true]],
    ['all to a manager, to read', [MANAGER], [inspection('i', COMPLETED)], ['Maintenance', false]],
  ])('reports %s', async (_, roles, documents, expected) => {
    const reports = await (await setUp(documents, ...roles)).toReports(SHIP);
    const shown =
      reports instanceof Refusal ? reports.message : [reports.data.selectedTab, reports.data.isCreateReport];
    expect(shown).toEqual(expected);
  });

  it('opens the inventory to managers and to whom the client has put in charge', async () => {
    const documents = [inspection('i', COMPLETED), client('emil')];
    expect(await (await setUp(documents, CLIENT)).toInventory(SHIP)).toEqual(
      new Refusal(ErrorMessage.MAINTENANCE_NOT_ALLOWED, ''),
    );
    TestBed.resetTestingModule();
    expect(await (await setUp(documents, MANAGER)).toInventory(SHIP)).toMatchObject({ inspectionData: { id: 'i' } });
  });

  it('brings what it needs of a ship that the online search has found', async () => {
    const hub = await setUp([inspection('i', COMPLETED)], DO);
    const found = { ship_reg_no: 'ZL1', ship_imo_no: '', inspections: [{ uid: 'i', status: COMPLETED }] };
    const shipData = cardOfEntry({ shipCreationModel: JSON.stringify(found) }) as ShipViewModel;
    expect(await hub.inventoryOf({ shipData, prevPage: 'SEARCH' })).toMatchObject({ inspection: { _id: 'i' } });
    expect(pull).toHaveBeenLastCalledWith(['SHIP_ZL1', 'INSPECTION_i']);
    pull.mockResolvedValueOnce('internetError');
    expect(await hub.toInspections({ shipData, prevPage: 'SEARCH' })).toBeInstanceOf(Refusal);
  });
});
