import type { ReportRequest } from '../../src/providers/reports/report-data';

export type Row = Readonly<Record<string, unknown>>;

/** Tables, each under its title. */
export type Tables<R = Row> = readonly Readonly<Record<string, readonly R[]>>[];

/** What a request tells under one name; nothing when its kind of report has no such block. */
export function blockOf<T>({ reportdata }: ReportRequest, name: string): T | undefined {
  const block = reportdata.find((data) => Object.hasOwn(data, name));
  return (block as Record<string, T> | undefined)?.[name];
}
