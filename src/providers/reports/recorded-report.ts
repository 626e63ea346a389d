import { DocumentType } from '../../models/app-constants/document-types';
import { report_case } from '../../models/app-constants/reports';
import { PDFDocumentModel } from '../../models/reports/pdf-document-model';
import { ReportRevisionModel } from '../../models/reports/report-revision-model';
import { ReportVSCPModel } from '../../models/reports/report-vscp-model';
import { newDocumentId } from '../store/new-document';
import type { Creation, Write } from '../store/writes';
import type { BuiltReport } from './report-data';
import { REPORT_KINDS } from './report-kinds';

/** Of these the next report goes on from the numbers of the last one. */
const REVISED: readonly report_case[] = [
  report_case.maintenance_manual,
  report_case.maintenace_inventory,
  report_case.report_additional_sample,
];

/** A report for which the server has made a PDF file. */
interface MadeReport extends Pick<BuiltReport, 'request' | 'revision'> {
  readonly kind: report_case;
  readonly inspectionId: string;
  /** Of the file in the server's storage. */
  readonly address: string;
  /** How many modifications it covers, where somebody has counted them. */
  readonly itemCount?: number;
  /** The newest report is the one that counts. */
  readonly cdt: string;
}

/** What a report leaves behind. Its entry in the list comes last: with it the report shows. */
export function recordsOf(report: MadeReport): Write[] {
  const { kind, inspectionId, address, request, cdt } = report;
  const _id = newDocumentId();
  const pdf = new PDFDocumentModel(
    _id,
    DocumentType.PDF,
    '1',
    '1',
    '',
    request.filename,
    request.filename,
    address,
    cdt,
  );
  return [
    { create: { ...pdf, _id }, parent: inspectionId },
    ...(REVISED.includes(kind) ? [revisionOf(report)] : []),
    ...marksOf(report),
    listEntry(REPORT_KINDS[kind].recordType, inspectionId, _id, cdt),
  ];
}

/** Shows a PDF document in the inspection's list of reports of this type. */
export function listEntry(type: string, inspectionId: string, pdfId: string, cdt: string): Creation {
  const entry = new ReportVSCPModel('', type, 'user_1', String(Date.now()), inspectionId, pdfId, cdt);
  return { create: entry, parent: inspectionId };
}

/** Each report has its own; the newest one counts. */
function revisionOf({ kind, inspectionId, revision, itemCount, cdt }: MadeReport): Creation {
  const { last, minor, major } = revision;
  const type = `version_${REPORT_KINDS[kind].recordType}`;
  const record = new ReportRevisionModel(type, inspectionId, last, minor, itemCount ?? '', major, cdt);
  return { create: record, parent: inspectionId };
}

/** What the inspection notes of a client's request for samples once its papers are made. */
function marksOf({ kind, inspectionId: change }: MadeReport): Write[] {
  const type = DocumentType.INSPECTION;
  if (kind === report_case.additional_sample_list)
    return [{ change, type, fields: { request_report_generated: true } }];
  if (kind !== report_case.report_additional_sample) return [];
  const fields = ({ request_count }: { request_count?: string }) => ({ request_count: withOneMore(request_count) });
  return [{ change, type, fields }];
}

/** The number of the client's request, "#", and the reports that have answered it. */
export function withOneMore(requestCount = ''): string {
  const [request, reports] = requestCount.split('#').map((part) => Number.parseInt(part) || 0);
  return `${request || 1}#${(reports ?? 0) + 1}`;
}
