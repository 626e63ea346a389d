import { TestBed } from '@angular/core/testing';
import { AlertController, LoadingController, Platform, type AlertOptions, type LoadingOptions } from '@ionic/angular';
import { UserRole } from '../../models/app-constants/users';
import type { PageName } from '../../models/page-parameters';
import { LeavingProvider } from './leaving';
import { NavigationProvider } from './navigation';
import { StorageProvider } from '../device/storage';
import { AppManagerProvider } from './app-manager';

/** Like an overlay of the screen framework: it can only be dismissed once it shows. */
class FakeOverlay {
  isOpen = false;
  private close: (detail: { role?: string }) => void = () => undefined;
  private readonly closed = new Promise<{ role?: string }>((resolve) => (this.close = resolve));

  constructor(readonly options: AlertOptions & LoadingOptions) {}

  async present() {
    this.isOpen = true;
  }

  async dismiss(_data?: unknown, role?: string) {
    if (this.isOpen) this.close({ role });
    this.isOpen = false;
  }

  onWillDismiss = () => this.closed;
  onDidDismiss = () => this.closed;
}

class FakeController {
  readonly overlays: FakeOverlay[] = [];

  async create(options: AlertOptions & LoadingOptions) {
    const overlay = new FakeOverlay(options);
    this.overlays.push(overlay);
    return overlay;
  }

  get open() {
    return this.overlays.filter((overlay) => overlay.isOpen);
  }
}

describe('AppManagerProvider', () => {
  const navigation = {
    page: 'DashboardPage' as PageName,
    pop: vi.fn(async () => undefined),
    setRoot: vi.fn(async () => undefined),
    openModal: vi.fn(async () => undefined),
    topPage: async () => navigation.page,
    element: document.createElement('main'),
    topElement: async () => navigation.element,
  };
  let loaders: FakeController;
  let alerts: FakeController;
  let appManager: AppManagerProvider;
  let pressed: () => void;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    loaders = new FakeController();
    alerts = new FakeController();
    TestBed.configureTestingModule({
      providers: [
        { provide: LoadingController, useValue: loaders },
        { provide: AlertController, useValue: alerts },
        { provide: NavigationProvider, useValue: navigation },
        {
          provide: Platform,
          useValue: { backButton: { subscribeWithPriority: (_: number, handler: () => void) => (pressed = handler) } },
        },
      ],
    });
    appManager = TestBed.inject(AppManagerProvider);
  });
  afterEach(() => vi.useRealTimers());

  const pass = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);

  describe('loader', () => {
    it('shows once, with its first text, until it is hidden', async () => {
      appManager.showLoader('Loading..');
      appManager.showLoader();
      await pass(1000);
      expect(loaders.open.map(({ options }) => options.message)).toEqual(['Loading..']);
      appManager.hideLoader();
      await pass();
      expect(loaders.open).toEqual([]);
      expect(appManager.showLoaderStatus).toBe(false);
    });

    it('never appears for what is done at once, and gives way to the next one', async () => {
      appManager.showLoader('first');
      appManager.hideLoader();
      appManager.showLoader('second');
      await pass(1000);
      expect(loaders.overlays.map(({ options }) => options.message)).toEqual(['second']);
      expect(appManager.showLoaderStatus).toBe(true);
    });

    it('is gone before an alert opens', async () => {
      appManager.showLoader();
      await pass(1000);
      void appManager.showAlert('Oops!', 'No internet connection');
      await pass();
      expect([loaders.open.length, alerts.open.length]).toEqual([0, 1]);
    });
  });

  it('gives the loader back after an alert, as long as the work lasts', async () => {
    let finish: () => void = () => undefined;
    const work = appManager.during(() => new Promise<void>((resolve) => (finish = resolve)), 'Saving');
    await pass(1000);
    void appManager.showAlert('Oops!', 'No internet connection');
    await pass();
    expect([loaders.open.length, alerts.open.length]).toEqual([0, 1]);
    await alerts.open[0].dismiss();
    await pass(1000);
    expect(loaders.open.map(({ options }) => options.message)).toEqual(['Saving']);
    finish();
    await work;
    await pass();
    expect(loaders.open).toEqual([]);
  });

  it('keeps the second press of a double tap from what an alert leaves in view', async () => {
    void appManager.confirm('Do you confirm?');
    await pass();
    await alerts.open[0].dismiss(undefined, 'Confirm');
    await pass();
    const shield = document.body.lastElementChild as HTMLElement;
    expect(shield.style.position).toBe('fixed');
    await pass(500);
    expect(shield.isConnected).toBe(false);
  });

  describe('back button', () => {
    const pressBack = async () => {
      pressed();
      await pass();
    };
    beforeEach(() => appManager.deviceBackClicked());

    it('asks before unsaved entries of the page in view are dropped, and only then', async () => {
      const unsaved = { page: true, other: true };
      const leaving = TestBed.inject(LeavingProvider);
      const question = 'You are about to lose the non-saved data. Do you confirm ?';
      leaving.watch({ element: navigation.element, isUnsaved: () => unsaved.page, question });
      leaving.watch({ element: document.createElement('main'), isUnsaved: () => unsaved.other, question: 'Other?' });
      navigation.page = 'ShipContentPage';
      await pressBack();
      await pressBack();
      expect(alerts.open.map(({ options }) => options.message)).toEqual([question]);
      await alerts.open[0].dismiss(undefined, 'Cancel');
      await pass();
      expect(navigation.pop).not.toHaveBeenCalled();

      await pressBack();
      await alerts.open[0].dismiss(undefined, 'Confirm');
      await pass();
      expect(navigation.pop).toHaveBeenCalledOnce();

      unsaved.page = false;
      await pressBack();
      expect(navigation.pop).toHaveBeenCalledTimes(2);
      const reloading = new Event('beforeunload', { cancelable: true });
      window.dispatchEvent(reloading);
      unsaved.other = false;
      const reloadingLater = new Event('beforeunload', { cancelable: true });
      window.dispatchEvent(reloadingLater);
      expect([reloading.defaultPrevented, reloadingLater.defaultPrevented]).toEqual([true, false]);
    });

    it('leads out from under a loader without a question, which nobody could answer there', async () => {
      const question = 'Do you confirm?';
      TestBed.inject(LeavingProvider).watch({ element: navigation.element, isUnsaved: () => true, question });
      appManager.showLoader();
      await pressBack();
      expect(navigation.pop).toHaveBeenCalledOnce();
    });

    it('does nothing while a progress dialog is open', async () => {
      navigation.page = 'ShipContentPage';
      appManager.showProgressLoader('Synchronizing..', 'SYNC_IMG');
      await pressBack();
      expect(navigation.pop).not.toHaveBeenCalled();
      appManager.hideProgressLoader();
      await pressBack();
      expect(navigation.pop).toHaveBeenCalledOnce();
    });
  });

  it('leaves for home once the user gives up the entries of each page on the way', async () => {
    for (const question of ['Location?', 'Marks?']) {
      const element = document.createElement('main');
      element.className = 'ion-page';
      TestBed.inject(LeavingProvider).watch({ element, isUnsaved: () => true, question });
    }
    const leaving = appManager.homeButtonClicked();
    for (const question of ['Marks?', 'Location?']) {
      await pass();
      expect(alerts.open.map(({ options }) => options.message)).toEqual([question]);
      expect(navigation.setRoot).not.toHaveBeenCalled();
      await alerts.open[0].dismiss(undefined, 'Confirm');
    }
    await leaving;
    expect(navigation.setRoot).toHaveBeenCalledOnce();
  });

  it('forgets the session at log-out, but not when ships were synchronised', async () => {
    vi.useRealTimers();
    const storage = TestBed.inject(StorageProvider);
    await storage.set('user_role', UserRole.EXPERT);
    await storage.set('client_ship_list', '');
    await storage.set('LocalShipSyncStatus', [{ ship_reg_no: '1', last_sync: '' }]);
    expect(await appManager.getCurrentUserRole()).toEqual([UserRole.EXPERT]);
    expect(await appManager.getClientShipChannles()).toEqual([]);
    await appManager.resetAppData();
    expect(await appManager.getCurrentUserRole()).toEqual([undefined]);
    expect(await appManager.getLocalData('LocalShipSyncStatus')).toEqual([{ ship_reg_no: '1', last_sync: '' }]);
    expect(await appManager.getLocalData('isTermsAccepted')).toBe(true);
  });
});
