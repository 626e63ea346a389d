import { Component, DestroyRef, computed, effect, inject, signal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  addCircle,
  alertCircleOutline,
  boatOutline,
  createOutline,
  eyeOutline,
  funnel,
  funnelOutline,
  refreshOutline,
} from 'ionicons/icons';
import { interval } from 'rxjs';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { ShipSummary } from '../../components/ships/ship-summary';
import { TickerComponent } from '../../components/information/ticker';
import { AppConstants } from '../../models/app-constants';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { SearchPipe } from '../../pipes/search';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { DashboardSyncProvider } from '../../providers/overview/dashboard-sync';
import { Events } from '../../providers/screen/events';
import { DbHelperProvider } from '../../providers/documents/db-helper';
import { timeAgo } from '../../providers/formats/time-stamp';
import { NativeApiProvider } from '../../providers/files/native-api';
import { inBatches } from '../../providers/screen/in-batches';
import { KeptEntries } from '../../providers/screen/kept-entries';
import { LatestOnly } from '../../providers/screen/latest-only';
import { NavigationProvider } from '../../providers/screen/navigation';
import { isStaff, maySetUpShips } from '../../providers/rights/rights';
import { ShipCardsProvider } from '../../providers/overview/ship-cards';
import { SHIP_FILTERS, ShipFilter } from '../../providers/overview/ship-filter';
import { Sync1Provider } from '../../providers/synchronisation/sync1';

addIcons({
  addCircle,
  alertCircleOutline,
  boatOutline,
  createOutline,
  eyeOutline,
  funnel,
  funnelOutline,
  refreshOutline,
});

const { BUTTON_NAMES, ErrorMessage, ShipPage } = AppConstants;

const SYNC_ICONS = { none: 'refresh-outline', offline: 'refresh-outline', failed: 'alert-circle-outline' };
const SYNC_LABELS = {
  none: 'Synchronize all ships',
  offline: 'Synchronize all ships: there is no connection',
  failed: 'Synchronize all ships: the last synchronization has failed',
};

const UNREADABLE =
  "What is stored on this device can't be opened now. Open Vantor IHM again when there is a connection.";

/** The ships on which the user works: the first page after the login. */
@Component({
  selector: 'dashboard-page',
  imports: [
    IonButton,
    IonCard,
    IonContent,
    IonIcon,
    IonProgressBar,
    IonSpinner,
    ListState,
    PageHeader,
    SearchPipe,
    ShipSummary,
    TickerComponent,
  ],
  templateUrl: './dashboard-page.html',
  styleUrl: './dashboard-page.scss',
})
export class DashboardPage implements ViewWillEnter, ViewWillLeave {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly keptEntries = inject(KeptEntries);
  private readonly navigation = inject(NavigationProvider);
  private readonly shipCards = inject(ShipCardsProvider);
  protected readonly dashboardSync = inject(DashboardSyncProvider);
  protected readonly sync = inject(Sync1Provider);

  protected readonly title = 'Dashboard';
  protected readonly texts = ShipPage;
  protected readonly fetching = BUTTON_NAMES.MSG_FETCHING;
  protected readonly notSynced = ErrorMessage.NOT_SYNCED;

  /** When the device last synchronised, and how long ago that was. */
  private readonly synctime = signal('');
  protected readonly lastSync = computed(() => (this.minutes(), this.synctime() && timeAgo(this.synctime())));
  private readonly minutes = toSignal(interval(60_000));
  protected readonly fecthingData = signal(true);
  protected readonly shipNames = signal('');

  protected readonly shipAllData = signal<ShipViewModel[]>([]);
  protected readonly drawnShips = inBatches(this.shipAllData);
  // Choosing the same filter again looks at the inspections again.
  private readonly filter = signal<ShipFilter>('All', { equal: () => false });
  protected readonly isFilter = computed(() => this.filter() !== 'All');
  protected readonly shipViewData = computed(() =>
    this.shipCards.getFilterdShipData(this.shipAllData(), this.filter()),
  );
  protected readonly shipTitleAndCount = computed(
    () => `${SHIP_FILTERS[this.filter()].title} (${this.shipViewData().length})`,
  );

  protected readonly shipCreateUpdatedAllowed = computed(() => maySetUpShips(AppConstants.LOGGED_IN_USER_ROLE));

  /** The list is still empty because ships are on their way. */
  protected readonly isWaiting = computed(
    () => this.shipAllData().length === 0 && (this.fecthingData() || this.sync.syncIsInProcess),
  );
  protected readonly emptyText = computed(() =>
    this.shipAllData().length === 0 && this.shipCreateUpdatedAllowed()
      ? 'No Ships available right now. Click on + button to create new Ship'
      : ShipPage.NO_SHIP_AVAILABE_WITHOUT_CREATE,
  );
  /** Why no ships show although there may be some. */
  protected readonly failure = signal('');
  protected readonly syncIcon = computed(() => SYNC_ICONS[this.dashboardSync.trouble() ?? 'none']);
  protected readonly syncLabel = computed(() => SYNC_LABELS[this.dashboardSync.trouble() ?? 'none']);
  protected readonly syncShare = computed(() => (parseInt(this.sync.syncpercentage) || 0) / 100);

  private readonly rebuilds = new LatestOnly();
  /** Already while the page above it slides away: what changes from then on has to show. */
  private isInView = false;
  private isSyncStarted = false;
  /** Where the documents stood when the list was built; absent when it has to be built anew. */
  private listed?: number;

  constructor() {
    void this.device.getDeviceInformation();
    const events = inject(Events);
    const stopListening = [
      events.subscribe('shipsHaveCome', () => void this.showFirstShips()),
      events.subscribe('synccallback', () => void this.syncEnded()),
    ];
    inject(DestroyRef).onDestroy(() => stopListening.forEach((stop) => stop()));
    effect(() => {
      this.database.changes();
      untracked(() => this.followChanges());
    });
  }

  ionViewWillEnter(): void {
    this.isInView = true;
    void this.pageInit();
  }

  ionViewWillLeave(): void {
    this.isInView = false;
  }

  /** What a synchronisation brings shows at its end. */
  private followChanges(): void {
    const isInUse = this.isInView && this.listed !== undefined;
    if (isInUse && !this.sync.syncIsInProcess) void this.pageInit();
  }

  private async pageInit(): Promise<void> {
    await this.bringListUpToDate();
    await this.getFormattedLastSyncTime();
  }

  /** Builds the list when there is none yet, or when it is out of date. */
  private async bringListUpToDate(): Promise<void> {
    if (this.shipAllData().length > 0 && this.listed === this.database.changes()) return;
    const username = await this.appManager.getCurrentUserName();
    if (!username) return this.navigation.setRoot('LoginPage');
    AppConstants.USERNAME = username;
    this.startFirstSync();
    const roles = await this.appManager.getCurrentUserRole();
    AppConstants.LOGGED_IN_USER_ROLE = roles.filter((role) => role !== undefined);
    await this.getDashboadData();
    void this.keptEntries.goBack(() => this.device.photoLeftBehind());
  }

  private startFirstSync(): void {
    if (this.isSyncStarted || this.sync.syncIsInProcess || this.sync.initialSyncDone) return;
    this.isSyncStarted = true;
    void this.dashboardSync.startSync('LastAccessed');
  }

  /** The old list stays until the new one takes its place, with all ships. */
  private async getDashboadData(): Promise<void> {
    const isLatest = this.rebuilds.begin();
    this.listed = this.database.changes();
    this.fecthingData.set(true);
    const ships = await this.shipCards.getDashboadData();
    const isUnreadable = ships.length === 0 && (await this.database.prepareGlobalData()) === 'false';
    if (!isLatest()) return;
    this.shipAllData.set(ships);
    this.failure.set(isUnreadable ? UNREADABLE : '');
    this.fecthingData.set(false);
  }

  private async getFormattedLastSyncTime(): Promise<void> {
    this.synctime.set((await this.appManager.getLocalData('synccompletedate')) ?? '');
  }

  /** Nobody waits for the inspections to see the ships; a list that is already in use stays as it is. */
  private async showFirstShips(): Promise<void> {
    if (this.shipAllData().length === 0) await this.getDashboadData();
  }

  private async syncEnded(): Promise<void> {
    this.listed = undefined;
    // An empty list says so only after it has been built with what has come.
    this.fecthingData.set(true);
    if (this.isInView) await this.pageInit();
  }

  protected syncStateOf(ship: ShipViewModel): string {
    this.minutes();
    return this.shipCards.syncStateOf(ship);
  }

  protected async showFilterAction(event: Event): Promise<void> {
    const filters = Object.keys(SHIP_FILTERS) as ShipFilter[];
    const dataArr = filters.map((filter) => SHIP_FILTERS[filter].choice);
    const choice = await this.navigation.openPopover(
      'PopoverPage',
      { dataArr, chosen: SHIP_FILTERS[this.filter()].choice },
      event,
    );
    const chosen = filters.find((filter) => SHIP_FILTERS[filter].choice === choice);
    if (chosen) this.filter.set(chosen);
  }

  protected async goToShipContent(ship: ShipViewModel): Promise<void> {
    if (!ship.last_sync) {
      this.appManager.showToast(ErrorMessage.NOT_SYNCED, 'top');
    } else if (!ship.client && isStaff(AppConstants.LOGGED_IN_USER_ROLE)) {
      await this.openShipWizard(ship);
    } else {
      await this.navigation.push('ShipContentPage', { shipData: ship, prevPage: 'INSPECTION_DASHBOARD' });
    }
  }

  protected async goToShipEdit(ship: ShipViewModel): Promise<void> {
    await this.navigation.push('ShipCreationPage', { shipData: ship });
  }

  protected async AddshipClicked(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      this.appManager.showToast(ErrorMessage.OFFLINE_SHIP_CREATION, 'top');
      return;
    }
    void this.sync.replicateRemoteDbToLocalDbForUserProfileOnly();
    // The new ship has no inspection by which a filter would find it.
    this.filter.set('All');
    await this.openShipWizard('');
  }

  private async openShipWizard(shipData: ShipViewModel | ''): Promise<void> {
    this.appManager.showLoader(BUTTON_NAMES.TXT_LODING);
    await this.navigation.push('ShipCreationPage', { shipData });
    this.appManager.hideLoader();
  }
}
