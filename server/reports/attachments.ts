import { PDFDocument, type PDFEmbeddedPage, type PDFPage, degrees } from '@cantoo/pdf-lib';
import type { Content } from 'pdfmake/interfaces.js';
import { getReportSupportingDocName } from '../../src/providers/formats/names';
import type { ReportRequest } from '../../src/providers/reports/report-data';
import type { Bucket } from '../buckets.ts';
import { blockOf } from './request-blocks.ts';

/** A PDF file whose pages follow those of the report; none when the server lacks it or can't read it. */
export interface Attachment {
  readonly title: string;
  readonly pages: readonly PDFPage[];
}

/** Every report names them, whether there is a document or not. */
const FIXED_SLOTS = getReportSupportingDocName().length;

/** What a page of the report leaves free below its heading and above its foot, in points. */
const FRAME = { x: 36, y: 40, width: 770, height: 470 };

/** The ship's plan, unless the report shows its pictures, and the inspection's supporting documents. */
export async function attachmentsOf(request: ReportRequest, uploads: Bucket): Promise<Attachment[]> {
  const attachments = [];
  for (const { title, key } of filesOf(request)) attachments.push({ title, pages: await readPages(key, uploads) });
  return attachments;
}

function filesOf(request: ReportRequest): { title: string; key: string | null | undefined }[] {
  const names = blockOf<string[]>(request, 'supporting_documents') ?? [];
  const slots = blockOf<(string | null)[]>(request, 'supporting_documents_url') ?? [];
  // Behind the fixed slots, one whose document is missing has no name either.
  const keys = [...slots.slice(0, FIXED_SLOTS), ...slots.slice(FIXED_SLOTS).filter(Boolean)];
  return [
    ...(blockOf<boolean>(request, 'use_ga_pdf')
      ? [{ title: 'General arrangement plan', key: blockOf<string>(request, 'ga_url') }]
      : []),
    // Names that occur twice are told once: then the later ones can't be told apart.
    ...names.map((title, index) => ({ title, key: keys[index] })),
  ];
}

async function readPages(key: string | null | undefined, uploads: Bucket): Promise<readonly PDFPage[]> {
  const content = key ? await uploads.read(key) : undefined;
  if (!content) return [];
  try {
    const pages = (await PDFDocument.load(new Uint8Array(content))).getPages();
    // A page that can't be taken over shows only when it's written, and would then end the whole report.
    const trial = await PDFDocument.create();
    for (const page of pages) await embed(page, trial);
    await trial.save();
    return pages;
  } catch {
    return [];
  }
}

/** None for a page on which nothing stands. */
async function embed(page: PDFPage, report: PDFDocument): Promise<PDFEmbeddedPage | undefined> {
  const { x, y, width, height } = page.getCropBox();
  return page.node.Contents() && report.embedPage(page, { left: x, bottom: y, right: x + width, top: y + height });
}

/** A page of the report for each attached one, with heading, head and foot. */
export function attachedPages(attachments: readonly Attachment[]): Content[] {
  return attachments.flatMap(({ title, pages }) =>
    pages.map((_, index): Content => ({
      stack: [
        { text: title, style: 'heading', ...(index === 0 && { id: title }) },
        ...(pages.length > 1 ? [{ text: `Its page ${index + 1} of ${pages.length}`, style: 'quiet' }] : []),
      ],
      pageBreak: 'before',
    })),
  );
}

/** Puts the attached pages into the report's last ones. */
export async function withAttachments(
  paper: Uint8Array,
  attachments: readonly Attachment[],
  isPreview: boolean,
): Promise<Uint8Array> {
  const attached = attachments.flatMap(({ pages }) => pages);
  if (!attached.length) return paper;
  const report = await PDFDocument.load(paper);
  const first = report.getPageCount() - attached.length;
  for (const [index, page] of attached.entries()) {
    const place = report.getPage(first + index);
    const shown = await embed(page, report);
    if (shown) place.drawPage(shown, placeIn(FRAME, shown, page.getRotation().angle));
    // What stands across a preview has to stand across these pages too, which may have a ground of their own.
    const [written] = isPreview ? await report.embedPdf(paper, [first + index]) : [];
    if (written) place.drawPage(written);
  }
  return report.save();
}

/** As large as the frame allows, in its middle, turned the way in which people read the page. */
function placeIn(frame: typeof FRAME, page: PDFEmbeddedPage, turnedBy: number) {
  const angle = ((turnedBy % 360) + 360) % 360;
  const upright = angle % 180 === 0;
  const [width, height] = upright ? [page.width, page.height] : [page.height, page.width];
  const scale = Math.min(frame.width / width, frame.height / height);
  const left = frame.x + (frame.width - scale * width) / 2;
  const bottom = frame.y + (frame.height - scale * height) / 2;
  return {
    // A page turns around its own lower left corner.
    x: left + (angle >= 180 ? scale * width : 0),
    y: bottom + (angle === 90 || angle === 180 ? scale * height : 0),
    xScale: scale,
    yScale: scale,
    rotate: degrees(-angle),
  };
}
