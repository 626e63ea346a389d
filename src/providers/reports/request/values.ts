import { NO_DECK } from '../../../models/locations/location-sections';
import type { StoredNumber } from '../report-data';

/** What stands in documents, and in place of missing ones, for a value that isn't there. */
const MISSING: readonly unknown[] = [null, undefined, 'null', 'fail'];

type Present<V> = Exclude<V, null | undefined>;

/** A field as it is stored; the empty text when it is missing, or its whole record. */
export function getKeyValue<T extends object, K extends keyof T>(
  field: K,
  record: T | string | undefined,
): Present<T[K]> | '' {
  return holds(field, record) ? (record[field] as Present<T[K]>) : '';
}

/** Tells a text that somebody has left empty from one that is missing. */
export function holds<T extends object>(field: keyof T, record: T | string | undefined): record is T {
  return typeof record === 'object' && record !== null && !MISSING.includes(record[field]);
}

export function getDeckValue(details: { readonly deck: string } | undefined): string {
  const deck = getKeyValue('deck', details);
  return deck === NO_DECK ? '' : deck;
}

/** The number of a status or a result. */
export function codeOf(value: StoredNumber): number | undefined {
  return value === '' || value == null ? undefined : Number(value);
}

export function wholeNumber(value: StoredNumber): number {
  const number = Number(value);
  return Number.isInteger(number) ? number : 0;
}
