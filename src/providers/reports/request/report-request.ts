import { Reports, report_case } from '../../../models/app-constants/reports';
import { UserRole } from '../../../models/app-constants/users';
import { isZLExploitation } from '../exploitation-template';
import type { BuiltReport, ReportOrder } from '../report-data';
import { REPORT_KINDS, type ReportNeed, isPlainList } from '../report-kinds';
import { BuildNotes } from './build-notes';
import { filename } from './file-name';
import { REPORT_CONTENTS } from './report-blocks';
import { reportNumbers } from './report-numbers';
import { utcDate } from './utc-date';
import { getKeyValue } from './values';

/** Turns an inspection's documents into the request for one report. */
export function generateReportObject(order: ReportOrder): BuiltReport {
  const { kind, source, preview } = order;
  const { name, template, maintenance, needs } = REPORT_KINDS[kind];
  const notes = new BuildNotes();
  const numbers = reportNumbers(order);
  const notesText = kind === report_case.sampling_strategy && source.commentText;

  const request = {
    projectname: Reports.PROJECT_NAME,
    reportname: name,
    reporttype: template,
    filename: filename(order),
    maintenance,
    FetchDataOnServer: false,
    externalInsp: getKeyValue('external_inspection', source.preparedBy) === true,
    clientUser: isForClient(order),
    clientLogo: getKeyValue('thumb_remote_file_key', source.clientLogo),
    ...(notesText && { comment: notesText }),
    date: utcDate(),
    preview,
    reportdata: REPORT_CONTENTS[kind](order, numbers, notes),
    // The number as it is, or as the ship's block shows it.
    ihmInventoryNo: isPlainList(kind) ? getKeyValue('inspection_number', source.inspection) : numbers.ihmInventoryNo,
    zlExploitation: isZLExploitation(source),
  };
  const { missingPhotos } = notes;
  const isThere: Readonly<Record<ReportNeed, boolean>> = {
    shipPhoto: getKeyValue('remote_url', source.shipPhoto) !== '',
    plans: source.plans.every((plan) => getKeyValue('remote_url', plan) !== ''),
    samplePhotos: !missingPhotos.length,
    planPdf: getKeyValue('remote_file_key', source.planPdf) !== '',
  };
  return {
    request,
    lacking: needs.filter((need) => !isThere[need]),
    missingSamplePhotos: missingPhotos,
    revision: numbers.revision,
  };
}

/** Made for a client: in an inspection that the office or a client has set up, or by a client during maintenance. */
function isForClient({ kind, source, roles }: ReportOrder): boolean {
  const creators = getKeyValue('user_type', source.inspection) || [];
  return (
    creators.includes(UserRole.DO) ||
    creators.includes(UserRole.CLIENT) ||
    (REPORT_KINDS[kind].maintenance && roles.includes(UserRole.CLIENT))
  );
}
