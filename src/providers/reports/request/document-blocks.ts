import { FORMATS } from '../../../models/app-constants/formats';
import { report_case } from '../../../models/app-constants/reports';
import { getReportSupportingDocName } from '../../formats/names';
import { removeNonAsciiChara } from '../../formats/text-checks';
import type { ReportSourceData } from '../report-data';
import { getKeyValue } from './values';

/** The ship's documents that the inspection used for reference, each in one text with its details. */
export function reportDocuments({ referenceDocuments }: ReportSourceData, kind: report_case) {
  const documents = referenceDocuments.map((document) => {
    const name = getKeyValue('name', document);
    const details = (getKeyValue('details_array', document) || []).map(removeNonAsciiChara);
    return kind === report_case.sampling_strategy
      ? [name, details.join(FORMATS.STRING_SEPARATOR_3)].join(FORMATS.STRING_SEPARATOR_3)
      : `${removeNonAsciiChara(name)} (${details.join(', ')})`;
  });
  return { documents };
}

/** The names that every manual lists, and those of what the inspection has beyond them. */
export function supportingDocumentNames({ supportingDocuments }: ReportSourceData) {
  const names = supportingDocuments.map((document) => getKeyValue('display_name', document)).filter(Boolean);
  return { supporting_documents: [...new Set([...getReportSupportingDocName(), ...names])] };
}

export function supportingDocumentKeys({ supportingDocuments }: ReportSourceData) {
  return {
    supporting_documents_url: supportingDocuments.map((document) =>
      document === 'fail' ? null : document.remote_file_key || null,
    ),
  };
}

export function drawings({ plans }: ReportSourceData) {
  return { drawings: plans.map((plan) => getKeyValue('remote_file_key', plan)) };
}

export function generalArrangement({ planPdf, record }: ReportSourceData) {
  return {
    ga_url: planPdf === 'fail' ? undefined : planPdf.remote_file_key || undefined,
    use_ga_pdf: getKeyValue('useGA_PDF_preferred_for_reports', record) === true,
  };
}
