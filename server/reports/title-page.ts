import type { Column, Content, TableCell } from 'pdfmake/interfaces.js';
import type { ReportRequest } from '../../src/providers/reports/report-data';
import { COLOURS, LINES, textOf } from './look.ts';
import type { Pictures } from './pictures.ts';
import { type Row, blockOf } from './request-blocks.ts';

const PARTICULARS: readonly (readonly [string, string])[] = [
  ['IMO number', 'imoNo'],
  ['Distinctive number or letters', 'disctinctiveNo'],
  ['Port of registry', 'portOfRegistry'],
  ['Flag', 'flag'],
  ['Type of vessel', 'typeOfVessels'],
  ['Gross tonnage', 'grossTonnage'],
  ['Date of delivery', 'dateOfDelivery'],
  ['Shipbuilder', 'nameOfshipBuilder'],
  ['Shipowner', 'nameOfShipOwner'],
  ['Register number', 'regNo'],
  ['Applicable regulation', 'applicable_regulation'],
];

/** What an inspector looks for first: which ship and which revision this is, and who answers for it. */
export function titlePage(request: ReportRequest, pictures: Pictures): Content[] {
  const ship = blockOf<Row>(request, 'shipRequest');
  const isPending = blockOf<boolean>(request, 'contains_pending_hazmats');
  const signatories = blockOf<Row>(request, 'signatoriesRequest');
  return [
    ...pictures.show(request.clientLogo, { fit: [120, 40], absolutePosition: { x: 686, y: 30 } }),
    { text: request.projectname, fontSize: 12, color: COLOURS.accent, bold: true, margin: [0, -18, 0, 2] },
    { text: shipName(request), fontSize: 30, bold: true, lineHeight: 1 },
    {
      columns: [
        { text: request.reportname, fontSize: 16 },
        { text: [{ text: numberOf(request), bold: true }, `  of ${request.date}`], fontSize: 12, alignment: 'right' },
      ],
      margin: [0, 0, 0, 10],
    },
    ...(isPending ? [notice('Some sample results are still pending. They are marked in the tables.')] : []),
    ...(ship ? [particulars(ship, pictures)] : []),
    ...(signatories ? [signatures(signatories)] : []),
  ];
}

/** Reports without the ship's block name it in their file name alone. */
export function shipName({ filename, reporttype, ...request }: ReportRequest): string {
  const ship = blockOf<Row>({ filename, reporttype, ...request }, 'shipRequest');
  if (ship) return textOf(ship['vesselName']);
  return filename.split(`_${reporttype.toUpperCase()}_`)[0]?.replace('_', ' ') ?? '';
}

export function numberOf(request: ReportRequest): string {
  const revision = blockOf<Row>(request, 'shipRequest')?.['revisionNo'];
  return [request.ihmInventoryNo, revision && `revision ${revision}`].filter(Boolean).join(', ');
}

function particulars(ship: Row, pictures: Pictures): Content {
  const facts = PARTICULARS.filter(([, key]) => ship[key]).map(([name, key]): TableCell[] => [
    { text: name, style: 'quiet' },
    { text: textOf(ship[key]), bold: true },
  ]);
  return {
    columns: [
      { width: 350, table: { widths: ['40%', '60%'], body: facts }, layout: LINES, fontSize: 9 },
      {
        width: '*',
        stack: [
          ...pictures.show(ship['shipPhoto'], { fit: [396, 140], alignment: 'right' }),
          {
            toc: { title: { text: 'Contents', style: 'heading' }, numberStyle: { bold: true } },
            margin: [0, 8, 0, 0],
          },
        ],
      },
    ],
    columnGap: 24,
  };
}

function notice(text: string): Content {
  const border: [boolean, boolean, boolean, boolean] = [true, false, false, false];
  const cell: TableCell = { text, bold: true, fillColor: '#fde9dc', margin: [6, 4, 6, 4], border };
  return {
    table: { widths: ['*'], body: [[cell]] },
    layout: { vLineWidth: () => 4, vLineColor: () => COLOURS.pending },
    margin: [0, 0, 0, 10],
  };
}

/** With room to sign. */
function signatures(signatories: Row): Content {
  const person = (signatories['responsible_person'] ?? {}) as Row;
  const block = (title: string, name: readonly unknown[], details: readonly unknown[]): Column => ({
    stack: [
      { text: title, style: 'quiet' },
      { text: name.filter(Boolean).join(' '), bold: true, fontSize: 10 },
      details.filter(Boolean).join(', '),
      { canvas: [{ type: 'line', x1: 0, y1: 26, x2: 300, y2: 26, lineWidth: 0.5 }] },
      { text: 'Date, signature', style: 'quiet', margin: [0, 2, 0, 0] },
    ],
  });
  return {
    columns: [
      block(
        'IHM report prepared by',
        [signatories['signatoriesInitial'], signatories['signatoriesName']],
        ['signatoriesPosition', 'signatoriesCompany', 'signatoriesAddress', 'signatoriesDate'].map(
          (key) => signatories[key],
        ),
      ),
      block(
        'IHM responsible person of the ship',
        [person['full_name']],
        [person['position'], person['email'], person['mobile_no']],
      ),
    ],
    columnGap: 48,
    margin: [0, 14, 0, 0],
    unbreakable: true,
  };
}
