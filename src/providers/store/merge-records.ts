import { LabResultsData } from '../../models/app-constants/check-results';
import type { DocumentEnvelope } from '../../models/document';
import { listOf } from '../formats/lists';
import { decisionsOf, timesOfDecisions } from './survey-answers';

export type Fields = Readonly<Record<string, unknown>>;
type Timed = Fields & Pick<DocumentEnvelope, 'changed_at'>;
type List = readonly unknown[];

/** Lists that begin with so many places, each of which means something of its own. */
const PLACES: Readonly<Record<string, number>> = {
  supporting_documents: 4,
  photos: Infinity,
  last_accessed_ships: Infinity,
};

/** Fields that mean something only together: quantities with their units, scores with what they add up to. */
const TOGETHER: readonly (readonly string[])[] = [
  ['quantity', 'q_unit'],
  ['qty_component', 'qty_component_unit'],
  ['qty_hazard_material', 'qty_hazard_material_unit'],
  [
    ...['product_type', 'condition', 'surface_treatment', 'fibre_type', 'accessibility'],
    ...['risk_classification', 'risk_level_assessment'],
  ],
];

/**
 * When each field was last changed, once `next` has taken the current record's place. A part of a record within the record
 * has a time of its own: "general_details.deck". `written` holds the fields that the change names.
 */
export function timesAfter(
  { changed_at, ...current }: Timed,
  next: Fields,
  written: object = {},
): Readonly<Record<string, number>> {
  const clock = Date.now();
  const latest = Math.max(...Object.values(changed_at ?? {}));
  // Two who change apart what comes from a clock that is ahead get times of their own: the same one stands for one change.
  const now = clock > latest ? clock : latest + 1 + (clock % 1000);
  const { changed_at: _, ...fields } = next;
  const changed = Object.fromEntries(changedFields(current, fields).map((path) => [path, now]));
  return { ...changed_at, ...timesOfDecisions(written, now), ...changed };
}

function changedFields(current: Fields, next: Fields): string[] {
  return Object.keys({ ...current, ...next }).flatMap((name) => {
    const [before, after] = [current[name], next[name]];
    if (isSame(before, after)) return [];
    const parts = isRecord(before) && isRecord(after) ? changedFields(before, after) : [];
    return [name, ...parts.map((part) => `${name}.${part}`)];
  });
}

/** By how much the second record's change of one of these fields came after the first one's. */
type Lead = (paths: readonly string[]) => number;

/**
 * Brings two records together that were made of the same one apart. Each field keeps what either side made of it; where
 * both changed the same, or what belongs together, the later change counts, or the first record's when neither has a time.
 */
export function mergeRecords(base: Fields, one: Timed, other: Timed): Fields {
  const { changed_at: oneTimes, ...first } = one;
  const { changed_at: theirTimes, ...second } = other;
  // Servers write "null" for what they don't know.
  const [times, otherTimes] = [oneTimes ?? {}, theirTimes ?? {}];
  const leadOf: Lead = (paths) => latest(otherTimes, paths) - latest(times, paths);
  const later = Object.entries(otherTimes).filter(([path]) => leadOf([path]) > 0);
  const merged = mergeFields(base, first, second, leadOf);
  return {
    ...merged,
    ...decisionsOf(merged, base, one, other),
    changed_at: { ...times, ...Object.fromEntries(later) },
  };
}

function latest(times: Readonly<Record<string, number>>, paths: readonly string[]): number {
  return Math.max(...paths.map((path) => times[path] ?? 0));
}

/** A part without times of its own counts as changed with the whole. */
function mergeFields(base: Fields, one: Fields, other: Fields, leadOf: Lead, leadOfWhole = 0): Fields {
  const merged = Object.keys({ ...one, ...other }).map((name) => {
    const together = TOGETHER.find((names) => names.includes(name)) ?? [name];
    const lead = leadOf(together) || leadOfWhole;
    const [before, mine, theirs] = [base[name], one[name], other[name]];
    if (isRecord(mine) && isRecord(theirs)) {
      const leadOfParts: Lead = (parts) => leadOf(parts.map((part) => `${name}.${part}`));
      return [name, mergeFields(isRecord(before) ? before : {}, mine, theirs, leadOfParts, lead)] as const;
    }
    const [newer, older] = lead > 0 ? [theirs, mine] : [mine, theirs];
    const isDisputed = together.length > 1 && [one, other].every((side) => together.some(differs(base, side)));
    return [name, isDisputed ? newer : mergeValue(name, before, newer, older)] as const;
  });
  return Object.fromEntries(merged.filter(([, value]) => value !== undefined));
}

function differs(base: Fields, side: Fields): (name: string) => boolean {
  return (name) => !isSame(base[name] ?? '', side[name] ?? '');
}

function mergeValue(name: string, base: unknown, newer: unknown, older: unknown): unknown {
  if (isSame(newer, older) || isSame(base, older)) return newer;
  // Whoever saves a sample again has its result awaited, and knows nothing of one that has come meanwhile.
  const saysNothing = newer === '' || (name === 'check_result' && newer === LabResultsData.PENDING);
  if (isSame(base, newer) || (base === undefined && saysNothing)) return older;
  if (!Array.isArray(newer) && !Array.isArray(older)) return newer;
  return mergeLists(PLACES[name] ?? 0, listOf(base), listOf(newer), listOf(older));
}

function mergeLists(places: number, base: List, newer: List, older: List): List {
  const length = Math.min(places, Math.max(newer.length, older.length));
  const placed = Array.from({ length }, (_, place) => mergeValue('', base[place], newer[place], older[place]));
  const further = mergeEntries(base.slice(places), newer.slice(places), older.slice(places));
  const end = further.length ? length : placed.findLastIndex((entry) => entry !== undefined) + 1;
  return [...placed.slice(0, end).map((entry) => entry ?? ''), ...further];
}

/** Without what either side removed, and with what either added. */
function mergeEntries(base: List, newer: List, older: List): List {
  const kept = newer.filter((entry) => includes(older, entry) || !includes(base, entry));
  const added = older.filter((entry) => !includes(newer, entry) && !includes(base, entry));
  return [...kept, ...added];
}

function includes(list: List, wanted: unknown): boolean {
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
