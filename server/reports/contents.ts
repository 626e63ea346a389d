import type { Content, ContentBase } from 'pdfmake/interfaces.js';
import { Reports } from '../../src/models/app-constants/reports';
import type { ReportRequest } from '../../src/providers/reports/report-data';
import type { SamplingRow } from '../../src/providers/reports/request/sampling-row';
import { type Attachment, attachedPages } from './attachments.ts';
import { counts, inventory } from './inventory.ts';
import { COLOURS, titledTable } from './look.ts';
import { parties } from './parties.ts';
import type { Pictures } from './pictures.ts';
import { checkPlan, sampleList } from './plan.ts';
import { type Row, type Tables, blockOf } from './request-blocks.ts';
import { sampling } from './sampling.ts';

/** What follows the title: what is on board first, then how it was found and where. */
export function contentsOf(request: ReportRequest, pictures: Pictures, attachments: readonly Attachment[]): Content[] {
  switch (request.reporttype) {
    case Reports.VSCP:
      return [checkPlan(request.reportdata)];
    case Reports.SAMPLE_LIST:
    case Reports.ADDITIONAL_SAMPLE_LIST:
      return [sampleList(request.reportdata as Row[])];
    case Reports.ASSESSMENT:
      return ['The risk level of each asbestos finding stands in the IHM inventory and in the IHM manual.'];
    default:
      return withoutEmptyPages([
        { text: '', pageBreak: 'after' },
        ...blocks(request, pictures),
        ...(blockOf(request, 'supporting_documents') ? [enclosures(attachments)] : []),
        ...attachedPages(attachments),
      ]);
  }
}

/** The space below what ends a page would begin another one where it doesn't fit. */
function withoutEmptyPages(contents: readonly Content[]): Content[] {
  const beginsPage = (content?: Content) => (content as ContentBase | undefined)?.pageBreak === 'before';
  return contents.map((content, index) =>
    beginsPage(contents[index + 1]) ? Object.assign({}, content, { margin: 0 }) : content,
  );
}

function blocks(request: ReportRequest, pictures: Pictures): Content[] {
  const block = <T>(name: string, show: (value: T) => Content[]): Content[] => {
    const value = blockOf<T>(request, name);
    return value === undefined ? [] : show(value);
  };
  return [
    ...(request.comment ? [notes(request.comment)] : []),
    ...parties(request),
    ...block('inventoryReportdata', inventory),
    ...block('hazmat_per_location', counts),
    ...block<Tables<SamplingRow>>('sampling', (tables) => sampling(tables, '', pictures)),
    ...block<Tables<SamplingRow>>('sampling_not_contained', (tables) => sampling(tables, 'Not contained: ', pictures)),
    ...block<object[]>('vscpReportdata', (sections) => [checkPlan(sections)]),
    ...(blockOf(request, 'use_ga_pdf') ? [] : block<string[]>('drawings', (keys) => drawings(keys, pictures))),
  ];
}

function notes(text: string): Content {
  return {
    stack: [
      { text: 'Notes', style: 'heading' },
      { text, fontSize: 9 },
    ],
    margin: [0, 0, 0, 18],
  };
}

function drawings(keys: readonly string[], pictures: Pictures): Content[] {
  return keys.map((key, index) => {
    const [plan = 'The plan is not available.'] = pictures.show(key, { fit: [770, 440] });
    const heading: Content = { text: 'General arrangement plan', style: 'heading', tocItem: index === 0 };
    return { stack: [heading, plan], pageBreak: 'before' };
  });
}

/** Where the documents are that belong to the report, and which of them are missing. */
function enclosures(attachments: readonly Attachment[]): Content {
  const rows = attachments.map(({ title, pages }) => [
    title,
    pages.length
      ? { text: ['page ', { pageReference: title }], bold: true }
      : { text: 'not enclosed', color: COLOURS.pending, bold: true },
  ]);
  const columns = [
    { name: 'Document', share: 3 },
    { name: 'In this report', share: 1 },
  ];
  return titledTable('Documents', columns, rows);
}
