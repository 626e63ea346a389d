import { Signal, computed, effect, inject, signal } from '@angular/core';
import { NavigationProvider } from './navigation';

const BATCH = 10;

/**
 * A long list as it is drawn: the first entries at once, the others a few at a time once the page stands, so that it comes
 * soon and reacts meanwhile. An entry that has been drawn stays; a list that changes goes on from there.
 */
export function inBatches<T>(list: Signal<readonly T[]>, atOnce = () => BATCH): Signal<readonly T[]> {
  const { isMoving } = inject(NavigationProvider);
  const added = signal(0);
  const drawn = computed(() => list().slice(0, atOnce() + added()));
  effect(() => {
    const mayGoOn = drawn().length < list().length && !isMoving();
    if (mayGoOn) requestAnimationFrame(() => added.update((count) => count + BATCH));
  });
  return drawn;
}
