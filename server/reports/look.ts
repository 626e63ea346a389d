import type { Content, CustomTableLayout, StyleDictionary, TableCell } from 'pdfmake/interfaces.js';
import { format, isValid, parse } from 'date-fns';
import { FORMATS } from '../../src/models/app-constants/formats.ts';

export const COLOURS = {
  paper: '#ffffff',
  ink: '#12232e',
  hull: '#0e2a3a',
  accent: '#00607d',
  quiet: '#4a5b66',
  line: '#c3ced4',
  pending: '#a34f13',
  contained: '#c00000',
};

export const STYLES: StyleDictionary = {
  heading: { fontSize: 12, bold: true, color: COLOURS.hull },
  quiet: { fontSize: 7.5, color: COLOURS.quiet, bold: false },
};

const HEAD = { fillColor: COLOURS.hull, color: COLOURS.paper, bold: true, fontSize: 7 };

const NUMBER_HEAD = { fontSize: 5.6, alignment: 'center' } as const;

/** Thin lines below the rows, none between the columns. */
export const LINES: CustomTableLayout = {
  hLineWidth: (row) => (row === 0 ? 0 : 0.5),
  vLineWidth: () => 0,
  hLineColor: () => COLOURS.line,
  paddingTop: () => 3,
  paddingBottom: () => 3,
};

export function textOf(value: unknown): string {
  return value === undefined || value === null ? '' : String(value);
}

/** Requests name days in several ways; on paper all read like the day of the report. Other texts stay. */
export function dayOf(value: unknown): string {
  const text = textOf(value);
  const days = ['dd/MM/yyyy', 'yyyy-MM-dd', 'MMMM dd, yyyy'].map((form) => parse(text, form, 0));
  const day = days.find(isValid);
  return day ? format(day, 'dd MMM, yyyy') : text;
}

/** Texts of a report mark their line breaks. */
export function asLines(value: unknown): string {
  return textOf(value).split(FORMATS.STRING_SEPARATOR_2).filter(Boolean).join('\n');
}

export interface Column {
  readonly name: string;
  /** Of the paper's width. A column that could grow with a long word would push those behind it off the paper. */
  readonly share: number;
  readonly isNumber?: boolean;
}

/** A heading that tells at once how much stands below it. */
export function counted(title: string, entries: readonly unknown[]): string {
  return `${title}: ${entries.length || 'none'}`;
}

/** A table whose title and head stand on each page that it reaches; its title is in the contents too. */
export function titledTable(
  title: string,
  columns: readonly Column[],
  rows: readonly (readonly TableCell[])[],
  hint = '',
): Content {
  const heading: Content[] = [
    { text: title, style: 'heading', tocItem: true },
    ...(hint ? [{ text: hint, style: 'quiet' }] : []),
  ];
  if (!rows.length) return { stack: heading, unbreakable: true, margin: [0, 0, 0, 18] };
  const sum = columns.reduce((total, { share }) => total + share, 0);
  return {
    table: {
      headerRows: 2,
      keepWithHeaderRows: 1,
      dontBreakRows: true,
      widths: columns.map(({ share }) => `${((100 * share) / sum).toFixed(3)}%`),
      body: [
        [{ colSpan: columns.length, stack: heading, margin: [-4, 0, 0, 3] }, ...columns.slice(1).map(() => ({}))],
        columns.map(({ name, isNumber }): TableCell => ({ text: name, ...HEAD, ...(isNumber && NUMBER_HEAD) })),
        ...rows.map((row) => [...row]),
      ],
    },
    layout: LINES,
    margin: [0, 0, 0, 18],
  };
}
