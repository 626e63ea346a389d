/** A new list with the greatest value of the field first; equal ones keep their order. */
export function sortDatawithKey<T>(records: readonly T[], key: keyof T): T[] {
  return [...records].sort((a, b) => Number(a[key] < b[key]) - Number(a[key] > b[key]));
}

/** A new list with the smallest value of the field first; texts compare by character code. */
export function inOrderOf<T>(key: keyof T, records: readonly T[]): T[] {
  return [...records].sort((a, b) => Number(a[key] > b[key]) - Number(a[key] < b[key]));
}

/** The records that share a key, in the order in which the keys first occur. */
export function groupedBy<T>(keyOf: (record: T) => string, records: readonly T[]): Map<string, T[]> {
  const groups = new Map<string, T[]>();
  for (const record of records) {
    const group = groups.get(keyOf(record));
    if (group) group.push(record);
    else groups.set(keyOf(record), [record]);
  }
  return groups;
}

export function sortData<T extends { cdt: string }>(records: readonly T[]): T[] {
  return sortDatawithKey(records, 'cdt');
}

/** The entries of a text that has commas between them. */
export function betweenCommas(text: string): string[] {
  const entries = text.split(',').map((entry) => entry.trim());
  return entries.filter(Boolean);
}

/** The entries of a list. Servers and other versions may have written one text or number in its place, or nothing. */
export function listOf(value: unknown): readonly unknown[] {
  if (Array.isArray(value)) return value;
  return typeof value === 'string' || typeof value === 'number' ? betweenCommas(String(value)) : [];
}
