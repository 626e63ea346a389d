import type { DocumentEnvelope, Stored } from '../../models/document';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';
import { Selector, TypedSelector, matcher } from './selector';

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

/** Where a document stands in the copy; it stays there while the document changes. */
interface Place {
  document: StoreDocument;
  /** The values under which indexes list it, by field: a reader may have edited the document. */
  readonly listed: Record<string, unknown>;
}

type Index = Map<unknown, Set<Place>>;
const NONE: ReadonlySet<Place> = new Set();

/**
 * Documents in memory, in the order in which they came: one that changes keeps its place. What they are looked up by is
 * indexed at the first query; a query hands out the documents themselves.
 */
export class DocumentCopy {
  private readonly places = new Map<string, Place>();
  private readonly indexes = new Map<string, Index>();
  private list?: readonly StoreDocument[];

  /** `shown` makes of a stored document what readers get. */
  constructor(private readonly shown: (document: StoreDocument) => StoreDocument = (document) => document) {}

  get size(): number {
    return this.places.size;
  }

  get all(): readonly StoreDocument[] {
    return (this.list ??= Array.from(this.places.values(), ({ document }) => document));
  }

  get ids(): string[] {
    return [...this.places.keys()];
  }

  get<T extends KnownType>(id: string, type: T): Stored<DocumentsByType[T]> | undefined;
  get(id: string): StoreDocument | undefined;
  get(id: string, type?: string): StoreDocument | undefined {
    const document = this.places.get(id)?.document;
    return !type || document?.type === type ? document : undefined;
  }

  /** The documents of these ids, without those that there aren't. */
  read(ids: Iterable<string>): StoreDocument[] {
    const documents: StoreDocument[] = [];
    for (const id of ids) {
      const place = this.places.get(id);
      if (place) documents.push(place.document);
    }
    return documents;
  }

  find<T extends KnownType>(selector: TypedSelector<T>): Stored<DocumentsByType[T]>[];
  find(selector: Selector): StoreDocument[];
  find(selector: Selector): StoreDocument[] {
    return this.candidates(selector).filter(matcher(selector));
  }

  handleChange({ id, deleted, doc }: Change): void {
    this.list = undefined;
    const place = this.places.get(id);
    if (!doc || deleted) return this.remove(id, place);
    const document = this.shown(doc);
    if (place) this.replace(place, document);
    else this.append(id, document);
  }

  /** Adds the documents of a JSON array. */
  takeText(text: string): void {
    for (const doc of JSON.parse(text) as StoreDocument[]) this.handleChange({ id: doc._id, doc });
  }

  /** In ascending order of ids. */
  sort(): void {
    const { ids } = this;
    if (ids.every((id, index) => index === 0 || (ids[index - 1] as string) < id)) return;
    const sorted = ids.sort().map((id) => [id, this.places.get(id) as Place] as const);
    this.places.clear();
    for (const [id, place] of sorted) this.places.set(id, place);
    this.indexes.clear();
    this.list = undefined;
  }

  private append(id: string, document: StoreDocument): void {
    const place: Place = { document, listed: {} };
    this.places.set(id, place);
    for (const [field, index] of this.indexes) list(index, field, place);
  }

  private replace(place: Place, document: StoreDocument): void {
    place.document = document;
    for (const field of this.indexes.keys()) {
      // It would come last under its new value: the next query builds the index anew.
      if (place.listed[field] !== document[field]) this.indexes.delete(field);
    }
  }

  private remove(id: string, place: Place | undefined): void {
    if (!place) return;
    this.places.delete(id);
    for (const [field, index] of this.indexes) index.get(place.listed[field])?.delete(place);
  }

  /** The fewest documents that an index names for the selector, else all. */
  private candidates(selector: Selector): readonly StoreDocument[] {
    const { _id: id } = selector;
    if (typeof id === 'string') return this.read([id]);
    let fewest: ReadonlySet<Place> | undefined;
    for (const field of INDEXED) {
      const value = selector[field];
      if (typeof value !== 'string') continue;
      // Records of other versions may not say what they belong to: an empty id finds none of them.
      const places = (value && this.index(field).get(value)) || NONE;
      if (!fewest || places.size < fewest.size) fewest = places;
    }
    return fewest ? Array.from(fewest, ({ document }) => document) : this.all;
  }

  private index(field: string): Index {
    const known = this.indexes.get(field);
    if (known) return known;
    const index: Index = new Map();
    for (const place of this.places.values()) list(index, field, place);
    this.indexes.set(field, index);
    return index;
  }
}

function list(index: Index, field: string, place: Place): void {
  const value = place.document[field];
  const places = index.get(value);
  if (places) places.add(place);
  else index.set(value, new Set([place]));
  place.listed[field] = value;
}
