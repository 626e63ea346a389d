import { DocumentType } from '../../models/app-constants/document-types';
import type { report_case } from '../../models/app-constants/reports';
import type { Stored } from '../../models/document';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';
import type { DocumentCopy } from '../store/document-copy';
import type { ReportParams, ReportSourceData } from './report-data';
import { ReportLocations } from './report-locations';

/** The inspection and its ship; nothing when this device lacks one of them. */
export function reportParams(documents: DocumentCopy, inspectionId: string): ReportParams | undefined {
  const inspection = documents.get(inspectionId, DocumentType.INSPECTION);
  const record = documents.get(inspection?.general_details ?? '', DocumentType.I_GENERAL_DETAILS);
  return inspection && record && { inspection, record, commentText: inspection.strategyReportComment };
}

/** All that the kind of report is made from. Nothing for an inspection without a check plan. */
export function reportSource(
  documents: DocumentCopy,
  params: ReportParams,
  kind: report_case,
): ReportSourceData | undefined {
  const { inspection, record } = params;
  const reports = new ReportLocations(documents, kind);
  const locations = reports.of(inspection._id);
  if (!locations) return undefined;
  const existing = <T extends KnownType>(type: T, ids: readonly string[] = []): Stored<DocumentsByType[T]>[] =>
    ids.flatMap((id) => documents.get(id, type) ?? []);
  const client = reports.found(inspection.client, DocumentType.I_CLIENT);
  return {
    ...params,
    locations,
    shipPhoto: reports.found(record.ship_photo, DocumentType.IMAGE),
    plans: existing(DocumentType.IMAGE, record.ship_general_arrangements),
    planPdf: reports.found(record.ship_general_arrangement_pdf, DocumentType.PDF),
    client,
    clientLogo: client === 'fail' ? 'fail' : reports.found(client.logo_photo, DocumentType.IMAGE),
    preparedBy: reports.found(inspection.report_prepared_by, DocumentType.I_REPORT_BY),
    expertCompany: reports.found(inspection.ihm_hazmat_expert_company, DocumentType.I_IHM_HAZMAT_EXPERT_COMPANY),
    laboratories: existing(DocumentType.I_LABORATORY, inspection.laboratories),
    referenceDocuments: [
      ...existing(DocumentType.I_ORG_DOCS_REF, inspection.docs_ref?.org_docs_ref),
      ...existing(DocumentType.I_OTHER_DOCS_REF, inspection.docs_ref?.other_docs_ref),
    ],
    supportingDocuments: (inspection.supporting_documents ?? []).map((id) => reports.found(id, DocumentType.PDF)),
  };
}
