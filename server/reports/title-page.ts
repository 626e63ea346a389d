import type { Content, TableCell } from 'pdfmake/interfaces.js';
import { Reports } from '../../src/models/app-constants/reports';
import type { ReportRequest } from '../../src/providers/reports/report-data';
import { COLOURS, LINES, dayOf, textOf } from './look.ts';
import type { Pictures } from './pictures.ts';
import { type Row, blockOf } from './request-blocks.ts';

/** Has a look of its own for ships under the French flag. */
const EXPLOITATION = 'Zelmar Exploitation';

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
    {
      columns: [
        {
          text: [request.projectname, ...(request.zlExploitation ? [EXPLOITATION] : [])].join(' · '),
          fontSize: 12,
          color: COLOURS.accent,
          bold: true,
        },
        ...pictures.show(request.clientLogo, { fit: [120, 36], width: 120, alignment: 'right' }),
      ],
      margin: [0, -18, 0, 2],
    },
    { text: shipName(request), fontSize: 30, bold: true, lineHeight: 1 },
    {
      columns: [
        { text: titleOf(request), fontSize: 16 },
        { text: [{ text: numberOf(request), bold: true }, `  of ${request.date}`], fontSize: 12, alignment: 'right' },
      ],
      margin: [0, 0, 0, 10],
    },
    ...(isPending ? [notice('Some sample results are still pending. They are marked in the tables.')] : []),
    ...(ship ? [particulars(ship, signatories, pictures)] : []),
  ];
}

export function titleOf({ reportname, reporttype }: ReportRequest): string {
  return reporttype === Reports.MANUAL ? 'IHM Manual, Part I' : reportname;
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

function particulars(ship: Row, signatories: Row | undefined, pictures: Pictures): Content {
  const facts = PARTICULARS.filter(([, key]) => ship[key]).map(([name, key]): TableCell[] => [
    { text: name, style: 'quiet' },
    { text: dayOf(ship[key]), bold: true },
  ]);
  return {
    columns: [
      {
        width: 350,
        stack: [
          { table: { widths: ['40%', '60%'], body: facts }, layout: LINES, fontSize: 9 },
          ...(signatories ? signatures(signatories) : []),
        ],
      },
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
function signatures(signatories: Row): Content[] {
  const person = (signatories['responsible_person'] ?? {}) as Row;
  const block = (title: string, name: string, details: readonly unknown[]): Content => ({
    stack: [
      { text: title, style: 'quiet' },
      { text: name, bold: true, fontSize: 10 },
      details.filter(Boolean).join(', '),
      { canvas: [{ type: 'line', x1: 0, y1: 26, x2: 350, y2: 26, lineWidth: 0.5 }] },
      { text: 'Date, signature', style: 'quiet', margin: [0, 2, 0, 0] },
    ],
    margin: [0, 12, 0, 0],
    unbreakable: true,
  });
  const { signatoriesInitial, signatoriesName, signatoriesPosition, signatoriesCompany } = signatories;
  return [
    block('IHM report prepared by', [signatoriesInitial, signatoriesName].filter(Boolean).join(' '), [
      signatoriesPosition,
      signatoriesCompany,
      signatories['signatoriesAddress'],
      dayOf(signatories['signatoriesDate']),
    ]),
    block('IHM responsible person of the ship', textOf(person['full_name']), [
      person['position'],
      person['email'],
      person['mobile_no'],
    ]),
  ];
}
