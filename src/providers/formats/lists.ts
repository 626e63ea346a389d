interface ShipEntry {
  readonly record: { readonly ship_name: string };
}

/** A new list with the greatest value of the field first; equal ones keep their order. */
export function sortDatawithKey<T>(records: readonly T[], key: keyof T): T[] {
  return [...records].sort((a, b) => Number(a[key] < b[key]) - Number(a[key] > b[key]));
}

/** A new list with the smallest value of the field first; texts compare by character code. */
export function inOrderOf<T>(key: keyof T, records: readonly T[]): T[] {
  return [...records].sort((a, b) => Number(a[key] > b[key]) - Number(a[key] < b[key]));
}

export function sortData<T extends { cdt: string }>(records: readonly T[]): T[] {
  return sortDatawithKey(records, 'cdt');
}

/** The entries of which the ship's name holds the search text. */
export function filterItems<T extends ShipEntry>(searchText: string, entries: readonly T[]): T[] {
  return entries.filter(({ record }) => record.ship_name.toLowerCase().includes(searchText.toLowerCase()));
}
