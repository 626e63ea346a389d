import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { report_case } from '../../models/app-constants/reports';
import { DbHelperProvider } from '../documents/db-helper';
import { NativeApiProvider } from '../files/native-api';
import { ChosenFiles } from '../pictures/chosen-files';
import { AppManagerProvider } from '../screen/app-manager';
import { Events } from '../screen/events';
import { escapeMarkup } from '../screen/message-markup';
import { NavigationProvider } from '../screen/navigation';
import { Saving } from '../screen/saving';
import { Refusal } from '../server/refusal';
import { Sync1Provider } from '../synchronisation/sync1';
import { isZLExploitation } from './exploitation-template';
import type { BuiltReport, ReportParams } from './report-data';
import { isPlainList } from './report-kinds';
import { ReportDataProvider, type ReportWish } from './report-making';
import { ReportServiceProvider } from './report-service';

const { ALERT_TXT, ErrorMessage } = AppConstants;
const { maintenance_manual, manual, sampling_strategy } = report_case;

/** They come first in an inspection's list, each in its place. */
const FIXED_DOCUMENTS = 4;

/** What was saved just before is often still on its way: for so long a report waits for it. */
const PATIENCE = 15_000;

/** Takes users from the wish for a report to its end: the questions before it, and what came of it. */
@Injectable({ providedIn: 'root' })
export class NewReports {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly events = inject(Events);
  private readonly files = inject(ChosenFiles);
  private readonly making = inject(ReportDataProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly reports = inject(ReportServiceProvider);
  private readonly saving = inject(Saving);
  private readonly sync = inject(Sync1Provider);
  private isBusy = false;

  /** The kind of report for which the user is waiting. */
  readonly underWay = this.making.underWay.asReadonly();

  /** Whether there are new reports in the list at the end. A press during another wish does nothing. */
  async create(wish: ReportWish): Promise<boolean> {
    if (this.isBusy) return false;
    this.isBusy = true;
    try {
      const params = this.reports.getReportDetailsdByID(wish.inspectionId);
      if (!params) this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
      return params !== undefined && (await this.mayBegin(wish, params)) && (await this.make(wish, params));
    } finally {
      this.isBusy = false;
    }
  }

  /** Lists a PDF file that the user picks; in a browser it has been chosen already. Tells whether it is in the list. */
  async upload(inspectionId: string, chosen?: File): Promise<boolean> {
    const file = await (chosen ? this.files.readPdf(chosen) : this.files.pickPdf());
    if (!file) return false;
    const question = `You are about to upload the DTA document ${file.name} Do you confirm ?`;
    if (!(await this.confirms(ALERT_TXT.TIT_CONFIRMATION, question))) return false;
    return (await this.saving.run(() => this.reports.uploadPdfDoc(file, inspectionId))) !== undefined;
  }

  private async mayBegin({ kind, preview }: ReportWish, params: ReportParams): Promise<boolean> {
    if (!(await this.isSyncOver())) {
      this.appManager.presentToast(ErrorMessage.SYNC_BUSY_MESSAGE);
      return false;
    }
    if (this.usesExploitationTemplate(kind, params) && !(await this.acceptsExploitationTemplate())) return false;
    if (kind === sampling_strategy && !params.commentText) {
      const question = preview
        ? 'You are about to preview the report without any comment added, do you confirm ?'
        : ErrorMessage.GENERATE_WITHOUT_COMMENT;
      if (!(await this.confirms(ALERT_TXT.TIT_CONFIRMATION, question))) return false;
    }
    if (!this.device.isInternetAvaliable()) {
      const { NO_INTERNET_REPORT, NO_NETWRK_FOUND_TITLE, NO_NEWTROK_FOUND_MESSAGE } = ErrorMessage;
      const message = isPlainList(kind) ? NO_INTERNET_REPORT : NO_NEWTROK_FOUND_MESSAGE;
      await this.appManager.showAlert(NO_NETWRK_FOUND_TITLE, message);
      return false;
    }
    if (!lacksDocuments(kind, params)) return true;
    const question = preview
      ? 'Some supporting documents are missing, do you still want to preview the report? '
      : ErrorMessage.SUPPORT_DOCS_WARN;
    return this.confirms('Warning', question);
  }

  private async isSyncOver(): Promise<boolean> {
    if (!this.sync.syncIsInProcess) return true;
    const end = Date.now() + PATIENCE;
    await this.appManager.during(async () => {
      while (this.sync.syncIsInProcess && Date.now() < end) await new Promise((resolve) => setTimeout(resolve, 100));
    }, ErrorMessage.SYNC_IN_PROCESS_MESSAGE);
    return !this.sync.syncIsInProcess;
  }

  private async make(wish: ReportWish, { record }: ReportParams): Promise<boolean> {
    const outcome = await (wish.kind === maintenance_manual
      ? this.making.createInventoryAndManual(wish.inspectionId, wish.itemCount)
      : this.making.createReportByType(wish));
    // Others would make the same report again, under the same number. Of one that has failed halfway, a part is recorded.
    if (outcome === 'success' || outcome instanceof Refusal) this.events.publish('saved');
    if (outcome === 'success') return true;
    if (outcome instanceof Refusal) await this.appManager.tell(outcome);
    else if ('preview' in outcome) await this.device.openURL(outcome.preview);
    else await this.showMissingPhotos(outcome.missingPhotos, record);
    return false;
  }

  private async showMissingPhotos(
    photos: BuiltReport['missingSamplePhotos'],
    { ship_id: shipId, ship_name, ship_reg_no: ship_regno }: ReportParams['record'],
  ): Promise<void> {
    const imgArr = photos.map((lines) => lines.map(escapeMarkup).join('<br/>'));
    const answer = await this.navigation.openModal('MissingImagesInfoPopupPage', {
      data: { imgArr, shipId, ship_regno },
    });
    if (answer?.status !== 'SYNC') return;
    const data = { page: 'ReportDownloadPage', shipId, ship_name, ship_regno } as const;
    await this.navigation.push('ImageSyncStatusPage', { data });
  }

  private usesExploitationTemplate(kind: report_case, { inspection, record }: ReportParams): boolean {
    const id = inspection.ihm_hazmat_expert_company;
    const expertCompany = this.database.documents.get(id, DocumentType.I_IHM_HAZMAT_EXPERT_COMPANY) ?? 'fail';
    return kind !== maintenance_manual && isZLExploitation({ record, expertCompany });
  }

  private async acceptsExploitationTemplate(): Promise<boolean> {
    const answer = await this.appManager.ask(ALERT_TXT.TIT_CONFIRMATION, ALERT_TXT.MSG_ZL_EXPLOITATION, ['NO', 'YES']);
    return answer === 'YES';
  }

  private async confirms(title: string, question: string): Promise<boolean> {
    const { TXT_CANCEL, TXT_CONFIRM } = ALERT_TXT;
    return (await this.appManager.ask(title, question, [TXT_CANCEL, TXT_CONFIRM])) === TXT_CONFIRM;
  }
}

/** Whether one of the documents is missing that belong into a manual. */
function lacksDocuments(kind: report_case, { inspection }: ReportParams): boolean {
  const documents = (inspection.supporting_documents ?? []).slice(0, FIXED_DOCUMENTS).filter(Boolean);
  return (kind === manual || kind === maintenance_manual) && documents.length < FIXED_DOCUMENTS;
}
