/** "2027-01-31" of "31/01/2027", as documents store it; nothing for a text that is no date. */
export function toIsoDate(text: string): string {
  const [, day, month, year] = /^(\d{2})\/(\d{2})\/(\d{4})$/.exec(text) ?? [];
  return year ? `${year}-${month}-${day}` : '';
}

/** "31 January 2027" of "2027-01-31". */
export function inWords(iso: string): string {
  return iso && new Date(iso).toLocaleDateString('en-GB', { dateStyle: 'long', timeZone: 'UTC' });
}

/** "31/01/2027" of "2027-01-31". */
export function fromIsoDate(iso: string): string {
  return iso.split('-').reverse().join('/');
}
