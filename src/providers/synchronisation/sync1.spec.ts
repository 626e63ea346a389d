import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { UserRole } from '../../models/app-constants/users';
import { EmailToManagerModel } from '../../models/maintenance/email-to-manager-model';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import { OPEN_STORE } from '../store/open-store';
import { Events } from '../screen/events';
import { DeviceFacts } from '../device/device-facts';
import { ReplicatingStore } from '../store/replicating-store';
import { StorageProvider } from '../device/storage';
import { SyncParametersProvider } from './sync-parameters';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { ExpertRequestsProvider } from './expert-requests';
import { Sync1Provider } from './sync1';

const END_EVENTS = ['synccallback', 'synccallbackForLogout', 'synccallbackForASSIGN', 'synccallbackforImage'] as const;

const PROFILE = 'USERPROFILE_emil';
let stores = 0;

/** An answer that comes when `resolve` is called. */
function later(): { promise: Promise<'done'>; resolve: () => void } {
  let resolve: () => void = () => undefined;
  const promise = new Promise<'done'>((answer) => (resolve = () => answer('done')));
  return { promise, resolve: () => resolve() };
}

interface Fixture {
  readonly type: string;
  readonly [field: string]: unknown;
}

/** The provider over a store in memory. Its server has nothing new; `steps` lists what is asked of it, and when. */
async function setUp(...documents: Fixture[]) {
  const store = new ReplicatingStore(`sync-${stores++}`);
  for (const document of documents) await store.put(document);
  const steps: string[] = [];
  const pull = vi.spyOn(store, 'pull').mockImplementation(async (_, channels) => {
    steps.push(`${sync.syncpercentage} ${channels.join()}`);
    return 'done';
  });
  const push = vi.spyOn(store, 'push').mockImplementation(async () => {
    steps.push(`${sync.syncpercentage} push`);
    return 'done';
  });
  const storage = new Map<string, unknown>();
  const parameters = { callSyncGatewayInfoApiFromServer: async () => undefined, forget: vi.fn() };
  const device = { isPlatformBrowser: () => true, isInternetAvaliable: () => true };
  const server = { CallRestWebService: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: OPEN_STORE, useValue: async () => store },
      { provide: SyncParametersProvider, useValue: parameters },
      { provide: DeviceFacts, useValue: device },
      { provide: WebServiceHelperProvider, useValue: server },
      {
        provide: AppManagerProvider,
        useValue: {
          getCurrentUserRole: async () => AppConstants.LOGGED_IN_USER_ROLE,
          getClientShipChannles: async () => storage.get('client_ship_list'),
          hideLoader: () => undefined,
        },
      },
      {
        provide: StorageProvider,
        useValue: {
          get: async (key: string) => storage.get(key),
          set: async (key: string, value: unknown) => storage.set(key, value),
        },
      },
    ],
  });
  const sync = TestBed.inject(Sync1Provider);
  TestBed.inject(DbHelperProvider).remotedb = { url: 'https://gateway.example', username: 'emil', password: '' };
  const ends: string[] = [];
  for (const event of END_EVENTS) {
    TestBed.inject(Events).subscribe(event, (...[outcome]) => {
      ends.push(`${event} ${outcome} ${sync.syncpercentage}${sync.syncIsInProcess ? ' locked' : ''}`);
    });
  }
  return { sync, store, pull, push, storage, parameters, device, server, steps, ends };
}

const FLEET = [
  { _id: 'p', type: 'user_profile', username: 'emil', user_channels: 'SHIP_1,SHIP_2' },
  { _id: 's1', type: 'ship', channels: 'SHIP_1', ship_reg_no: '1', inspections: ['a', 'b'], mdt: 'before' },
  { _id: 's2', type: 'ship', channels: 'SHIP_2', ship_reg_no: '2', inspections: ['c'] },
  { _id: 'l', type: 'last_accessed_ship', channels: PROFILE, last_accessed_ships: ['SHIP_2'] },
];
const INSPECTIONS = 'INSPECTION_a,INSPECTION_b,INSPECTION_c';

describe('Sync1Provider', () => {
  beforeEach(() => {
    AppConstants.USERNAME = 'emil';
    AppConstants.LOGGED_IN_USER_ROLE = [UserRole.EXPERT];
  });

  it.each([
    {
      kind: 'dashboard',
      steps: [`0% ${PROFILE}`, '10% SHIP_1,SHIP_2', `25% ${INSPECTIONS}`, '50% push'],
      end: 'synccallback complete 99%',
      synced: ['1', '2'],
    },
    {
      kind: 'dashboard',
      last: 'LastAccessed',
      steps: [`0% ${PROFILE}`, '10% SHIP_1,SHIP_2', '25% INSPECTION_c', '50% push'],
      end: 'synccallback complete 99%',
      synced: ['2'],
    },
    {
      kind: 'ASSIGN',
      steps: [`0% ${PROFILE}`, '10% SHIP_1,SHIP_2', `25% ${INSPECTIONS}`, '50% push'],
      end: 'synccallbackForASSIGN complete 99%',
      synced: undefined,
    },
    {
      kind: 'Logout',
      steps: [`0% ${PROFILE}`, '0% push'],
      end: 'synccallbackForLogout complete 99%',
      synced: undefined,
    },
  ] as const)('runs as "$kind" ($last)', async ({ kind, steps, end, synced, ...given }) => {
    const run = await setUp(...FLEET);
    await run.sync.replicateRemoteDbToLocalDbForUserProfile(kind, 'last' in given ? given.last : undefined);
    expect(run.steps).toEqual(steps);
    expect(run.ends).toEqual([end]);
    const times = run.storage.get('LocalShipSyncStatus') as { ship_reg_no: string }[] | undefined;
    expect(times?.map(({ ship_reg_no }) => ship_reg_no)).toEqual(synced);
    expect(run.storage.get('synccompletedate')).toMatch(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d[+-]\d\d:\d\d$/);
  });

  it('brings the inspections of all ships where the note of the last one names none', async () => {
    const note = { type: 'last_accessed_ship', channels: PROFILE, last_accessed_ships: null };
    const { sync, steps } = await setUp(...FLEET.slice(0, -1), note);
    await sync.replicateRemoteDbToLocalDbForUserProfile('dashboard', 'LastAccessed');
    expect(steps).toContain(`25% ${INSPECTIONS}`);
  });

  it('runs over one ship, and keeps the times of the others', async () => {
    const { sync, store, storage, steps } = await setUp(...FLEET);
    storage.set('LocalShipSyncStatus', [{ ship_reg_no: '2', last_sync: 'earlier' }]);
    await sync.replicateRemoteDbToLocalDbForShip(['SHIP_1'], 'dashboardIndividualSync');
    expect(steps.at(0)).toBe(' SHIP_1');
    expect(storage.get('LocalShipSyncStatus')).toMatchObject([{ last_sync: 'earlier' }, { ship_reg_no: '1' }]);
    expect(storage.has('synccompletedate')).toBe(false);
    expect(await store.get('s1')).toMatchObject({ last_sync: expect.stringContaining('T') });
  });

  it('synchronises before a log-out the ships that the user has had on this device', async () => {
    const details = (key: string) => ({ type: 'i_general_details', ship_reg_no: key, channels: `SHIP_${key}` });
    const assignment = { type: 'ship_assignment', user_id: 'emil', status: 0 };
    const { sync, storage, steps } = await setUp(
      { ...FLEET[0], user_channels: ['SHIP_1', 'SHIP_2', 'SHIP_3'] },
      ...['1', '2', '3'].flatMap((key) => [
        { _id: `ship ${key}`, type: 'ship', channels: `SHIP_${key}`, general_details: key, inspections: [] },
        { _id: key, ...details(key) },
      ]),
      { _id: 'a1', ...assignment, shipid: 'ship 1' },
      { _id: 'a2', ...assignment, shipid: 'ship 2' },
    );
    const last_sync = '2024-01-01T10:00:00+01:00';
    storage.set('LocalShipSyncStatus', [
      { ship_reg_no: '1', last_sync },
      { ship_reg_no: '3', last_sync },
    ]);
    await sync.replicateRemoteDbToLocalDbForUserProfile('Logout');
    expect(steps).toEqual([`0% ${PROFILE}`, '10% SHIP_1', '25% push']);
  });

  it('follows what the server tells an owner of his ships, as long as it tells anything', async () => {
    AppConstants.LOGGED_IN_USER_ROLE = [UserRole.CLIENT];
    const { sync, server, storage, steps } = await setUp();
    const ships = [{ registerNumber: '9', imoNumber: null }];
    server.CallRestWebService.mockResolvedValueOnce({ ok: true, body: { response: { data: ships } } });
    server.CallRestWebService.mockResolvedValue({ ok: false, timedOut: true });
    storage.set('client_ship_list', ['SHIP_1']);
    await sync.replicateRemoteDbToLocalDbForUserProfile('dashboard');
    await sync.replicateRemoteDbToLocalDbForUserProfile('dashboard');
    expect(steps.filter((step) => step.includes('SHIP'))).toEqual(['10% SHIP_9', '10% SHIP_9']);
  });

  it('sends what is unsent also for a user without ships', async () => {
    const { sync, steps, ends, storage } = await setUp();
    await sync.replicateRemoteDbToLocalDbForUserProfile('dashboard');
    expect(steps).toEqual([`0% ${PROFILE}`, '0% push']);
    expect(ends).toEqual(['synccallback complete 99%']);
    expect(storage.has('LocalShipSyncStatus')).toBe(false);
  });

  it.each([
    { failure: 'a pull fails', fail: ({ pull }: Run) => pull.mockRejectedValueOnce(new Error('offline')) },
    {
      failure: 'documents are left out',
      fail: ({ pull }: Run) => [1, 2, 3].forEach(() => pull.mockResolvedValueOnce('refused')),
    },
    { failure: 'documents are refused', fail: ({ push }: Run) => push.mockResolvedValueOnce('refused') },
    { failure: 'the password has changed', fail: ({ pull }: Run) => pull.mockResolvedValueOnce('unauthorized') },
    {
      failure: 'the store fails',
      fail: ({ store }: Run) => vi.spyOn(store, 'find').mockRejectedValueOnce(new Error()),
    },
  ])('fails when $failure, sends what is unsent all the same, and can start again', async ({ fail }) => {
    const run = await setUp(...FLEET);
    fail(run);
    await run.sync.replicateRemoteDbToLocalDbForUserProfile('dashboard');
    expect(run.push).toHaveBeenCalledOnce();
    expect(run.ends).toEqual(['synccallback internetError ']);
    expect([...run.storage.keys()].filter((key) => key !== 'unsentChannels')).toEqual([]);
    await run.sync.replicateRemoteDbToLocalDbForUserProfile('dashboard');
    expect(run.ends.slice(1)).toEqual(['synccallback complete 99%']);
  });

  it('ends once when nothing moves any more, and goes no further', async () => {
    const { sync, pull, steps, ends } = await setUp(...FLEET);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    try {
      const stuck = later();
      let onProgress: () => void = () => undefined;
      pull.mockImplementationOnce((_, __, moved) => {
        onProgress = moved;
        return stuck.promise;
      });
      const run = sync.replicateRemoteDbToLocalDbForUserProfile('dashboard');
      await vi.waitUntil(() => pull.mock.calls.length);
      await vi.advanceTimersByTimeAsync(100_000);
      onProgress();
      await vi.advanceTimersByTimeAsync(100_000);
      expect(ends).toEqual([]);
      await vi.advanceTimersByTimeAsync(20_000);
      await run;
      stuck.resolve();
      await vi.advanceTimersByTimeAsync(1000);
      expect(ends).toEqual(['synccallback internetError ']);
      expect(steps).toEqual([]);
    } finally {
      vi.useRealTimers();
    }
  });

  it('lets nobody wait for ever who starts a run during another', async () => {
    const { sync, ends } = await setUp(...FLEET);
    await Promise.all([
      sync.replicateRemoteDbToLocalDbForUserProfile('dashboard'),
      sync.replicateRemoteDbToLocalDbForUserProfile('Logout'),
    ]);
    expect(ends).toEqual(['synccallback complete 99%', 'synccallbackForLogout complete 99%']);
  });

  it('sends a request for an expert until the server has taken it, and none that was made elsewhere', async () => {
    const request = { type: 'email_to_manager', user_id: 'emil', status: 0, responsible_person: {} };
    const { sync, storage, server, device } = await setUp({ ...request, _id: 'elsewhere', ship_name: 'Tern' });
    storage.set('token', 'token');
    const requests = TestBed.inject(ExpertRequestsProvider);
    const sent = () => server.CallRestWebService.mock.calls.splice(0).map(([, email]) => email.shipName);
    const answer = (status: string) => ({ ok: true, body: { response: { status } } });
    const synchronise = () => sync.replicateRemoteDbToLocalDbForShip([], 'dashboard');

    server.CallRestWebService.mockResolvedValue(answer('UNSUCCESSFUL'));
    const record = Object.assign(new EmailToManagerModel(), { ship_name: 'Heron', inspection_id: 'i' });
    expect(await requests.send(record)).toBe('waiting');
    expect(sent()).toEqual(['Heron']);
    vi.spyOn(device, 'isInternetAvaliable').mockReturnValue(false);
    await requests.sendWaiting();
    expect(sent()).toEqual([]);

    vi.spyOn(device, 'isInternetAvaliable').mockReturnValue(true);
    server.CallRestWebService.mockResolvedValue(answer('success'));
    await synchronise();
    const { documents } = TestBed.inject(DbHelperProvider);
    const isSent = { type: 'email_to_manager', status: 1 };
    await vi.waitFor(() => expect(documents.find(isSent)).toMatchObject([{ ship_name: 'Heron' }]));
    await synchronise();
    await requests.sendWaiting();
    expect(sent()).toEqual(['Heron']);
  });

  it('says whether what a search has found is there', async () => {
    const { sync, pull } = await setUp();
    expect(await sync.replicateRemoteDbToLocalSearchDbForInspection([])).toBe('complete');
    expect(pull).not.toHaveBeenCalled();
    pull.mockRejectedValueOnce(new Error('offline'));
    expect(await sync.replicateRemoteDbToLocalSearchDbForInspection(['SHIP_8'])).toBe('internetError');
    expect(await sync.replicateRemoteDbToLocalSearchDbForInspection(['SHIP_8'])).toBe('complete');
  });
});

type Run = Awaited<ReturnType<typeof setUp>>;
