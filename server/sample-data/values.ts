import { createHash } from 'node:crypto';
import { format, subDays } from 'date-fns';
import { FORMATS } from '../../src/models/app-constants/formats';

/** A time stamp so many days ago, during working hours. */
export function daysAgo(days: number, minutes = 0): string {
  const morning = new Date().setHours(8, 30 + minutes, 0, 0);
  return format(subDays(morning, days), FORMATS.TIMESTAMP_FORMAT);
}

/** Letters and digits that look drawn at random but are the same on every server. */
export function code(seed: string, length: number): string {
  return createHash('sha256').update(seed).digest('base64').replace(/\W/g, '').slice(0, length);
}
