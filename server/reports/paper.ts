import type { Content, TDocumentDefinitions } from 'pdfmake/interfaces.js';
import type { ReportRequest } from '../../src/providers/reports/report-data';
import type { Bucket } from '../buckets.ts';
import { attachmentsOf, withAttachments } from './attachments.ts';
import { COLOURS, STYLES } from './look.ts';
import { Pictures } from './pictures.ts';
import { print } from './print.ts';
import { contentsOf } from './contents.ts';
import { type Row, blockOf } from './request-blocks.ts';
import { numberOf, shipName, titleOf, titlePage } from './title-page.ts';

/** The PDF file of a report. */
export async function makePaper(request: ReportRequest, uploads: Bucket): Promise<Uint8Array> {
  const pictures = await Pictures.of(request, uploads);
  const attachments = await attachmentsOf(request, uploads);
  const paper = await print(
    layOut(request, pictures, [...titlePage(request, pictures), ...contentsOf(request, pictures, attachments)]),
  );
  return withAttachments(paper, attachments, request.preview);
}

function layOut(request: ReportRequest, { images }: Pictures, content: Content[]): TDocumentDefinitions {
  return {
    pageSize: 'A4',
    pageOrientation: 'landscape',
    pageMargins: [36, 54, 36, 40],
    info: { title: `${titleOf(request)} ${shipName(request)}`, subject: request.projectname },
    images,
    styles: STYLES,
    defaultStyle: { font: 'Roboto', fontSize: 8, color: COLOURS.ink, lineHeight: 1.15 },
    ...(request.preview && {
      watermark: { text: 'Preview', color: COLOURS.accent, opacity: 0.14, bold: true, angle: -30 },
    }),
    header: (page) => (page === 1 ? null : runningHead(request)),
    footer: (page, pages) => ({
      columns: [
        { text: request.preview ? 'Preview: not valid as a report' : `Made on ${request.date}` },
        { text: `Page ${page} of ${pages}`, alignment: 'right', bold: true },
      ],
      margin: [36, 14, 36, 0],
      style: 'quiet',
    }),
    content,
  };
}

/** Each page tells by itself of which ship and which revision it is. */
function runningHead(request: ReportRequest): Content {
  const imo = blockOf<Row>(request, 'shipRequest')?.['imoNo'];
  return {
    columns: [
      { text: [{ text: shipName(request), bold: true }, imo ? `   IMO ${imo}` : ''] },
      { text: [`${titleOf(request)}   `, { text: numberOf(request), bold: true }], alignment: 'right' },
    ],
    margin: [36, 24, 36, 0],
    fontSize: 9,
  };
}
