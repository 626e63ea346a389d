import type { DocumentEnvelope, NewDocument, Stored } from '../../models/document';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';
import { getCurrentTimeStamp } from '../formats/time-stamp';
import type { StoreDocument } from './document-copy';
import { Fields, mergeRecords, timesAfter } from './merge-records';
import { channelOf, channelOfFile, idFor } from './new-document';
import { Refused, isRefused } from './refusals';

/** What the store answers to an accepted write. */
export interface Written {
  readonly ok: true;
  readonly id: string;
  readonly rev: string;
}

/** What a write has made: the document as it is stored now; none after a deletion. */
export interface Made<T extends object = StoreDocument> extends Written {
  readonly document?: Stored<T>;
}

/** Names one revision of a document. */
export type Revision = Pick<DocumentEnvelope, '_id' | '_rev'>;

/** The fields to set, or what works them out from the document as it is stored now; that can refuse the whole write. */
export type FieldChange<T> = Partial<T> | ((current: Stored<T>) => Partial<T> | Refused);

/** With its `type`, a change knows what the document holds, and refuses one of another type. */
type ChangeByType = {
  readonly [T in KnownType]: {
    readonly change: string;
    readonly type: T;
    readonly fields: FieldChange<DocumentsByType[T]>;
  };
}[KnownType];

export interface Creation {
  readonly create: NewDocument;
  /** The user name, the ship's key or the inspection's id that the record's type asks for. */
  readonly parent?: string;
  /** For a photo or PDF file, the type of what it belongs to: "ship", or anything else for an inspection. */
  readonly owner?: string;
}

/** One of several writes that belong together. */
export type Write =
  | Creation
  | { readonly change: string; readonly type?: undefined; readonly fields: FieldChange<StoreDocument> }
  | ChangeByType
  /** A record as the user has left it, and as it was when the user began. */
  | { readonly opened: Revision; readonly edited: object }
  /** Hands a document to whoever receives the channel. */
  | { readonly move: string; readonly channel: string }
  | { readonly remove: string };

/** A deleted document keeps its channel: a server that has lost the document still knows whom to tell. */
type Deletion = Revision & Partial<Pick<DocumentEnvelope, 'channels'>> & { readonly _deleted: true };

/** What a document becomes. */
export type NextRevision = NewDocument | Deletion;

/** Works out what one document becomes from what the store holds of it now; nothing when that is as it should be. */
export interface Step {
  readonly id: string;
  readonly next: (current: StoreDocument | undefined) => NextRevision | Refused | undefined;
}

/** What the write asks for, whatever happens to its records later on. */
export function stepOf(write: Write): Step {
  if ('create' in write) return creation(write);
  if ('change' in write) return change(write.change, write.fields as FieldChange<object>, write.type);
  if ('move' in write) return move(write.move, write.channel);
  if ('remove' in write) return { id: write.remove, next: (current) => current && deleted(current) };
  return edit(write.opened, write.edited);
}

/** Fills in what the record lacks. A document that exists already takes over what the record says. */
function creation({ create: record, parent = '', owner }: Creation): Step {
  const id = (record._id ||= idFor(record.type, parent));
  record.uid = id;
  record.cdt ||= getCurrentTimeStamp();
  record.channels = owner === undefined ? channelOf(record.type, id, parent) : channelOfFile(owner, parent);
  const [stored, added] = [replacement(record), edit({ _id: id, _rev: '' }, record)];
  const isNew = !record._rev;
  return { id, next: (current) => (current && isNew ? added : stored).next(current) };
}

/** Stores the whole record, provided that nobody has changed the document since the revision that it names. */
function replacement(record: NewDocument): Step {
  const stored = asStored(record);
  const next = (current: StoreDocument | undefined) => unlessReplaced(stored, current, () => timed(current, stored));
  return { id: stored._id ?? '', next };
}

export function deletion(revision: Revision): Step {
  const next = (current: StoreDocument | undefined) =>
    unlessReplaced(revision, current, () => deleted(current ?? revision));
  return { id: revision._id, next };
}

function change(id: string, fields: FieldChange<object>, type?: string): Step {
  return {
    id,
    next: (current) => {
      if (!current) return 'deleted';
      if (type && current.type !== type) return 'fail';
      const next = typeof fields === 'function' ? fields(current) : fields;
      return isRefused(next) ? next : changed(current, next, next);
    },
  };
}

/** A field that the edited record doesn't name at all stays as it is. */
function edit(opened: Revision, edited: object): Step {
  const base = asStored<Fields>({ ...opened });
  const mine = asStored<Fields>({ ...opened, ...edited });
  return {
    id: opened._id,
    next: (current) => {
      if (!current) return 'deleted';
      const changed_at = timesAfter({ ...base, changed_at: current.changed_at }, mine);
      return changed(current, mergeRecords(base, { ...mine, changed_at }, current));
    },
  };
}

function move(id: string, channels: string): Step {
  return {
    id,
    next: (current) => (current && current.channels !== channels ? { ...changed(current, {}), channels } : undefined),
  };
}

function changed(current: StoreDocument, fields: object, written?: object): NewDocument {
  const { _id, _rev, uid, type, channels } = current;
  const mdt = getCurrentTimeStamp();
  return timed(current, asStored({ ...current, ...fields, _id, _rev, uid, type, channels, mdt }), written);
}

function timed(current: StoreDocument | undefined, next: NewDocument, written?: object): NewDocument {
  return { ...next, changed_at: current && timesAfter(current, next, written) };
}

function deleted({ _id, _rev, channels }: Omit<Deletion, '_deleted'>): Deletion {
  return { _id, _rev, _deleted: true, channels };
}

function unlessReplaced(
  { _rev: named = '' }: Partial<Revision>,
  current: StoreDocument | undefined,
  next: () => NextRevision,
): NextRevision | Refused {
  if (named === (current?._rev ?? '')) return next();
  return current ? 'fail' : 'deleted';
}

/** What each of the documents becomes, several steps for one taken together; a refusal of one refuses them all. */
export function nextRevisions(steps: readonly Step[], stored: readonly StoreDocument[]): NextRevision[] | Refused {
  const current = new Map(stored.map((document) => [document._id, document]));
  const revisions = new Map<string, NextRevision>();
  for (const { id, next } of steps) {
    const revision = next(current.get(id));
    if (isRefused(revision)) return revision;
    if (!revision) continue;
    revisions.delete(id);
    revisions.set(id, revision);
    if ('_deleted' in revision) current.delete(id);
    else current.set(id, revision as StoreDocument);
  }
  return [...revisions.values()];
}

/** The record as JSON has it: what a screen adds to it for its own use and JSON can't hold isn't stored. */
function asStored<T extends object>(record: T): T {
  return JSON.parse(JSON.stringify(record)) as T;
}
