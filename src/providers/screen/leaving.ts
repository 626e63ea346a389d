import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { isStoreLost } from '../store/open-store';
import { NavigationProvider } from './navigation';
import { Overlays } from './overlays';

const { TIT_CONFIRMATION, TXT_CANCEL, TXT_CONFIRM } = AppConstants.ALERT_TXT;

export type MayLeave = () => Promise<boolean>;

/** Entries that would be lost with the page that holds the element. */
interface Watch {
  readonly element: HTMLElement;
  readonly isUnsaved: () => boolean;
  readonly question: string | MayLeave;
}

/** Knows which pages hold unsaved entries, and asks before they are dropped. Pages use `askBeforeLeaving`. */
@Injectable({ providedIn: 'root' })
export class LeavingProvider {
  private readonly navigation = inject(NavigationProvider);
  private readonly overlays = inject(Overlays);
  private readonly watches = new Set<Watch>();
  private isAsking = false;

  constructor() {
    // The browser has its own question for a page that is reloaded or closed. Who stays must be able to save.
    window.addEventListener('beforeunload', (event) => {
      if (!isStoreLost() && [...this.watches].some(({ isUnsaved }) => isUnsaved())) event.preventDefault();
    });
  }

  /** Completes the registration with the way to end it. */
  watch(watch: Watch): () => void {
    this.watches.add(watch);
    return () => this.watches.delete(watch);
  }

  /** Loads the application anew without a question: the browser would put it to whoever comes next. */
  beginAnew(): void {
    this.watches.clear();
    location.reload();
  }

  /** Whether the page in view may be left; the user decides about unsaved entries. */
  async mayLeaveTop(): Promise<boolean> {
    const page = await this.navigation.topElement();
    return this.mayLeave(({ element }) => page?.contains(element) ?? false);
  }

  /** The same for all pages at once, beginning with the one in view. */
  async mayLeaveAll(): Promise<boolean> {
    return this.mayLeave(() => true);
  }

  /** A page's own question covers all that is unsaved on it. */
  private async mayLeave(isConcerned: (watch: Watch) => boolean): Promise<boolean> {
    if (this.isAsking) return false;
    this.isAsking = true;
    try {
      const top = await this.navigation.topElement();
      const unsaved = [...this.watches].filter((watch) => isConcerned(watch) && watch.isUnsaved());
      const questions = new Map(unsaved.reverse().map((watch) => [watch.element.closest('.ion-page'), watch.question]));
      for (const question of [...questions.values()]) {
        if (!(await this.ask(question))) return false;
      }
      return (await this.navigation.topElement()) === top;
    } finally {
      this.isAsking = false;
    }
  }

  private async ask(question: string | MayLeave): Promise<boolean> {
    if (typeof question === 'function') return question();
    return (await this.overlays.ask(TIT_CONFIRMATION, question, [TXT_CONFIRM, TXT_CANCEL])) === TXT_CONFIRM;
  }
}
