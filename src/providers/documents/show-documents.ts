import { ElementRef, effect, inject, signal, untracked } from '@angular/core';
import { DbHelperProvider } from './db-helper';

/** For the constructor of a page: loads what it shows whenever it comes into view, and when documents change meanwhile. */
export function showDocuments(load: () => Promise<void>): void {
  const { changes } = inject(DbHelperProvider);
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  const isInView = signal(false);
  nativeElement.addEventListener('ionViewWillEnter', () => isInView.set(true));
  nativeElement.addEventListener('ionViewWillLeave', () => isInView.set(false));
  effect(() => {
    changes();
    if (isInView()) void untracked(load);
  });
}
