import { Injectable, effect, inject, untracked } from '@angular/core';
import { NavigationProvider } from '../providers/navigation/navigation';
import { PAGE_REGISTRY } from './page-registry';

/**
 * Keeps the browser's address and back button in step with the pages. The address tells which page is in view; it never
 * chooses one.
 *
 * The browser's history holds two entries of ours: the root page, and whatever lies above it. Going back from the upper
 * one is passed on as the device's back button, which knows what to ask and what to close.
 */
@Injectable({ providedIn: 'root' })
export class BrowserAddress {
  private readonly navigation = inject(NavigationProvider);

  constructor() {
    window.addEventListener('popstate', () => this.entryChanged());
    effect(() => {
      if (this.navigation.pages().length === 0) return;
      const isAbove = this.isAboveRoot();
      untracked(() => this.show(isAbove));
    });
  }

  private show(isAbove: boolean): void {
    if (isAbove && !isUpperEntry()) history.pushState({ isAbove }, '', this.address());
    else if (!isAbove && isUpperEntry()) history.back();
    else history.replaceState({ isAbove }, '', this.address());
  }

  /** The user went back or forward, or this class did. */
  private entryChanged(): void {
    const isAbove = this.isAboveRoot();
    if (isAbove === isUpperEntry()) {
      history.replaceState({ isAbove }, '', this.address());
    } else if (isAbove) {
      history.forward();
      document.dispatchEvent(new Event('backbutton'));
    } else {
      history.back();
    }
  }

  private isAboveRoot(): boolean {
    return this.navigation.pages().length + this.navigation.overlays() > 1;
  }

  private address(): string {
    const page = this.navigation.pages().at(-1);
    return new URL(page ? `#/${PAGE_REGISTRY[page].segment}` : '', document.baseURI).href;
  }
}

function isUpperEntry(): boolean {
  return (history.state as { isAbove?: boolean } | null)?.isAbove ?? false;
}
