import { addSeconds, isValid, lightFormat, parseISO } from 'date-fns';
import { AppConstants } from '../../models/app-constants';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** The local time as documents record it; as texts, time stamps sort in time's order. */
export function getCurrentTimeStamp(): string {
  return lightFormat(new Date(), AppConstants.TIMESTAMP_FORMAT);
}

/** The time stamp of what counts as newer than these records: devices are in other time zones, or have the wrong time. */
export function timeStampAfter(records: readonly { readonly cdt?: string }[]): string {
  // Reckoned in UTC, where no hour comes twice: time stamps are compared as texts, whenever clocks go back.
  const times = records.map(({ cdt }) => addSeconds(parseISO(`${cdt}Z`), 1)).filter(isValid);
  const stamps = times.map((time) => time.toISOString().slice(0, 19).replace('T', ' '));
  return [getCurrentTimeStamp(), ...stamps].reduce((newest, stamp) => (stamp > newest ? stamp : newest));
}

export function getCurrentYear(): string {
  return lightFormat(new Date(), 'yyyy');
}

/** "DD/MM/YYYY" of a time stamp; a text that is no time stamp is shown as it is. */
export function chagneDateFormat(time: string | Date | null | undefined): string {
  const date = typeof time === 'string' ? parseISO(time) : time;
  if (!date) return '';
  return isValid(date) ? lightFormat(date, 'dd/MM/yyyy') : String(time);
}

/** How long ago a synchronisation was, on two lines. */
export function timeAgo(start: string): string {
  const elapsed = Date.now() - parseISO(start).getTime();
  return `Last Sync \n${inLargestUnit(elapsed)} ago`;
}

function inLargestUnit(elapsed: number): string {
  if (elapsed >= DAY) return counted(elapsed / DAY, 'day');
  if (elapsed >= HOUR) return counted(elapsed / HOUR, 'hour');
  if (elapsed >= MINUTE) return counted(elapsed / MINUTE, 'minute');
  return 'moment';
}

function counted(amount: number, unit: string): string {
  const whole = Math.floor(amount);
  return `${whole} ${unit}${whole === 1 ? '' : 's'}`;
}
