/** "07 Mar, 2024", whatever the device's language and time zone. */
export function utcDate(date = new Date()): string {
  const [, day, month, year] = date.toUTCString().split(' ');
  return `${day} ${month}, ${year}`;
}

/** "20240307T0915" at this moment. */
export function utcStamp(): string {
  return new Date().toISOString().slice(0, 16).replace(/[-:]/g, '');
}
