import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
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
    // The browser has its own question for a page that is reloaded or closed.
    window.addEventListener('beforeunload', (event) => {
      if ([...this.watches].some(({ isUnsaved }) => isUnsaved())) event.preventDefault();
    });
  }

  /** Completes the registration with the way to end it. */
  watch(watch: Watch): () => void {
    this.watches.add(watch);
    return () => this.watches.delete(watch);
  }

  /** Whether the page in view may be left; the user decides about unsaved entries. */
  async mayLeaveTop(): Promise<boolean> {
    if (this.isAsking) return false;
    this.isAsking = true;
    try {
      const page = await this.navigation.topElement();
      const unsaved = [...this.watches].find(({ element, isUnsaved }) => page?.contains(element) && isUnsaved());
      if (!unsaved) return true;
      const mayLeave = await this.ask(unsaved.question);
      return mayLeave && (await this.navigation.topElement()) === page;
    } finally {
      this.isAsking = false;
    }
  }

  private async ask(question: string | MayLeave): Promise<boolean> {
    if (typeof question === 'function') return question();
    return (await this.overlays.ask(TIT_CONFIRMATION, question, [TXT_CONFIRM, TXT_CANCEL])) === TXT_CONFIRM;
  }
}
