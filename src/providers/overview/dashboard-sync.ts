import { Injectable, computed, effect, inject, signal, untracked } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { AppManagerProvider } from '../screen/app-manager';
import { Announcer } from '../screen/announcer';
import { UnsentWork } from '../documents/unsent-work';
import { Events, SyncOutcome } from '../screen/events';
import { InstalledAppProvider } from '../device/installed-app';
import { DeviceFacts } from '../device/device-facts';
import { NavigationProvider } from '../screen/navigation';
import { LastAccessedShip } from '../synchronisation/last-accessed-ship';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { SyncParametersProvider } from '../synchronisation/sync-parameters';
import { Sync1Provider } from '../synchronisation/sync1';

const { ErrorMessage, LoaderMessage } = AppConstants;
/** A save is often followed by the screen's own request. */
const SETTLING = 1000;
const LITTLE_SPACE = 50 * 1024 * 1024;
const LITTLE_SPACE_LEFT = 'There is hardly any space left on this device. Free some before you record more.';

/**
 * All ships of the user; the same with the inspections and files of the ship on which the user worked last, after a save
 * too; one ship.
 */
type SyncTarget =
  [kind: 'ALL' | 'LastAccessed' | 'Saved', ship?: undefined] | [kind: 'INDIVIDUAL', ship: ShipViewModel];

/**
 * Starts the synchronisations of the dashboard, and of screens that have changed something, and tells the user how they
 * end. It does so from the first dashboard of the run on, whatever page is in view.
 */
@Injectable({ providedIn: 'root' })
export class DashboardSyncProvider {
  private readonly announcer = inject(Announcer);
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  private readonly installedApp = inject(InstalledAppProvider);
  private readonly lastShip = inject(LastAccessedShip);
  private readonly navigation = inject(NavigationProvider);
  private readonly parameters = inject(SyncParametersProvider);
  private readonly server = inject(WebServiceHelperProvider);
  private readonly sync = inject(Sync1Provider);
  private readonly unsent = inject(UnsentWork);

  private isAskingForLogin = false;
  private knownRefusals = this.server.refusedTokens();
  private changedMeanwhile?: string;
  private hasSavedMeanwhile = false;
  /** Whether a save has started the synchronisation: its own message is to be read, and nobody waits for another. */
  private followsSave = false;
  private target: SyncTarget = ['ALL'];
  /** Whether a phone has had the application out of sight since: it soon stops whatever goes on there. */
  private wasAway = false;
  /** Whether a run that a phone has cut off begins anew in a moment. It sends everything, and may fetch more. */
  private isGoingOn = false;
  private readonly lastFailed = signal(false);
  /** What a person has to know of the synchronisation, whatever messages have come and gone. */
  readonly trouble = computed(() => {
    if (!this.device.isInternetAvaliable()) return 'offline';
    return this.lastFailed() && !this.sync.syncIsInProcess ? 'failed' : undefined;
  });

  constructor() {
    const events = inject(Events);
    effect(() => {
      if (this.device.isInternetAvaliable()) untracked(() => void this.sendWaiting());
    });
    effect(() => this.renewToken(this.server.refusedTokens()));
    // A ship's network may lead nowhere, or be too slow for photos. Nobody tells when a better one takes its place.
    document.addEventListener('visibilitychange', () => {
      if (!document.hidden) void this.sendWaiting();
    });
    if (!this.device.isPlatformBrowser()) {
      document.addEventListener('visibilitychange', () => (this.wasAway = true));
    }
    events.subscribe('saved', () => void this.sendSaved());
    events.subscribe('syncdata', (shipId) => void this.syncChangedShip(shipId));
    events.subscribe('synccallback', (outcome) => this.syncEnded(outcome));
    events.subscribe('synccallbackForASSIGN', (outcome) => this.sendWhatCameLate(outcome));
    events.subscribe('synccallbackforImage', (outcome) => this.sendWhatCameLate(outcome));
  }

  /** For a button: a second press while a synchronisation runs is answered, and starts nothing. */
  async refreshClicked(...target: SyncTarget): Promise<void> {
    if (this.sync.syncIsInProcess) this.appManager.presentToast(ErrorMessage.SYNC_BUSY_MESSAGE);
    else await this.startSync(...target);
  }

  async startSync(...target: SyncTarget): Promise<void> {
    if (!this.device.isInternetAvaliable()) return this.tellThatOffline();
    if (this.sync.syncIsInProcess) return;
    this.sync.syncIsInProcess = true;
    this.followsSave = target[0] === 'Saved';
    this.target = target;
    this.wasAway = document.hidden;
    this.sync.setPercentage(0);
    const failure = await this.parameters.callSyncGatewayInfoApiFromServer();
    if (!failure) return this.runSync(...target);
    this.sync.syncIsInProcess = false;
    this.tellOfFailure(failure === 'error' ? 'Invalid Token' : ErrorMessage.SYNC_FAIL);
    if (failure === 'error') await this.openLoginPopup(...target);
  }

  /** Not while something is being sent, and not for whoever is about to leave. */
  private renewToken(refusals: number): void {
    if (refusals === this.knownRefusals || this.sync.syncIsInProcess) return;
    this.knownRefusals = refusals;
    if (untracked(() => this.sync.syncInitiatedName) !== 'Logout') void this.openLoginPopup('Saved');
  }

  /** Once the user has logged in again, the refused synchronisation starts anew. */
  private async openLoginPopup(...target: SyncTarget): Promise<void> {
    if (this.isAskingForLogin) return;
    this.isAskingForLogin = true;
    const isLoggedIn = await this.navigation.openModal('LoginPopupPage', undefined, {
      cssClass: 'LoginModal',
    });
    this.isAskingForLogin = false;
    if (isLoggedIn) await this.startSync(...target);
  }

  private async runSync(...[kind, ship]: SyncTarget): Promise<void> {
    if (kind === 'INDIVIDUAL') {
      this.appManager.showProgressLoader(LoaderMessage.SYNC_MESSAGE, 'SYNC_IMG');
      await this.sync.replicateRemoteDbToLocalDbForShip([ship.shipChannel], 'dashboardIndividualSync');
    } else {
      await this.sync.replicateRemoteDbToLocalDbForUserProfile(
        'dashboard',
        kind === 'ALL' ? undefined : 'LastAccessed',
      );
    }
  }

  private async syncChangedShip(shipId: string): Promise<void> {
    if (this.sync.syncIsInProcess) {
      this.changedMeanwhile = shipId;
      return;
    }
    await this.lastShip.note(shipId);
    // Whoever works offline knows: said at each save, it would hide that the save has succeeded.
    if (AppConstants.SETOFFLINE && !this.device.isInternetAvaliable()) return;
    await this.startSync('Saved');
  }

  /** Whatever was saved goes out, also when the screen asks for no synchronisation. */
  private async sendSaved(): Promise<void> {
    if (this.sync.syncIsInProcess) this.hasSavedMeanwhile = true;
    else await this.sendWaiting();
  }

  /** What somebody has left behind at log-out waits for the next login. */
  private async sendWaiting(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, SETTLING));
    const isLoggedIn = Boolean(await this.appManager.getCurrentUserName());
    const isBusy = this.sync.syncIsInProcess || this.isGoingOn;
    const isReady = isLoggedIn && !isBusy && this.device.isInternetAvaliable();
    if (isReady && this.unsent.channels().size > 0) await this.startSync('Saved');
  }

  /** A change made during a synchronisation may have come too late for it, and then waits for no other. */
  private sendWhatCameLate(outcome: SyncOutcome): void {
    if (outcome === 'part1complete') return;
    const [shipId, hasSaved] = [this.changedMeanwhile, this.hasSavedMeanwhile];
    this.changedMeanwhile = undefined;
    this.hasSavedMeanwhile = false;
    if (outcome !== 'complete' || this.unsent.channels().size === 0) return;
    if (shipId) void this.syncChangedShip(shipId);
    else if (hasSaved) void this.sendWaiting();
  }

  private syncEnded(outcome: SyncOutcome): void {
    if (outcome === 'part1complete') {
      if (!this.followsSave) this.appManager.showToast('Part 1 sync Complete', 'top');
      return;
    }
    if (this.sync.syncInitiatedName === 'dashboardIndividualSync') this.appManager.hideProgressLoader();
    this.sync.initialSyncDone = true;
    if (outcome === 'complete') {
      this.lastFailed.set(false);
      this.sync.setPercentage(100);
      if (!this.followsSave) this.announcer.say('Synchronized');
      this.installedApp.keepForOffline();
    } else if (this.wasAway) {
      void this.goOn();
    } else {
      this.tellOfFailure(ErrorMessage.SYNC_FAIL);
    }
    this.sendWhatCameLate(outcome);
    void this.warnOfLittleSpace();
  }

  /** Begins anew as soon as the application is in sight and has had time to find its connection. */
  private async goOn(): Promise<void> {
    this.isGoingOn = true;
    while (document.hidden) {
      await new Promise((resolve) => document.addEventListener('visibilitychange', resolve, { once: true }));
    }
    await new Promise((resolve) => setTimeout(resolve, SETTLING));
    this.isGoingOn = false;
    if (this.device.isInternetAvaliable()) await this.startSync(...this.target);
    else this.tellOfFailure(ErrorMessage.SYNC_FAIL);
  }

  /** Not again after each save, while the connection stays as bad. */
  private tellOfFailure(message: string): void {
    if (!this.followsSave || !this.lastFailed()) this.appManager.showFailure(message);
    this.lastFailed.set(true);
  }

  /** While there is still some: a browser may drop all documents of a device that is full. */
  private async warnOfLittleSpace(): Promise<void> {
    const { quota = Infinity, usage = 0 } = (await navigator.storage?.estimate()) ?? {};
    if (quota - usage < LITTLE_SPACE) this.appManager.showFailure(LITTLE_SPACE_LEFT);
  }

  private async tellThatOffline(): Promise<void> {
    const { OFFLINE_MODE_TITLE, NO_INTERNET_MESSAGE, WORK_OFFLINE, SLOW_INTERNET } = ErrorMessage;
    if (AppConstants.SETOFFLINE) this.appManager.showToast(SLOW_INTERNET, 'top');
    else await this.appManager.showNetworkAlert(OFFLINE_MODE_TITLE, NO_INTERNET_MESSAGE, WORK_OFFLINE);
  }
}
