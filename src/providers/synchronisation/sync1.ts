import { Injectable, inject } from '@angular/core';
import { proxy } from 'comlink';
import { AppConstants } from '../../models/app-constants';
import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';
import type { UserProfileModel } from '../../models/session/user-profile-model';
import type { UploadedImage } from '../../models/pictures/uploaded-image';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import { UnsentFile } from '../documents/unsent-file';
import { UnsentWork } from '../documents/unsent-work';
import type { Store } from '../store/open-store';
import type { TypedSelector } from '../store/selector';
import { Events, SyncOutcome } from '../screen/events';
import { NativeApiProvider } from '../files/native-api';
import { ExpertRequestsProvider } from './expert-requests';
import type { RemoteDatabase } from '../store/gateway';
import type { ExchangeResult } from '../store/receiving-store';
import { StorageProvider } from '../device/storage';
import { SyncParametersProvider } from './sync-parameters';
import { isPhoto } from './file-rules';
import { FileSyncProvider, FileToUpload, OnFile } from './file-sync';
import { OwnedShips } from './owned-ships';
import { DESKTOP, DEVICE, Progress, downloaded, uploaded } from './progress';
import { isShipOwner } from '../rights/rights';
import { ShipSyncTimesProvider, syncTime } from './ship-sync-times';
import { SyncKind, SyncState } from './sync-state';

type Steps = (progress: Progress) => Promise<readonly string[]>;
type Exchange = (store: Store, server: RemoteDatabase) => Promise<ExchangeResult>;

/** The server has answered, and will answer the same again: it refuses single documents, or the user. */
class Refused extends Error {
  constructor(readonly what: 'documents' | 'user') {
    super(`The server refuses the ${what}.`);
  }
}

/**
 * Exchanges documents and files with the server, one run at a time. A run takes `syncIsInProcess` and ends with exactly
 * one event, "complete" or "internetError", at the latest when nothing has moved for two minutes. By then
 * `syncIsInProcess` is free again, the in-memory copy holds what has come, and it is noted when the ships were
 * synchronised.
 */
@Injectable({ providedIn: 'root' })
export class Sync1Provider extends SyncState {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly events = inject(Events);
  private readonly expertRequests = inject(ExpertRequestsProvider);
  private readonly files = inject(FileSyncProvider);
  private readonly ownedShips = inject(OwnedShips);
  private readonly parameters = inject(SyncParametersProvider);
  private readonly shipTimes = inject(ShipSyncTimesProvider);
  private readonly storage = inject(StorageProvider);
  private readonly unsent = inject(UnsentWork);
  private readonly unsentFile = inject(UnsentFile);

  private lastRun: Promise<unknown> = Promise.resolve();
  private lastFailure: unknown;
  private profilePull?: Promise<SyncOutcome>;

  /** What the server has refused in the last run; with "documents", it has taken all others. */
  get refused(): Refused['what'] | undefined {
    return this.lastFailure instanceof Refused ? this.lastFailure.what : undefined;
  }

  private get percentages() {
    return this.device.isPlatformBrowser() ? DESKTOP : DEVICE;
  }

  /** Runs over all of the user's ships; with `LastAccessed` only the last accessed ship's inspections and files come. */
  replicateRemoteDbToLocalDbForUserProfile(pagename: SyncKind, LastAccessed?: 'LastAccessed'): Promise<SyncOutcome> {
    return this.run(pagename, async (progress) => {
      this.setPercentage(0);
      const readShips = async () => {
        const channels = await this.readShipChannels();
        return pagename === 'Logout' ? this.shipTimes.getSyncedShips(channels) : channels;
      };
      const known = await readShips();
      const { inspections } = await this.scopeOf(known, LastAccessed);
      const isOwner = isShipOwner(await this.appManager.getCurrentUserRole());
      const renewal = isOwner && pagename !== 'Logout' && this.ownedShips.renew();
      // Staff learn by their profiles which ships are theirs.
      await this.pull(progress, [profileChannel()], known, inspections);
      await renewal;
      const ships = await readShips();
      if (ships.length) this.setPercentage(this.percentages.shipList);
      const synchronised = await this.synchroniseShips(progress, ships, LastAccessed);
      // Whoever assigns a ship can do nothing else until the run has ended.
      if (pagename !== 'ASSIGN') await this.uploadOtherFiles(progress, pagename === 'Logout' ? [] : synchronised);
      return synchronised;
    });
  }

  /** Runs over the ships of these channels. */
  replicateRemoteDbToLocalDbForShip(
    ship_channels: readonly string[],
    pagename: SyncKind,
    LastAccessed?: 'LastAccessed',
  ): Promise<SyncOutcome> {
    return this.run(pagename, (progress) => this.synchroniseShips(progress, ship_channels, LastAccessed));
  }

  /**
   * Uploads photos that never reached the server, and completes with what came of each. Those that the store doesn't hold
   * any more are left out.
   */
  async uploadMissingLocalImages(
    rows: readonly { readonly _id: string }[],
  ): Promise<readonly UploadedImage[] | 'fail'> {
    const images: UploadedImage[] = [];
    const upload = async (progress: Progress) => {
      images.push(...(await this.getMissingImageDocs(rows)));
      if (images.length) await this.uploadFiles(progress, images);
      return [];
    };
    const outcome = await this.run('syncMissingImages', upload, images);
    return outcome === 'complete' ? images : 'fail';
  }

  /** The photos of these channels that never reached the server, by their ids. */
  async getMissingImages(channels: readonly string[]): Promise<readonly string[] | 'fail'> {
    const files = await this.files.documentsToUpload(channels).catch((): 'fail' => 'fail');
    return files === 'fail' ? 'fail' : files.filter(isPhoto).map(({ _id }) => _id);
  }

  /** Brings what an online search has found, beside any run. */
  async replicateRemoteDbToLocalSearchDbForInspection(channels: readonly string[]): Promise<SyncOutcome> {
    return channels.length ? this.pullBeside(channels) : 'complete';
  }

  /** Brings the user's own profile as it now is, before a screen changes it. Whoever asks meanwhile shares the pull. */
  replicateRemoteDbToLocalDbForUserProfileOnly(): Promise<SyncOutcome> {
    this.profilePull ??= this.pullBeside([profileChannel()]).finally(() => (this.profilePull = undefined));
    return this.profilePull;
  }

  /** The channels of the user's ships, by the in-memory copy. */
  async getUserProfileData(): Promise<readonly string[]> {
    await this.database.prepareGlobalData();
    const type = DocumentType.USER_PROFILE;
    return this.shipChannelsOf(this.database.documents.find({ type, username: AppConstants.USERNAME }));
  }

  /** Starts when the run before it has ended. The steps complete with the channels of the ships that they went through. */
  private run(kind: SyncKind, steps: Steps, images: readonly UploadedImage[] = []): Promise<SyncOutcome> {
    const run = this.lastRun.then(async () => {
      this.syncIsInProcess = true;
      this.syncInitiatedName = kind;
      this.lastFailure = undefined;
      void this.expertRequests.sendWaiting();
      const outcome = await this.takeSteps(steps).then(
        (): SyncOutcome => 'complete',
        (failure): SyncOutcome => {
          this.lastFailure = failure;
          return 'internetError';
        },
      );
      this.closeSyncProcess(outcome, images);
      return outcome;
    });
    this.lastRun = run.catch(() => undefined);
    return run;
  }

  private async takeSteps(steps: Steps): Promise<void> {
    const ships = await Progress.of(async (progress) => {
      // What the user has recorded goes out even when nothing comes in.
      const sendAll = () => this.push(progress).finally(() => this.database.getAllRecordForSync());
      const channels = await steps(progress).finally(sendAll);
      // Whoever logs out needs none of them any more.
      const isLogOut = this.syncInitiatedName === 'Logout';
      if (progress.hasLeftOut && !isLogOut) throw new Error('Single documents were left out.');
      return channels;
    });
    await this.shipTimes.savelastSyncTimeForIndividualShipForLocalDevice(ships);
  }

  private async synchroniseShips(
    progress: Progress,
    ship_channels: readonly string[],
    LastAccessed?: 'LastAccessed',
  ): Promise<readonly string[]> {
    if (ship_channels.length === 0) return [];
    await this.pull(progress, ship_channels, (await this.scopeOf(ship_channels, LastAccessed)).inspections);
    void this.database.bringCopyUpToDate().then(() => this.events.publish('shipsHaveCome'));
    const { ships, inspections } = await this.scopeOf(ship_channels, LastAccessed);
    this.setPercentage(this.percentages.ships);
    if (inspections.length) {
      await this.pull(progress, inspections);
      this.setPercentage(this.percentages.inspections);
    }
    if (!this.device.isPlatformBrowser()) await this.moveFiles(progress, [...ships, ...inspections]);
    if (this.syncInitiatedName === 'ASSIGN') return [];
    await this.shipTimes.savelastSyncTimeForIndividualShip(ships);
    return ships;
  }

  /** The ships whose files a run moves, and the channels of their inspections, as far as the device knows by now. */
  private async scopeOf(ship_channels: readonly string[], LastAccessed?: 'LastAccessed') {
    const ships = (LastAccessed && (await this.lastAccessedShips())) || ship_channels;
    return { ships, inspections: await this.getAllInspectionListFromShipList(ships) };
  }

  private async moveFiles(progress: Progress, channels: readonly string[]): Promise<void> {
    await this.database.bringCopyUpToDate();
    this.events.publish('synccallback', 'part1complete');
    if (this.unsent.channels().size > 0) await this.pushAhead(progress);
    await this.transfer(progress, downloaded, (onFile) => this.files.downloadServerImagesOrPDF(channels, onFile));
    await this.uploadFiles(progress, await this.files.documentsToUpload(channels));
  }

  /** Whoever works on several ships without a signal keeps no photo of the others on this device alone. */
  private async uploadOtherFiles(progress: Progress, ships: readonly string[]): Promise<void> {
    const done = [...ships, ...(await this.getAllInspectionListFromShipList(ships))];
    const left = (await this.files.filesOnlyHere()).filter(({ channels }) => !done.includes(channels));
    if (left.length === 0) return;
    await this.pushAhead(progress);
    await this.uploadFiles(progress, left);
  }

  /** Photos may take long, and what was recorded is small. The end of the run tells whether the server has all of it. */
  private async pushAhead(progress: Progress): Promise<void> {
    await this.push(progress).catch(() => undefined);
  }

  private uploadFiles(progress: Progress, documents: readonly FileToUpload[]): Promise<void> {
    return this.transfer(progress, uploaded, (onFile) => this.files.uploadLocalImagesOrPDF(documents, onFile));
  }

  /** A large file on a slow connection is progress too. */
  private async transfer(
    progress: Progress,
    percentage: (index: number, count: number) => number,
    files: (onFile: OnFile) => Promise<void>,
  ): Promise<void> {
    const stopFollowing = this.device.followTransfers(progress.moved);
    try {
      await files((index, count) => {
        progress.check();
        this.setPercentage(percentage(index, count));
      });
    } finally {
      stopFollowing();
    }
  }

  /** `next` are the channels that will probably be pulled after these. */
  private async pull(progress: Progress, channels: readonly string[], ...next: (readonly string[])[]): Promise<void> {
    const moved = proxy(progress.moved);
    const result = await this.exchange(progress, (store, server) =>
      store.pull(server, channels, moved, progress.run, next),
    );
    // Each pull also asks again for what the ones before it had to leave out.
    progress.hasLeftOut = result === 'refused';
  }

  /** Sends every change that the server lacks, whatever ship it belongs to. Files that are left here don't count as sent. */
  private async push(progress: Progress): Promise<void> {
    const moved = proxy(progress.moved);
    const result = await this.exchange(progress, (store, server) => store.push(server, moved, progress.run));
    const files = await this.files.filesOnlyHere();
    const { saves } = this.unsentFile;
    const unsent = await this.database.ask((store) => store.unsentChannels(), undefined);
    if (unsent) this.unsent.replaceBy([...unsent, ...files.map(({ channels }) => channels)]);
    if (result === 'refused') throw new Refused('documents');
    if (unsent?.length === 0) this.unsentFile.empty(saves);
  }

  private async exchange(progress: Progress, request: Exchange): Promise<ExchangeResult> {
    progress.check();
    if ((await this.parameters.callSyncGatewayInfoApiFromServer()) === 'error') throw new Refused('user');
    const server = this.database.remotedb;
    const result = server ? await this.database.ask((store) => request(store, server), 'fail') : 'fail';
    progress.check();
    if (result === 'fail') throw new Error('The exchange has failed.');
    if (result !== 'unauthorized') return result;
    this.parameters.forget();
    throw new Refused('user');
  }

  private closeSyncProcess(outcome: SyncOutcome, images: readonly UploadedImage[]): void {
    const kind = this.syncInitiatedName;
    if (outcome === 'complete') {
      this.setPercentage(kind === 'syncMissingImages' ? 100 : 99);
      if (kind !== 'dashboardIndividualSync') void this.storage.set('synccompletedate', syncTime());
    } else {
      this.setPercentage('');
    }
    this.syncIsInProcess = false;
    this.publisHEventForPreviousPage(kind, outcome, images);
  }

  private publisHEventForPreviousPage(kind: SyncKind, outcome: SyncOutcome, images: readonly UploadedImage[]): void {
    if (kind === 'Logout') this.events.publish('synccallbackForLogout', outcome);
    else if (kind === 'ASSIGN') this.events.publish('synccallbackForASSIGN', outcome);
    else if (kind === 'syncMissingImages') this.events.publish('synccallbackforImage', outcome, images);
    else this.events.publish('synccallback', outcome);
  }

  private pullBeside(channels: readonly string[]): Promise<SyncOutcome> {
    return Progress.of((progress) => this.pull(progress, channels))
      .then(() => this.database.bringCopyUpToDate())
      .then(
        () => 'complete',
        () => 'internetError',
      );
  }

  private async readShipChannels(): Promise<readonly string[]> {
    return this.shipChannelsOf(await this.find({ type: DocumentType.USER_PROFILE, username: AppConstants.USERNAME }));
  }

  private async shipChannelsOf([profile]: readonly UserProfileModel[]): Promise<readonly string[]> {
    if (isShipOwner(await this.appManager.getCurrentUserRole())) return this.appManager.getClientShipChannles();
    return profile?.user_channels ?? [];
  }

  /** Nothing where the user's note names none. */
  private async lastAccessedShips(): Promise<readonly string[] | undefined> {
    const [document] = await this.find({ type: DocumentType.LAST_ACCESSED_SHIP, channels: profileChannel() });
    return document?.last_accessed_ships.length ? document.last_accessed_ships : undefined;
  }

  private async getAllInspectionListFromShipList(shipList: readonly string[]): Promise<string[]> {
    const ships = await this.find({ type: DocumentType.SHIP, channels: { $in: shipList } });
    return ships.flatMap(({ inspections }) => inspections.map((id) => channel_type.INSPECTION_CHANNEL + id));
  }

  private async getMissingImageDocs(rows: readonly { readonly _id: string }[]): Promise<UploadedImage[]> {
    const documents = await Promise.all(rows.map(({ _id }) => this.database.getRecordById(_id, DocumentType.IMAGE)));
    return documents.filter((document) => document !== 'fail');
  }

  /** Asks the store itself: the in-memory copy lags behind a pull. */
  private async find<T extends KnownType>(selector: TypedSelector<T>): Promise<Stored<DocumentsByType[T]>[]> {
    const found = await this.database.getDataFromLocalDb(selector);
    if (found === 'fail') throw new Error('The store can not be read.');
    return found.docs;
  }
}

function profileChannel(): string {
  return channel_type.USERPROFILE_CHANNEL + AppConstants.USERNAME;
}
