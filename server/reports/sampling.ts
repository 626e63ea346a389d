import type { Content, TableCell } from 'pdfmake/interfaces.js';
import { LAB_RESULT, PENDING_RESULT_TEXT } from '../../src/models/app-constants/check-results';
import type { SamplingRow as Row } from '../../src/providers/reports/request/sampling-row';
import { COLOURS, asLines, counted, dayOf, textOf, titledTable } from './look.ts';
import type { Pictures } from './pictures.ts';
import type { Tables } from './request-blocks.ts';

const RESULT_COLOURS: Readonly<Record<string, string>> = {
  [LAB_RESULT.CONTAINED]: COLOURS.contained,
  [LAB_RESULT.PCHM]: COLOURS.contained,
  [PENDING_RESULT_TEXT]: COLOURS.pending,
};

const PICTURES = [
  ['Sample Location', 'Sample location'],
  ['Picture1', 'Picture 1'],
  ['Picture2', 'Picture 2'],
] as const;

/** The checks behind the inventory, each with its place and its photos; during maintenance also what has changed since. */
export function sampling(tables: Tables<Row>, section: string, pictures: Pictures): Content[] {
  return tables.flatMap(Object.entries).map(([title, rows]: [string, readonly Row[]]) => {
    const has = (name: string): boolean => rows.some((row) => name in row);
    const columns: Column[] = [
      { name: 'Location', share: 16, cell: placeOf },
      { name: 'Hazardous material', share: 11, cell: materialOf },
      ...(has('Modification Type') ? [{ name: 'Change', share: 10, cell: changeOf }] : []),
      { name: 'Result', share: 10, cell: resultOf },
      ...(has('Risk Level Assessment') ? [{ name: 'Risk level', share: 7, cell: riskOf }] : []),
      { name: 'Action and remarks', share: 16, cell: remarksOf },
      ...PICTURES.map(([key, name]) => ({ name, share: 13, cell: (row: Row) => picture(row[key], pictures) })),
    ];
    const cells = rows.map((row) => columns.map(({ cell }) => cell(row)));
    return titledTable(counted(`${section}${title}`, rows.filter(isLatest)), columns, cells);
  });
}

interface Column {
  readonly name: string;
  readonly share: number;
  readonly cell: (row: Row) => TableCell;
}

function placeOf(row: Row): TableCell {
  return { text: [{ text: asLines(row['Location']), bold: true }, `\n${textOf(row['Compartment Details'])}`] };
}

function materialOf(row: Row): TableCell {
  const check = [row['Check procedure'], row['Sample No.']].filter(Boolean).join('\n');
  return { text: [{ text: textOf(row['Expected Hazardous Materials']), bold: true }, `\n${check}`] };
}

/** The last of a material's rows tells how it stands; without modifications there is only one. */
function isLatest(row: Row): boolean {
  return row['final_val'] !== 0;
}

function changeOf(row: Row): TableCell {
  const job = [row['Job No.'], dayOf(row['Job Submit Date'])].filter(Boolean).join('\n');
  return { text: [{ text: textOf(row['Modification Type']), bold: isLatest(row) }, `\n${job}`] };
}

/** What no longer holds doesn't catch the eye. */
function resultOf(row: Row): TableCell {
  const result = textOf(row['Sample result']);
  const look = isLatest(row) ? { bold: true, color: RESULT_COLOURS[result] } : {};
  return { text: [{ text: result, ...look }, `\n${textOf(row['Quantity'])}`] };
}

function riskOf(row: Row): TableCell {
  return { text: textOf(row['Risk Level Assessment']), bold: true };
}

function remarksOf(row: Row): TableCell {
  return [row['Recommended Action'], row['Remarks']].map(asLines).filter(Boolean).join('\n');
}

function picture(key: unknown, pictures: Pictures): TableCell {
  const [shown] = pictures.show(key, { fit: [86, 65] });
  return shown ?? { text: key ? 'Photo not available' : '', style: 'quiet' };
}
