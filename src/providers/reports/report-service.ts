import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { Reports, report_case } from '../../models/app-constants/reports';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { ChosenFile } from '../../models/pictures/chosen-file';
import type { PdfModel } from '../../models/pictures/pdf-model';
import type { ReportVSCPModel } from '../../models/reports/report-vscp-model';
import type { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import { DbHelperProvider } from '../documents/db-helper';
import { isOngoing } from '../documents/inspection-state';
import { newestRevision } from '../documents/report-revision';
import { removeSpecialCharacters } from '../formats/file-name';
import { sortData } from '../formats/lists';
import { timeStampAfter } from '../formats/time-stamp';
import { MyRights } from '../rights/my-rights';
import { ChosenFiles } from '../pictures/chosen-files';
import { type ReportVisit, whatMayBeReported } from '../rights/report-rights';
import { Refusal } from '../server/refusal';
import type { Refused } from '../store/refusals';
import type { Written } from '../store/writes';
import { listEntry } from './recorded-report';
import type { ReportParams, ReportRevision } from './report-data';
import { REPORT_KINDS } from './report-kinds';
import { reportParams } from './report-sources';

const { ErrorMessage } = AppConstants;

/** A report that has been made, or an uploaded one. */
export interface ListedReport {
  /** The entry in the list. */
  readonly docData: Stored<ReportVSCPModel>;
  /** Its file. */
  readonly record: Stored<PdfModel>;
}

/** An inspection's reports of one type, as far as the user sees them, and what the user may do. */
export interface ReportsOfType {
  readonly params: ReportParams;
  readonly reports: readonly ListedReport[];
  readonly may: ReturnType<typeof whatMayBeReported>;
}

/** What an inspection's reports leave behind, and what is noted for those to come. */
@Injectable({ providedIn: 'root' })
export class ReportServiceProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly files = inject(ChosenFiles);
  private readonly rights = inject(MyRights);

  /** The inspection and its ship; nothing when this device lacks one of them. */
  getReportDetailsdByID(inspectionId: string): ReportParams | undefined {
    return reportParams(this.database.documents, inspectionId);
  }

  /** Nothing when this device lacks the inspection or its ship. */
  async getReports(
    inspectionId: string,
    visit: Omit<ReportVisit, 'isAssigned' | 'isOngoing'>,
  ): Promise<ReportsOfType | undefined> {
    const params = this.getReportDetailsdByID(inspectionId);
    if (!params) return undefined;
    const client = this.database.documents.get(params.inspection.client, DocumentType.I_CLIENT) ?? {};
    const isAssigned = await this.rights.mayInspectFor(client);
    const state = { isAssigned, isOngoing: this.checkCurrentInspectionIsOngoing(inspectionId) };
    const may = whatMayBeReported({ ...visit, ...state }, AppConstants.LOGGED_IN_USER_ROLE);
    const reports = this.getReportByType(visit.type, inspectionId);
    return { params, may, reports: may.seeAll ? reports : reports.slice(0, 1) };
  }

  /** The reports of this type of which the files are known, the newest first. */
  getReportByType(type: string, inspection_id: string): ListedReport[] {
    const entries = this.database.documents.find({ type, inspection_id }) as object[] as Stored<ReportVSCPModel>[];
    const listed = entries.flatMap((docData) => {
      const record = this.fileOf(docData);
      return record ? [{ docData, record, cdt: record.cdt }] : [];
    });
    return sortData(listed);
  }

  checkCurrentInspectionIsOngoing(inspectionId: string): boolean {
    return isOngoing(this.database.documents, inspectionId);
  }

  /** The numbers from which the next report of the kind goes on. */
  getLastRevisionNumber(kind: report_case, { inspection }: ReportParams): ReportRevision {
    const isAdditional = kind === report_case.report_additional_sample;
    if (!isAdditional && kind !== report_case.maintenance_manual) {
      return { last: this.getReportByType(REPORT_KINDS[kind].recordType, inspection._id).length, major: 0, minor: 0 };
    }
    const newest = newestRevision(this.database.documents, REPORT_KINDS[kind].recordType, inspection._id);
    const initial = isAdditional ? 0 : this.getReportByType(Reports.REPORT_MANUAL_TYPE, inspection._id).length;
    return {
      last: newest ? newest.last_revision_Number : initial,
      major: inspection.last_inspection_Number_version,
      minor: inspection.last_minor_revision_number,
    };
  }

  /** When a report of the kind is made that is newer than all before it. */
  timeOfNext(kind: report_case, inspection_id: string): string {
    const { recordType } = REPORT_KINDS[kind];
    const type = { $in: [recordType, `version_${recordType}`] };
    return timeStampAfter(this.database.documents.find({ type, inspection_id }));
  }

  /** Takes a report off the list; its file stays. */
  deleteDocuments({ docData }: ListedReport): Promise<readonly Written[] | Refused> {
    return this.database.writeTogether([{ remove: docData._id }]);
  }

  /** Lists a report that somebody else has made. From a phone, the next synchronisation uploads its file. */
  async uploadPdfDoc(file: ChosenFile, inspectionId: string): Promise<readonly Written[] | Refused | Refusal> {
    const display_name = removeSpecialCharacters(file.name).replace(/\.pdf$/i, '');
    const owner = { type: 'inspection', parent: inspectionId } as const;
    const listed = this.getReportByType(Reports.DTA_REPORT_TYPE, inspectionId);
    const cdt = timeStampAfter(listed.map(({ record }) => record));
    const upload = await this.files.upload(file, owner, { display_name, cdt });
    if (upload instanceof Refusal) return new Refusal(ErrorMessage.UPLOAD_PDF_ERROR, 'Error');
    const entry = listEntry(Reports.DTA_REPORT_TYPE, inspectionId, upload.create._id ?? '', cdt);
    return this.database.writeTogether([upload, entry]);
  }

  /** Whether the manual shows the ship's plan as it is in the PDF file, and not its picture. */
  updateUseGAPdfStatus(generalDetailsId: string, useGA_PDF_preferred_for_reports: boolean): Promise<Written | Refused> {
    return this.database.changeDocument<ShipGeneralDetailsModel>(generalDetailsId, { useGA_PDF_preferred_for_reports });
  }

  /** Stores the notes that the sampling strategy report shows. */
  updateCommentForStrategyReport(inspectionId: string, strategyReportComment: string): Promise<Written | Refused> {
    return this.database.changeDocument<InspectionCreationModel>(inspectionId, { strategyReportComment });
  }

  private fileOf({ attachment_id, inspection_id }: ReportVSCPModel): ListedReport['record'] | undefined {
    const { documents } = this.database;
    const file = documents.get(attachment_id, DocumentType.PDF);
    if (!file || file.remote_url) return file;
    // Older versions list an upload from a phone by a second document, which never learns the file's address.
    const uploads = documents.find({ type: DocumentType.PDF, parent_doc_id: inspection_id });
    const upload = uploads.find(({ filename }) => filename && `${file.display_name}.pdf`.endsWith(`_${filename}`));
    return { ...file, ...(upload && { filename: upload.filename, remote_url: upload.remote_url }) };
  }
}
