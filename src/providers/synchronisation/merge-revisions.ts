import { DocumentType } from '../../models/app-constants/document-types';
import type { StoreDocument } from '../documents/document-copy';

type Merge = (values: readonly unknown[]) => unknown;

/** By type, the fields to which several people add at the same time: they keep what every one of them wrote. */
const MERGED_FIELDS: Readonly<Record<string, Readonly<Record<string, Merge>>>> = {
  [DocumentType.SHIP]: { inspections: union, client: firstFilled, general_details: firstFilled, last_sync: latest },
  [DocumentType.USER_PROFILE]: { user_channels: union },
  [DocumentType.LOCATION]: { expected_hazard_materials: union },
};

/**
 * Makes one record of revisions that were written apart: the one changed last, with what the others add to it. Every
 * device makes the same of the same revisions.
 */
export function mergeRevisions(revisions: readonly StoreDocument[]): StoreDocument {
  const sorted = [...revisions].sort(byChange);
  const newest = sorted[0] as StoreDocument;
  const merged: Record<string, unknown> = {};
  for (const [name, merge] of Object.entries(MERGED_FIELDS[newest.type] ?? {})) {
    const values = sorted.map((revision) => revision[name]).filter((value) => value !== undefined);
    if (values.length) merged[name] = merge(values);
  }
  return { ...newest, ...merged };
}

/** The one that was changed last first; what was changed at the same time by revision. */
function byChange(a: StoreDocument, b: StoreDocument): number {
  const [mdtOfA = '', mdtOfB = ''] = [a.mdt, b.mdt];
  if (mdtOfA !== mdtOfB) return mdtOfA < mdtOfB ? 1 : -1;
  return parseInt(b._rev) - parseInt(a._rev) || (a._rev < b._rev ? 1 : -1);
}

/** The server may have written a list as one text with commas between. */
function union(values: readonly unknown[]): string[] {
  const entries = values.flatMap((value) => (typeof value === 'string' ? value.split(',') : (value as string[])));
  return [...new Set(entries.filter(Boolean))];
}

function firstFilled([newest, ...others]: readonly unknown[]): unknown {
  return newest || (others.find(Boolean) ?? newest);
}

/** Times in ISO 8601; their offsets may differ. */
function latest(values: readonly unknown[]): unknown {
  const time = (value: unknown) => Date.parse(String(value)) || 0;
  return values.reduce((best, value) => (time(value) > time(best) ? value : best));
}
