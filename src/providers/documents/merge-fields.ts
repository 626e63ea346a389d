export type Fields = Readonly<Record<string, unknown>>;

/** Lists in which each place means something of its own. */
const SLOTS: readonly string[] = ['supporting_documents', 'photos'];

/**
 * Brings two records together that were made of the same one apart. Each field keeps what either side made of it; where
 * both changed the same, the newer one counts.
 */
export function mergeFields(base: Fields, newer: Fields, older: Fields): Fields {
  const merged: [string, unknown][] = [];
  for (const name of new Set([...Object.keys(newer), ...Object.keys(older)])) {
    const value = mergeValue(name, base[name], newer[name], older[name]);
    if (value !== undefined) merged.push([name, value]);
  }
  return Object.fromEntries(merged);
}

function mergeValue(name: string, base: unknown, newer: unknown, older: unknown): unknown {
  if (isSame(newer, older) || isSame(base, older)) return newer;
  if (isSame(base, newer)) return older;
  if (Array.isArray(newer) && Array.isArray(older)) {
    const merge = SLOTS.includes(name) ? mergeSlots : mergeLists;
    return merge(Array.isArray(base) ? base : [], newer, older);
  }
  if (isRecord(newer) && isRecord(older)) return mergeFields(isRecord(base) ? base : {}, newer, older);
  return newer;
}

/** Without what either side removed, and with what either added. */
function mergeLists(base: readonly unknown[], newer: readonly unknown[], older: readonly unknown[]): unknown[] {
  const kept = newer.filter((entry) => includes(older, entry) || !includes(base, entry));
  const added = older.filter((entry) => !includes(newer, entry) && !includes(base, entry));
  return [...kept, ...added];
}

function mergeSlots(base: readonly unknown[], newer: readonly unknown[], older: readonly unknown[]): unknown[] {
  const length = Math.max(newer.length, older.length);
  const merged = Array.from({ length }, (_, place) => mergeValue('', base[place], newer[place], older[place]));
  while (merged.length && merged.at(-1) === undefined) merged.pop();
  return merged.map((entry) => entry ?? '');
}

function includes(list: readonly unknown[], wanted: unknown): boolean {
  return list.some((entry) => isSame(entry, wanted));
}

export function isSame(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, index) => isSame(entry, other[index]));
  }
  if (!isRecord(one) || !isRecord(other)) return false;
  const names = new Set([...Object.keys(one), ...Object.keys(other)]);
  return [...names].every((name) => isSame(one[name], other[name]));
}

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
