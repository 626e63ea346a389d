import type { Stored } from '../../models/document';
import type { ReportRevisionModel } from '../../models/reports/report-revision-model';
import type { DocumentCopy } from '../store/document-copy';
import { byCreation } from '../store/selector';

/** The newest revision numbers of an inspection's reports of that type. */
export function newestRevision(
  documents: DocumentCopy,
  reportType: string,
  inspection_id: string,
): Stored<ReportRevisionModel> | undefined {
  const revisions = documents.find({ type: `version_${reportType}`, inspection_id });
  return byCreation(revisions, 'desc')[0] as unknown as Stored<ReportRevisionModel> | undefined;
}
