import type { DocumentEnvelope } from '../../models/document';
import { Selector, matcher } from './selector';

/** Any document of the store, whatever fields its type adds. */
export type StoreDocument = DocumentEnvelope & Readonly<Record<string, unknown>>;

/** The type, and the fields in which documents name the one they belong to. */
const INDEXED = [
  'type',
  'ship_id',
  'shipid',
  'inspection_id',
  'location_id',
  'hazard_id',
  'sample_check_id',
  'sample_id',
  'visual_id',
] as const;

/** One document as the store now has it. */
export interface Change {
  readonly id: string;
  readonly deleted?: boolean;
  /** Absent when there is none any more. */
  readonly doc?: StoreDocument;
}

type Index = Map<unknown, Set<string>>;
const NONE: ReadonlySet<string> = new Set();

/**
 * Documents in memory, in the order in which they came: one that changes keeps its place. What they are looked up by is
 * indexed at the first query; a query hands out the documents themselves.
 */
export class DocumentCopy {
  private readonly byId = new Map<string, StoreDocument>();
  private readonly indexes = new Map<string, Index>();
  private list?: readonly StoreDocument[];

  get size(): number {
    return this.byId.size;
  }

  get all(): readonly StoreDocument[] {
    return (this.list ??= [...this.byId.values()]);
  }

  get ids(): string[] {
    return [...this.byId.keys()];
  }

  /** The documents of these ids, without those that there aren't. */
  read(ids: Iterable<string>): StoreDocument[] {
    const documents: StoreDocument[] = [];
    for (const id of ids) {
      const document = this.byId.get(id);
      if (document) documents.push(document);
    }
    return documents;
  }

  handleChange({ id, deleted, doc }: Change): void {
    if (doc && !deleted) this.set(doc);
    else this.delete(id);
  }

  set(document: StoreDocument): void {
    const isNew = !this.byId.has(document._id);
    this.byId.set(document._id, document);
    this.list = undefined;
    for (const [field, index] of this.indexes) {
      const ids = idsOf(index, document[field]);
      // A document that moves to another value would come last there: the next query builds the index anew.
      if (isNew) ids.add(document._id);
      else if (!ids.has(document._id)) this.indexes.delete(field);
    }
  }

  private delete(id: string): void {
    const document = this.byId.get(id);
    if (!document) return;
    this.byId.delete(id);
    this.list = undefined;
    for (const [field, index] of this.indexes) idsOf(index, document[field]).delete(id);
  }

  find(selector: Selector): StoreDocument[] {
    return this.candidates(selector).filter(matcher(selector));
  }

  /** The fewest documents that an index names for the selector, else all. */
  private candidates(selector: Selector): readonly StoreDocument[] {
    const { _id: id } = selector;
    if (typeof id === 'string') return this.read([id]);
    let fewest: ReadonlySet<string> | undefined;
    for (const field of INDEXED) {
      const value = selector[field];
      if (typeof value !== 'string') continue;
      const ids = this.index(field).get(value) ?? NONE;
      if (!fewest || ids.size < fewest.size) fewest = ids;
    }
    return fewest ? this.read(fewest) : this.all;
  }

  private index(field: string): Index {
    const known = this.indexes.get(field);
    if (known) return known;
    const index: Index = new Map();
    for (const document of this.byId.values()) idsOf(index, document[field]).add(document._id);
    this.indexes.set(field, index);
    return index;
  }
}

function idsOf(index: Index, value: unknown): Set<string> {
  const known = index.get(value);
  if (known) return known;
  const ids = new Set<string>();
  index.set(value, ids);
  return ids;
}
