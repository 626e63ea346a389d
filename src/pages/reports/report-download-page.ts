import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chatboxEllipses, chatboxEllipsesOutline, documentTextOutline } from 'ionicons/icons';
import { originOf } from './report-lists';
import { ReportWait } from './report-wait';
import { chosenIn } from '../../components/pictures/chosen-in';
import { CONFIRMATION_DURATION, GenerateMessageComponent } from '../../components/screen/generate-message';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { RecordRow } from '../../components/screen/record-row';
import { AppConstants } from '../../models/app-constants';
import { ReportMessage, Reports } from '../../models/app-constants/reports';
import { DateTimeFormatPipe } from '../../pipes/date-time-format';
import { showDocuments } from '../../providers/documents/show-documents';
import { DeviceFacts } from '../../providers/device/device-facts';
import { RemoteFiles } from '../../providers/pictures/remote-files';
import { NewReports } from '../../providers/reports/new-reports';
import { reportFile } from '../../providers/reports/report-file';
import { kindOf } from '../../providers/reports/report-kinds';
import { type ListedReport, ReportServiceProvider, type ReportsOfType } from '../../providers/reports/report-service';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LatestOnly } from '../../providers/screen/latest-only';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { SUCCESS_MESSAGES } from './success-messages';

addIcons({ chatboxEllipses, chatboxEllipsesOutline, documentTextOutline });

const { BUTTON_NAMES, ErrorMessage } = AppConstants;

/** An inspection's reports of one kind, the newest first, and the buttons that make another. */
@Component({
  selector: 'report-download-page',
  imports: [
    DateTimeFormatPipe,
    GenerateMessageComponent,
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonIcon,
    ListState,
    PageHeader,
    RecordRow,
    ReportWait,
  ],
  templateUrl: './report-download-page.html',
  styleUrl: './report-download-page.scss',
})
export class ReportDownloadPage {
  readonly inspectionId = input.required<string>();
  readonly title = input.required<string>();
  /** Of the records under which the reports are listed. */
  readonly type = input.required<string>();
  readonly isCreatedReport = input(false);
  readonly isExpertDoingMaintenance = input(false);
  readonly requestCount = input(0);

  private readonly appManager = inject(AppManagerProvider);
  private readonly files = inject(RemoteFiles);
  private readonly loads = new LatestOnly();
  private readonly navigation = inject(NavigationProvider);
  private readonly newReports = inject(NewReports);
  private readonly reports = inject(ReportServiceProvider);
  private readonly saving = inject(Saving);

  protected readonly isPhone = !inject(DeviceFacts).isPlatformBrowser();
  protected readonly icon = documentTextOutline;
  protected readonly notesTitle = BUTTON_NAMES.TXT_STRATEGY_REPORT;
  protected readonly isLoading = showDocuments(() => this.load());
  protected readonly empty = ErrorMessage.RECORD_NOT_FOUND;
  protected readonly failure = ErrorMessage.SOME_THING_WRONG;
  protected readonly originOf = originOf;

  protected readonly shown = signal<ReportsOfType | undefined>(undefined);
  protected readonly isUploaded = computed(() => this.type() === Reports.DTA_REPORT_TYPE);
  protected readonly offersPlan = computed(
    () => this.type() === Reports.REPORT_MANUAL_TYPE && this.shown()?.may.create === true,
  );
  protected readonly offersNotes = computed(() => {
    const { create, preview } = this.shown()?.may ?? {};
    return this.type() === Reports.SAMPLING_STRATEGY_REPORT && create && preview;
  });
  protected readonly confirmation = signal<readonly [string, string] | undefined>(undefined);

  private async load(): Promise<void> {
    const isLatest = this.loads.begin();
    const shown = await this.reports.getReports(this.inspectionId(), {
      type: this.type(),
      isCreatedReport: this.isCreatedReport(),
      isExpertDoingMaintenance: this.isExpertDoingMaintenance(),
    });
    if (!isLatest()) return;
    if (shown) this.shown.set(shown);
    else await this.appManager.returnUserToHomePage();
  }

  protected async create(preview: boolean): Promise<void> {
    const kind = kindOf(this.type(), this.shown()?.may.isLive === true);
    if (!kind) return;
    const [inspectionId, itemCount] = [this.inspectionId(), this.requestCount()];
    const isCreated = await this.newReports.create({ inspectionId, kind, preview, itemCount });
    if (isCreated) this.confirm(ReportMessage.SUCCESS_MESSAGE, SUCCESS_MESSAGES[kind]);
  }

  protected async upload(chosen?: File): Promise<void> {
    const isUploaded = await this.newReports.upload(this.inspectionId(), chosen);
    if (isUploaded) this.confirm(ReportMessage.SUCCESS_UPLOAD_MESSAGE);
  }

  protected async uploadChosen(event: Event): Promise<void> {
    const file = chosenIn(event);
    if (file) await this.upload(file);
  }

  protected async choose(report: ListedReport): Promise<void> {
    const file = reportFile(report);
    if (!(await this.files.isWithinReach(file))) return this.appManager.presentToast(ErrorMessage.PDF_NOTLOADING);
    const isOnDevice = await this.files.isOnDevice(file);
    const name = `${report.record.display_name}.pdf`;
    const parameters = { name, type: this.type(), address: file.address, isOnDevice };
    const action = await this.navigation.openModal('ReportModalPage', parameters);
    if (action === 'delete') await this.remove(report);
    else if (action) await this.files[action](file);
  }

  protected async usePlanPdf(event: Event): Promise<void> {
    const box = event.target as HTMLIonCheckboxElement;
    const { record } = this.shown()?.params ?? {};
    if (!record) return;
    const isStored = await this.saving.run(() => this.reports.updateUseGAPdfStatus(record._id, box.checked));
    if (!isStored) box.checked = !box.checked;
  }

  protected async writeNotes(): Promise<void> {
    const commentText = this.shown()?.params.commentText;
    const store = async (notes: string) => {
      const save = () => this.reports.updateCommentForStrategyReport(this.inspectionId(), notes);
      return (await this.saving.run(save)) !== undefined;
    };
    const param_data = { commentText, prevPage: 'Report', title: this.notesTitle, isEditAllowed: true, store } as const;
    await this.navigation.openModal('AddCommentPopupPage', { param_data });
  }

  private async remove(report: ListedReport): Promise<void> {
    const isRemoved = await this.saving.run(() => this.reports.deleteDocuments(report));
    if (isRemoved) this.confirm(ReportMessage.DELETE_MESSAGE);
  }

  private confirm(outcome: string, report = `Your ${this.title()} has been`): void {
    const confirmation = [report, outcome] as const;
    this.confirmation.set(confirmation);
    setTimeout(
      () => this.confirmation.update((shown) => (shown === confirmation ? undefined : shown)),
      CONFIRMATION_DURATION,
    );
  }
}
