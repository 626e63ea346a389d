import { signal } from '@angular/core';

/**
 * Puts a signal under each value: it is read and written like any property, and whatever shows it redraws.
 * A list has to be replaced, not changed in place.
 */
export function overSignals<T extends object>(start: T): T {
  const values = {} as T;
  for (const [name, value] of Object.entries(start)) {
    const current = signal<unknown>(value);
    Object.defineProperty(values, name, { get: current, set: current.set, enumerable: true });
  }
  return values;
}
