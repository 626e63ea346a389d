import { createHash } from 'node:crypto';
import { format, subDays } from 'date-fns';
import { FORMATS } from '../../src/models/app-constants/formats';
import type { Content } from '../document-store.ts';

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

/** A time stamp so many days ago, during working hours. */
export function daysAgo(days: number, minutes = 0): string {
  const morning = new Date().setHours(8, 30 + minutes, 0, 0);
  return format(subDays(morning, days), FORMATS.TIMESTAMP_FORMAT);
}

/** Letters and digits that look drawn at random but are the same on every server. */
export function code(seed: string, length: number): string {
  return createHash('sha256').update(seed).digest('base64').replace(/\W/g, '').slice(0, length);
}
