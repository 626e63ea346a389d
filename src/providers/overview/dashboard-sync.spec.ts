import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppManagerProvider } from '../screen/app-manager';
import { UnsentWork } from '../documents/unsent-work';
import { Events, type SyncOutcome } from '../screen/events';
import { LastAccessedShip } from '../synchronisation/last-accessed-ship';
import { DeviceFacts } from '../device/device-facts';
import { NavigationProvider } from '../screen/navigation';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { SyncParametersProvider } from '../synchronisation/sync-parameters';
import { SyncState } from '../synchronisation/sync-state';
import { Sync1Provider } from '../synchronisation/sync1';
import { DashboardSyncProvider } from './dashboard-sync';

class FakeSync extends SyncState {
  readonly replicateRemoteDbToLocalDbForUserProfile = vi.fn();
}

describe('DashboardSyncProvider', () => {
  const note = vi.fn(async () => undefined);
  const showFailure = vi.fn();
  const showToast = vi.fn();
  const openModal = vi.fn(async () => true);
  const isOnline = signal(true);
  const refusedTokens = signal(0);
  const channels = signal<ReadonlySet<string>>(new Set());
  let user: string | undefined;
  let sync: FakeSync;
  let events: Events;

  beforeEach(() => {
    vi.useFakeTimers();
    note.mockClear();
    showFailure.mockClear();
    showToast.mockClear();
    user = 'emil';
    sync = new FakeSync();
    channels.set(new Set());
    const useValues = new Map<unknown, object>([
      [
        AppManagerProvider,
        {
          ...{ presentToast: () => undefined, showNetworkAlert: () => undefined, showFailure, showToast },
          getCurrentUserName: async () => user,
        },
      ],
      [LastAccessedShip, { note }],
      [DeviceFacts, { isInternetAvaliable: isOnline, isPlatformBrowser: () => false }],
      [NavigationProvider, { openModal }],
      [SyncParametersProvider, { callSyncGatewayInfoApiFromServer: async () => undefined }],
      [Sync1Provider, sync],
      [UnsentWork, { channels }],
      [WebServiceHelperProvider, { refusedTokens }],
    ]);
    TestBed.configureTestingModule({
      providers: [...useValues].map(([provide, useValue]) => ({ provide, useValue })),
    });
    TestBed.inject(DashboardSyncProvider);
    events = TestBed.inject(Events);
  });
  afterEach(() => vi.useRealTimers());

  it('synchronises the ship on which something was changed, once for several changes at a time', async () => {
    events.publish('syncdata', 'ship-1');
    events.publish('syncdata', 'ship-1');
    await vi.runAllTimersAsync();
    expect(note).toHaveBeenCalledWith('ship-1');
    expect(sync.replicateRemoteDbToLocalDbForUserProfile.mock.calls).toEqual([['dashboard', 'LastAccessed']]);
  });

  it('sends a change made during a synchronisation right after it', async () => {
    sync.syncIsInProcess = true;
    channels.set(new Set(['SHIP_1']));
    events.publish('syncdata', 'ship-1');
    await vi.runAllTimersAsync();
    expect(sync.replicateRemoteDbToLocalDbForUserProfile).not.toHaveBeenCalled();
    sync.syncIsInProcess = false;
    events.publish('synccallbackForASSIGN', 'complete');
    events.publish('synccallback', 'complete');
    await vi.runAllTimersAsync();
    expect(note).toHaveBeenCalledWith('ship-1');
    expect(sync.replicateRemoteDbToLocalDbForUserProfile).toHaveBeenCalledOnce();
  });

  it('asks whoever is not accepted any more to log in again, once what is under way has ended', async () => {
    sync.syncIsInProcess = true;
    refusedTokens.set(1);
    await vi.runAllTimersAsync();
    expect(openModal).not.toHaveBeenCalled();
    sync.syncIsInProcess = false;
    await vi.runAllTimersAsync();
    expect(openModal).toHaveBeenCalledOnce();
    expect(sync.replicateRemoteDbToLocalDbForUserProfile).toHaveBeenCalledOnce();
  });

  it('leaves the message of a save to be read, and tells but once that the connection is bad', async () => {
    const run = async (start: () => unknown, outcome: SyncOutcome) => {
      await start();
      await vi.runAllTimersAsync();
      events.publish('synccallback', 'part1complete');
      sync.syncIsInProcess = false;
      events.publish('synccallback', outcome);
    };
    const save = () => events.publish('syncdata', 'ship-1');
    await run(save, 'complete');
    expect(showToast).not.toHaveBeenCalled();
    await run(save, 'internetError');
    await run(save, 'internetError');
    expect(showFailure).toHaveBeenCalledOnce();
    await run(() => TestBed.inject(DashboardSyncProvider).refreshClicked('ALL'), 'internetError');
    expect(showToast).toHaveBeenCalledWith('Part 1 sync Complete', 'top');
    expect(showFailure).toHaveBeenCalledTimes(2);
  });

  it('sends what waits when the connection returns, and after a save of a screen that asks for nothing', async () => {
    const runs = async () => {
      TestBed.tick();
      await vi.runAllTimersAsync();
      sync.syncIsInProcess = false;
      return sync.replicateRemoteDbToLocalDbForUserProfile.mock.calls.length;
    };
    channels.set(new Set(['INSPECTION_i']));
    isOnline.set(false);
    events.publish('saved');
    expect(await runs()).toBe(0);
    isOnline.set(true);
    expect(await runs()).toBe(1);
    events.publish('saved');
    expect(await runs()).toBe(2);
    channels.set(new Set());
    events.publish('saved');
    expect(await runs()).toBe(2);
  });

  it('sends what was recorded on board once there is a connection, also when it was started without one', async () => {
    channels.set(new Set(['INSPECTION_i']));
    isOnline.set(false);
    await TestBed.inject(DashboardSyncProvider).startSync('LastAccessed');
    isOnline.set(true);
    TestBed.tick();
    await vi.runAllTimersAsync();
    expect(sync.replicateRemoteDbToLocalDbForUserProfile).toHaveBeenCalledOnce();
  });

  // On a weak signal, photos may be left although the synchronisation comes to its end.
  it.each<SyncOutcome>(['internetError', 'complete'])(
    'sends what a bad network has kept back after "%s" once somebody looks at the application again',
    async (outcome) => {
      const runs = async () => {
        await vi.runAllTimersAsync();
        return sync.replicateRemoteDbToLocalDbForUserProfile.mock.calls.length;
      };
      expect(await runs()).toBe(0);
      channels.set(new Set(['INSPECTION_i']));
      await TestBed.inject(DashboardSyncProvider).startSync('Saved');
      sync.syncIsInProcess = false;
      events.publish('synccallback', outcome);
      expect(await runs()).toBe(1);
      document.dispatchEvent(new Event('visibilitychange'));
      expect(await runs()).toBe(2);

      sync.syncIsInProcess = false;
      user = undefined;
      document.dispatchEvent(new Event('visibilitychange'));
      expect(await runs(), 'by nobody who has logged out').toBe(2);
    },
  );

  it('begins anew what a phone has cut off while the application was out of sight', async () => {
    const isHidden = vi.spyOn(document, 'hidden', 'get');
    const show = (isShown: boolean) => {
      isHidden.mockReturnValue(!isShown);
      document.dispatchEvent(new Event('visibilitychange'));
    };
    const fail = async () => {
      sync.syncIsInProcess = false;
      events.publish('synccallback', 'internetError');
      await vi.runAllTimersAsync();
      return sync.replicateRemoteDbToLocalDbForUserProfile.mock.calls.length;
    };
    channels.set(new Set(['INSPECTION_i']));
    await TestBed.inject(DashboardSyncProvider).startSync('ALL');
    show(false);
    expect(await fail()).toBe(1);
    show(true);
    await vi.runAllTimersAsync();
    expect(showFailure).not.toHaveBeenCalled();
    expect(sync.replicateRemoteDbToLocalDbForUserProfile, 'over all ships again').toHaveBeenLastCalledWith(
      'dashboard',
      undefined,
    );
    expect(await fail()).toBe(2);
    expect(showFailure).toHaveBeenCalledOnce();
    isHidden.mockRestore();
  });

  it.each([
    [40, 1],
    [400, 0],
  ])('warns while there is still some space: at %i MB', async (free, warnings) => {
    vi.stubGlobal('navigator', { storage: { estimate: async () => ({ quota: 1e9, usage: 1e9 - free * 1e6 }) } });
    events.publish('synccallback', 'complete');
    await vi.runAllTimersAsync();
    vi.unstubAllGlobals();
    expect(showFailure).toHaveBeenCalledTimes(warnings);
  });
});
