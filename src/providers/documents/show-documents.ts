import { ElementRef, effect, inject, signal, untracked } from '@angular/core';
import { shared } from '../store/turns';
import { DbHelperProvider } from './db-helper';

/**
 * For the constructor of a page: loads what it shows whenever it comes into view, and when documents change meanwhile. One
 * load follows the other. `hasEntered` tells the first kind, for what only the server knows.
 */
export function showDocuments(load: (hasEntered: boolean) => Promise<void>): void {
  const { changes } = inject(DbHelperProvider);
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  const isInView = signal(false);
  let hasEntered = false;
  nativeElement.addEventListener('ionViewWillEnter', () => {
    hasEntered = true;
    isInView.set(true);
  });
  nativeElement.addEventListener('ionViewWillLeave', () => isInView.set(false));
  const loadNext = shared(async () => {
    const isEntry = hasEntered;
    hasEntered = false;
    await load(isEntry);
  });
  effect(() => {
    changes();
    if (isInView()) void untracked(loadNext);
  });
}
