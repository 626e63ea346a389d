import { Injectable, signal } from '@angular/core';

/** The kinds of synchronisation run, named after who starts them. */
export type SyncKind = 'dashboard' | 'dashboardIndividualSync' | 'Logout' | 'ASSIGN' | 'syncMissingImages';

/** Exchanges documents with the server; one run at a time. */
@Injectable({ providedIn: 'root' })
export class Sync1Provider {
  private readonly percentage = signal('');
  private readonly kind = signal<SyncKind>('dashboard');
  private readonly inProcess = signal(false);
  private readonly initialDone = signal(false);
  private readonly profilePullStarted = signal(false);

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

  set syncInitiatedName(kind: SyncKind) {
    this.kind.set(kind);
  }

  /** A run is under way: nobody else may start one. */
  get syncIsInProcess(): boolean {
    return this.inProcess();
  }

  set syncIsInProcess(inProcess: boolean) {
    this.inProcess.set(inProcess);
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

  set userProfileDocSynStarted(started: boolean) {
    this.profilePullStarted.set(started);
  }
}
