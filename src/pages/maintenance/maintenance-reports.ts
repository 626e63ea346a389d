import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { CONFIRMATION_DURATION, GenerateMessageComponent } from '../../components/screen/generate-message';
import { ReportMessage, Reports, report_case } from '../../models/app-constants/reports';
import { NewReports } from '../../providers/reports/new-reports';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';
import { ReportWait } from '../reports/report-wait';

/** Has the validated modifications told in new reports, and leads to these. */
@Component({
  selector: 'maintenance-reports',
  imports: [GenerateMessageComponent, IonButton, IonFooter, ReportWait],
  template: `
    <ion-footer>
      @if (count() > 1) {
        <p class="hint">One run covers all {{ count() }}; they then leave this list</p>
      }
      <div class="footer-bar">
        <ion-button [disabled]="!count()" (click)="generate()">Generate maintenance reports</ion-button>
      </div>
    </ion-footer>
    <report-wait />
    @if (isConfirmed()) {
      <generate-message [message]="message[0]" [message2]="message[1]" />
    }
  `,
  styleUrl: './bucket-records.scss',
})
export class MaintenanceReports {
  readonly inspectionId = input.required<string>();
  /** How many modifications no report holds yet. */
  readonly count = input.required<number>();

  private readonly navigation = inject(NavigationProvider);
  private readonly newReports = inject(NewReports);
  private readonly page = thisPage<'ModificationRecord'>();

  protected readonly message = [ReportMessage.MAINTENANCE_MESSAGE, ReportMessage.SUCCESS_MESSAGE] as const;
  protected readonly isConfirmed = signal(false);

  protected async generate(): Promise<void> {
    const wish = { inspectionId: this.inspectionId(), kind: report_case.maintenance_manual, itemCount: this.count() };
    if (!(await this.newReports.create(wish))) return;
    this.isConfirmed.set(true);
    setTimeout(() => void this.showReports(), CONFIRMATION_DURATION);
  }

  private async showReports(): Promise<void> {
    this.isConfirmed.set(false);
    if (!(await this.page.isTop())) return;
    await this.navigation.push('ReportDownloadPage', {
      inspectionId: this.inspectionId(),
      title: Reports.MAINTENANCE_DISPLAY_NAME,
      type: Reports.REPORT_MAINTENANCE_MANUAL_TYPE,
      isCreatedReport: false,
      isExpertDoingMaintenance: false,
    });
  }
}
