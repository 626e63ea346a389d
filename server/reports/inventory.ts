import type { Content, TableCell } from 'pdfmake/interfaces.js';
import { COLOURS, asLines, counted, textOf, titledTable } from './look.ts';
import type { Row, Tables } from './request-blocks.ts';

/** Which columns are narrower than the others, in parts of the paper's width. */
const SHARES: Readonly<Record<string, number>> = {
  'No.': 4,
  'Deck / Frame number': 7,
  'Sample No.': 10,
  'Approximative quantity': 8,
  'Name of paint': 8,
  'Hazardous Materials': 9,
  Remarks: 20,
};

const BOLD = ['No.', 'Hazardous Materials'];

export function inventory(tables: Tables): Content[] {
  return tables.flatMap(Object.entries).map(([fullTitle, rows]: [string, readonly Row[]]) => {
    const [title = '', rest] = fullTitle.split(' containing ');
    const columns = Object.keys(rows[0] ?? {}).map((name) => ({ name, share: SHARES[name] ?? 13 }));
    const cells = rows.map((row) =>
      columns.map(({ name }): TableCell => ({ text: asLines(row[name]), bold: BOLD.includes(name) })),
    );
    return titledTable(counted(title, rows), columns, cells, `containing ${rest}`);
  });
}

interface Zone {
  readonly location_zone: string;
  readonly sub_sections: readonly Readonly<Record<string, string | number>>[];
}

/** How many materials of each kind lie where: what isn't there is a dot, so that the numbers stand out. */
export function counts(zones: readonly Zone[]): Content[] {
  const rows = zones.flatMap(({ location_zone, sub_sections }) =>
    sub_sections.map((found, index) => ({ zone: location_zone, isFirst: index === 0, found })),
  );
  const [first] = rows;
  if (!first) return [];
  const materials = Object.keys(first.found).filter((key) => key !== 'sub_section');
  const sum = (key: string): number => rows.reduce((total, { found }) => total + Number(found[key]), 0);
  const columns = [
    { name: 'Location', share: 14 },
    { name: 'Part', share: 13 },
    ...materials.map((name) => ({
      name: name.replace('Radioactive Substances', 'Radio-active'),
      share: 5,
      isNumber: true,
    })),
  ];
  const cells = [
    // Each row names its place, since the next page may begin with it.
    ...rows.map(({ zone, isFirst, found }) => [
      isFirst ? { text: zone, bold: true } : { text: zone, color: COLOURS.quiet },
      textOf(found['sub_section']),
      ...materials.map((key) => number(Number(found[key]))),
    ]),
    [{ text: 'Whole ship', bold: true }, '', ...materials.map((key) => number(sum(key)))],
  ];
  return [titledTable('Hazardous materials per location', columns, cells, 'How many materials of each kind')];
}

function number(count: number): TableCell {
  return count
    ? { text: `${count}`, bold: true, fontSize: 9, alignment: 'center' }
    : { text: '·', color: COLOURS.quiet, alignment: 'center' };
}
