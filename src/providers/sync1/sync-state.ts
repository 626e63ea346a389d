import { signal } from '@angular/core';

/** The kinds of synchronisation run, named after who starts them. */
export type SyncKind = 'dashboard' | 'dashboardIndividualSync' | 'Logout' | 'ASSIGN' | 'syncMissingImages';

/** What screens show of a synchronisation, and what they look at before they start one. */
export abstract class SyncState {
  private readonly percentage = signal('');
  private readonly kind = signal<SyncKind>('dashboard');
  private readonly isTaken = signal(false);
  private readonly initialDone = signal(false);
  private readonly profilePullStarted = signal(false);
  protected readonly isRunning = signal(false);

  /** Ship channels of the current run, or of the last one. */
  shipsNeedsToSync: readonly string[] = [];

  /** Progress of the current run: a whole number with "%", or the empty text. */
  get syncpercentage(): string {
    return this.percentage();
  }

  setPercentage(percentage: number | string): void {
    this.percentage.set(percentage === '' ? '' : `${percentage}%`);
  }

  /** Kind of the current run, or of the last one. */
  get syncInitiatedName(): SyncKind {
    return this.kind();
  }

  protected set syncInitiatedName(kind: SyncKind) {
    this.kind.set(kind);
  }

  /** A run is under way or about to start: nobody else may start one. */
  get syncIsInProcess(): boolean {
    return this.isTaken() || this.isRunning();
  }

  /** Set by whoever finds it free and goes on to start a run; the end of the run frees it. */
  set syncIsInProcess(isTaken: boolean) {
    this.isTaken.set(isTaken);
  }

  /** The first run after the login has ended. */
  get initialSyncDone(): boolean {
    return this.initialDone();
  }

  set initialSyncDone(done: boolean) {
    this.initialDone.set(done);
  }

  /** A pull of the user's own profile is under way. */
  get userProfileDocSynStarted(): boolean {
    return this.profilePullStarted();
  }

  protected set userProfileDocSynStarted(started: boolean) {
    this.profilePullStarted.set(started);
  }
}
