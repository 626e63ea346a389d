import { Injectable, effect, inject, untracked } from '@angular/core';
import { NavigationProvider } from '../providers/screen/navigation';
import { PAGE_ADDRESSES } from './page-addresses';

/**
 * Keeps the browser's address and back button in step with the pages. The address tells which page is in view; it never
 * chooses one.
 *
 * The browser's history holds two entries of ours: the first page, and whatever one can go back from. Going back from the upper
 * one is passed on as the device's back button, which knows what to ask and what to close.
 */
@Injectable({ providedIn: 'root' })
export class BrowserAddress {
  private readonly navigation = inject(NavigationProvider);
  /** The browser moves between the entries a moment after it is told to. */
  private isMoving = false;

  constructor() {
    // The first page may open with a dialog: the entry beneath that one is ours all the same.
    history.replaceState({ isAbove: isUpperEntry() }, '');
    window.addEventListener('popstate', () => this.entryChanged());
    effect(() => {
      if (this.navigation.pages().length === 0) return;
      this.isAboveRoot();
      untracked(() => this.follow());
    });
  }

  private follow(): void {
    if (this.isMoving) return;
    const isAbove = this.isAboveRoot();
    if (isAbove === isUpperEntry()) history.replaceState({ isAbove }, '', this.address());
    else if (isAbove) history.pushState({ isAbove }, '', this.address());
    else this.move('back');
  }

  private entryChanged(): void {
    // An address that somebody has typed makes an entry without our note.
    if (!history.state) return this.move('back');
    const wasMoved = this.isMoving;
    this.isMoving = false;
    if (wasMoved || isUpperEntry() || !this.isAboveRoot()) return this.follow();
    this.move('forward');
    document.dispatchEvent(new Event('backbutton'));
  }

  private move(direction: 'back' | 'forward'): void {
    this.isMoving = true;
    history[direction]();
  }

  private isAboveRoot(): boolean {
    return this.navigation.isAway();
  }

  private address(): string {
    const page = this.navigation.pages().at(-1);
    return new URL(page ? `#/${PAGE_ADDRESSES[page]}` : '', document.baseURI).href;
  }
}

function isUpperEntry(): boolean {
  return (history.state as { isAbove?: boolean } | null)?.isAbove ?? false;
}
