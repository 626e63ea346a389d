import { Signal, computed, effect, signal } from '@angular/core';

const BATCH = 10;

/**
 * A long list as it is drawn: the first entries at once, the others a few at a time, so that the screen reacts meanwhile.
 * An entry that has been drawn stays; a list that changes goes on from there.
 */
export function inBatches<T>(list: Signal<readonly T[]>): Signal<readonly T[]> {
  const drawn = signal(BATCH);
  effect(() => {
    if (drawn() < list().length) requestAnimationFrame(() => drawn.update((count) => count + BATCH));
  });
  return computed(() => list().slice(0, drawn()));
}
