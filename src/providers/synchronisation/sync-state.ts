import { signal } from '@angular/core';

/** The kinds of synchronisation run, named after who starts them. */
export type SyncKind = 'dashboard' | 'dashboardIndividualSync' | 'Logout' | 'ASSIGN' | 'syncMissingImages';

/** What screens show of a synchronisation, and what they look at before they start one. */
export abstract class SyncState {
  private readonly percentage = signal('');
  private readonly kind = signal<SyncKind>('dashboard');
  private readonly inProcess = signal(false);
  private readonly initialDone = signal(false);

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

  /**
   * A run is under way or about to start. Whoever finds it free and goes on to start a run sets it at once; the end of
   * the run frees it.
   */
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
}
