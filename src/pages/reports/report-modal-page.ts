import { Component, computed, inject, input } from '@angular/core';
import { downloadOutline, mailOutline, openOutline, trashOutline } from 'ionicons/icons';
import { EntryActions } from '../../components/screen/entry-actions';
import { AppConstants } from '../../models/app-constants';
import { REPORT } from '../../models/app-constants/reports';
import { NativeApiProvider } from '../../providers/files/native-api';
import { mayDeleteReport } from '../../providers/rights/report-rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { thisPage } from '../../providers/screen/this-page';

const { ALERT_TXT, ErrorMessage } = AppConstants;

const OPEN = { action: 'open', text: REPORT.TXT_OPEN_PDF, icon: openOutline } as const;
const DOWNLOAD = { action: 'download', text: REPORT.TXT_DOWN_PDF, icon: downloadOutline } as const;
const EMAIL = { action: 'email', text: REPORT.TXT_EMAIL, icon: mailOutline } as const;
const DELETE = { action: 'delete', text: REPORT.DELETE, icon: trashOutline, isDanger: true } as const;

type ReportAction = typeof OPEN | typeof DOWNLOAD | typeof EMAIL | typeof DELETE;

/** Asks what to do with one report, and hands the answer back. */
@Component({
  selector: 'report-modal-page',
  imports: [EntryActions],
  template: ` <entry-actions [heading]="heading" [name]="name()" [choices]="actions()" (chosen)="choose($event)" /> `,
})
export class ReportModalPage {
  readonly name = input.required<string>();
  /** Of the records under which the report is listed. */
  readonly type = input.required<string>();
  /** Of the file on the server; empty until it is there. */
  readonly address = input.required<string>();
  /** Then it opens without a connection. */
  readonly isOnDevice = input.required<boolean>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly page = thisPage<'ReportModalPage'>();

  protected readonly heading = REPORT.TXT_SEL_LST;
  protected readonly actions = computed((): readonly ReportAction[] => [
    OPEN,
    DOWNLOAD,
    ...(this.device.isPlatformBrowser() ? [] : [EMAIL]),
    ...(mayDeleteReport(this.type(), AppConstants.LOGGED_IN_USER_ROLE) ? [DELETE] : []),
  ]);

  protected async choose({ action }: ReportAction): Promise<void> {
    if (!(await this.mayGoOn(action))) return;
    const isOpen = action === 'open' && this.device.openAtOnce(this.address());
    await this.page.close(isOpen ? undefined : action);
  }

  private async mayGoOn(action: ReportAction['action']): Promise<boolean> {
    if (action === 'delete') return this.isDeletionMeant();
    return (action === 'open' && this.isOnDevice()) || this.isConnected();
  }

  private async isDeletionMeant(): Promise<boolean> {
    const { TXT_CANCEL, TXT_CONFIRM } = ALERT_TXT;
    const question = 'Are you sure you want to delete this document?';
    return (await this.appManager.ask('Confirm!', question, [TXT_CONFIRM, TXT_CANCEL])) === TXT_CONFIRM;
  }

  private async isConnected(): Promise<boolean> {
    const isConnected = this.device.isInternetAvaliable();
    const { NO_NETWRK_FOUND_TITLE, NO_NEWTROK_FOUND_MESSAGE } = ErrorMessage;
    if (!isConnected) await this.appManager.showAlert(NO_NETWRK_FOUND_TITLE, NO_NEWTROK_FOUND_MESSAGE);
    return isConnected;
  }
}
