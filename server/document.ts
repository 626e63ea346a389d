import { format } from 'date-fns';
import { FORMATS } from '../src/models/app-constants/formats';
import { timesAfter } from '../src/providers/store/merge-records';
import type { Revision } from './revisions.ts';

/** A document without the fields by which its revisions are told apart. */
export type Content = { _id: string } & Record<string, unknown>;

/** A record with its defaults, the given fields, and what a device's store adds to every document. */
export function document<T extends { type: string }>(
  Model: new () => T,
  id: string,
  channel: string,
  fields: Partial<T> & { cdt?: string },
): Content {
  const record: Record<string, unknown> = { ...new Model(), ...fields, _id: id, uid: id, channels: channel };
  delete record['_rev'];
  return record as Content;
}

/** What a document becomes when the server itself changes some of its fields; devices merge it with their own changes. */
export function changed(revision: Revision, fields: Record<string, unknown>): Content {
  const next = { ...revision, ...fields, mdt: timeStamp() };
  return { ...next, changed_at: timesAfter(revision, next) };
}

/** The time as documents hold it. */
export function timeStamp(): string {
  return format(new Date(), FORMATS.TIMESTAMP_FORMAT);
}
