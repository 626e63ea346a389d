import type { DocumentEnvelope } from '../../models/document';

export type Fields = Readonly<Record<string, unknown>>;
type Timed = Fields & Pick<DocumentEnvelope, 'changed_at'>;

/** Lists in which each place means something of its own. */
const SLOTS: readonly string[] = ['supporting_documents', 'photos', 'last_accessed_ships'];

/** When each field was last changed, once `next` has taken the current record's place. */
export function timesAfter({ changed_at = {}, ...current }: Timed, next: Fields): Readonly<Record<string, number>> {
  const now = Math.max(Date.now(), ...Object.values(changed_at).map((time) => time + 1));
  const names = Object.keys({ ...current, ...next }).filter((name) => name !== 'changed_at');
  const changed = names.filter((name) => !isSame(current[name], next[name]));
  return { ...changed_at, ...Object.fromEntries(changed.map((name) => [name, now])) };
}

/**
 * Brings two records together that were made of the same one apart. Each field keeps what either side made of it; where
 * both changed the same, the later change counts, or the first record's when neither has a time.
 */
export function mergeRecords(base: Fields, one: Timed, other: Timed): Fields {
  const changed_at = { ...one.changed_at };
  const names = Object.keys({ ...one, ...other, ...one.changed_at, ...other.changed_at });
  const merged = names.map((name) => {
    const time = other.changed_at?.[name] ?? 0;
    if (time <= (changed_at[name] ?? 0)) return [name, mergeValue(name, base[name], one[name], other[name])] as const;
    changed_at[name] = time;
    return [name, mergeValue(name, base[name], other[name], one[name])] as const;
  });
  return withoutAbsent([...merged, ['changed_at', changed_at]]);
}

function mergeValue(name: string, base: unknown, newer: unknown, older: unknown): unknown {
  if (isSame(newer, older) || isSame(base, older)) return newer;
  if (isSame(base, newer) || (base === undefined && newer === '')) return older;
  if (Array.isArray(newer) || Array.isArray(older)) {
    const merge = SLOTS.includes(name) ? mergeSlots : mergeLists;
    return merge(listOf(base), listOf(newer), listOf(older));
  }
  if (isRecord(newer) && isRecord(older)) return mergeParts(isRecord(base) ? base : {}, newer, older);
  return newer;
}

function mergeParts(base: Fields, newer: Fields, older: Fields): Fields {
  const names = Object.keys({ ...newer, ...older });
  return withoutAbsent(names.map((name) => [name, mergeValue(name, base[name], newer[name], older[name])]));
}

/** The server writes some lists as one text with commas between. */
function listOf(value: unknown): readonly unknown[] {
  if (Array.isArray(value)) return value;
  return typeof value === 'string' ? value.split(',').filter(Boolean) : [];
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

function isSame(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, index) => isSame(entry, other[index]));
  }
  if (!isRecord(one) || !isRecord(other)) return false;
  return Object.keys({ ...one, ...other }).every((name) => isSame(one[name], other[name]));
}

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function withoutAbsent(fields: readonly (readonly [string, unknown])[]): Fields {
  return Object.fromEntries(fields.filter(([, value]) => value !== undefined));
}
