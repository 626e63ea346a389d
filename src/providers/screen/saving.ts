import { Injectable, inject, signal } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Refused, isRefused } from '../store/refusals';
import { Refusal } from '../server/refusal';
import { AppManagerProvider } from './app-manager';
import { Events } from './events';
import { Overlays } from './overlays';

const REASONS: Partial<Record<Refused, string>> = {
  deleted: 'Somebody has deleted this record meanwhile. Nothing was saved.',
  full: 'There is no space left on this device. Nothing was saved: free some space, then try again.',
};

/** What the save has made, or `true` when it makes nothing. */
type Outcome<T> = T extends Refused | Refusal ? never : T extends undefined | '' ? true : T;

/** Runs the saves of all screens: one at a time, under the loader, and never a refusal that goes unsaid. */
@Injectable({ providedIn: 'root' })
export class Saving {
  private readonly appManager = inject(AppManagerProvider);
  private readonly events = inject(Events);
  private readonly overlays = inject(Overlays);
  private readonly running = signal(false);
  readonly isRunning = this.running.asReadonly();

  constructor() {
    // Some phones leave the cursor in its field: what is typed there during a save would be neither stored nor kept.
    document.addEventListener('beforeinput', (event) => this.running() && event.preventDefault());
  }

  /**
   * Hands back what the save has made. Without that nothing was stored, and the user has been told why, by `failure` where
   * the store gives no reason that a person can act on; a press during another save does nothing. A save that has its own
   * reason to refuse completes with a `Refusal`.
   */
  async run<T>(
    save: () => Promise<T>,
    failure: string = AppConstants.ErrorMessage.SOME_THING_WRONG,
  ): Promise<Outcome<T> | undefined> {
    if (this.running()) return undefined;
    this.running.set(true);
    const result = await this.appManager.during(save).catch((): Refused => 'fail');
    this.running.set(false);
    void this.overlays.holdBackDoubleTap();
    if (result instanceof Refusal) await this.appManager.tell(result);
    else if (isRefused(result)) this.appManager.showFailure(REASONS[result] ?? failure);
    else this.events.publish('saved');
    return result instanceof Refusal || isRefused(result) ? undefined : ((result || true) as Outcome<T>);
  }
}
