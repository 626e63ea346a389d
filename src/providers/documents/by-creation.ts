export type Order = 'asc' | 'desc';

/** A new list by time of creation; documents of the same time keep their order, whichever way it is sorted. */
export function byCreation<T extends { readonly cdt?: string }>(documents: readonly T[], order: Order = 'asc'): T[] {
  const direction = order === 'desc' ? -1 : 1;
  return [...documents].sort(({ cdt: a = '' }, { cdt: b = '' }) => (a === b ? 0 : a < b ? -direction : direction));
}
