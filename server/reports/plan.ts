import type { Content } from 'pdfmake/interfaces.js';
import { asLines, counted, textOf, titledTable } from './look.ts';
import type { Row } from './request-blocks.ts';

/** Columns of the check plan by the names of the request, with their parts of the paper's width. */
const PLAN: readonly (readonly [key: string, share: number, name?: string])[] = [
  ['Location / Zone', 13],
  ['Compartment or Equipment', 12],
  ['Details', 12],
  ['Objects to check / Parts of use', 12],
  ['Expected Hazardous Materials', 10],
  ['Document Analysis Result', 8],
  ['Check Procedure', 8],
  ['Sample No.', 10],
  ['Check Result', 9],
  ['Quantity', 10],
  ['Quantity_HM', 8, 'Quantity of the material'],
  ['Remarks', 18],
];

const SAMPLES = [
  { key: 'sample_number', name: 'Sample No.', share: 1 },
  { key: 'hazardous_material', name: 'Hazardous material', share: 1 },
  { key: 'laboratory_name', name: 'Laboratory', share: 2 },
];

const BOLD = ['Expected Hazardous Materials', 'Check Result', 'sample_number'];

/** Each section is a group of rows; the paper shows them in one table. */
export function checkPlan(sections: readonly object[]): Content {
  const rows = sections.flatMap((section) =>
    Object.values(section as Record<string, Record<string, Row[]>>).flatMap((parts) => Object.values(parts).flat()),
  );
  const columns = PLAN.map(([key, share, name = key]) => ({ key, name, share }));
  return titledTable(counted('Visual and sampling check plan', rows), columns, cells(columns, rows));
}

export function sampleList(rows: readonly Row[]): Content {
  return titledTable(counted('Samples', rows), SAMPLES, cells(SAMPLES, rows));
}

function cells(columns: readonly { readonly key: string }[], rows: readonly Row[]) {
  return rows.map((row) => columns.map(({ key }) => ({ text: asLines(textOf(row[key])), bold: BOLD.includes(key) })));
}
