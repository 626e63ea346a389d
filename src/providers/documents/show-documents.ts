import { ElementRef, type Signal, effect, inject, signal, untracked } from '@angular/core';
import { shared } from '../store/turns';
import { DbHelperProvider } from './db-helper';

/**
 * For a page: loads what it shows whenever it comes into view, and when documents change meanwhile. One load follows the
 * other. `hasEntered` tells the first kind, for what only the server knows. Answers whether the first load is still on its
 * way: a page that has nothing to show after that, whatever has happened, can say so.
 */
export function showDocuments(load: (hasEntered: boolean) => Promise<void>): Signal<boolean> {
  const { changes } = inject(DbHelperProvider);
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  const isInView = signal(false);
  const isLoading = signal(true);
  let hasEntered = false;
  nativeElement.addEventListener('ionViewWillEnter', () => {
    hasEntered = true;
    isInView.set(true);
  });
  nativeElement.addEventListener('ionViewWillLeave', () => isInView.set(false));
  const loadNext = shared(async () => {
    const isEntry = hasEntered;
    hasEntered = false;
    await load(isEntry).catch(reportError);
    isLoading.set(false);
  });
  effect(() => {
    changes();
    if (isInView()) void untracked(loadNext);
  });
  return isLoading.asReadonly();
}
