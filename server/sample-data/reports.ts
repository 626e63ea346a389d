import { DocumentType } from '../../src/models/app-constants/document-types';
import { Reports } from '../../src/models/app-constants/reports';
import { PDFDocumentModel } from '../../src/models/reports/pdf-document-model';
import { ReportVSCPModel } from '../../src/models/reports/report-vscp-model';
import type { Content } from '../document.ts';
import { daysAgo } from './values.ts';
import { fileName } from './files.ts';
import { inspectionId, type SampleInspection } from './sample-inspections.ts';

/** The reports without which no inspection is closed, by the type of their records. */
export const REPORTS = {
  [Reports.REPORT_VSCP_TYPE]: Reports.VSCP_DISPLAY_NAME,
  [Reports.REPORT_INVENTORY_TYPE]: Reports.INVENTORY_DISPLAY_NAME,
  [Reports.REPORT_MANUAL_TYPE]: Reports.MANUAL_DISPLAY_NAME,
};

export function reportTitle({ ship }: SampleInspection, name: string): string {
  return `${ship.name} ${name}`;
}

export function timeOfReports({ days }: SampleInspection): string {
  return daysAgo(Math.max(days - 30, 0));
}

/** The reports of a closed inspection: each a PDF file and its entry in the list of reports. */
export function reportDocuments(inspection: SampleInspection): Content[] {
  const id = inspectionId(inspection);
  const channels = `INSPECTION_${id}`;
  const cdt = timeOfReports(inspection);
  return Object.entries(REPORTS).flatMap(([type, name]) => {
    const title = reportTitle(inspection, name);
    const pdfId = `${id}-${type}-pdf`;
    const address = `/storage/zl-ihm-prod/reports/${fileName(title)}`;
    return [
      {
        ...new PDFDocumentModel(pdfId, DocumentType.PDF, '1', '1', '', title, title, address, cdt),
        _id: pdfId,
        channels,
      },
      { ...new ReportVSCPModel(`${id}-${type}`, type, 'user_1', cdt, id, pdfId, cdt), _id: `${id}-${type}`, channels },
    ];
  });
}
