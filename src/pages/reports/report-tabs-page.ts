import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { documentTextOutline } from 'ionicons/icons';
import { PageHeader } from '../../components/screen/page-header';
import { RecordRow } from '../../components/screen/record-row';
import { Reports } from '../../models/app-constants/reports';
import type { PageParameters } from '../../models/page-parameters';
import { NavigationProvider } from '../../providers/screen/navigation';
import { ReportServiceProvider } from '../../providers/reports/report-service';
import { INITIAL_REPORTS, type ListedKind, MAINTENANCE_REPORTS } from './report-lists';

const { INITIAL_TITLE, MAINTENANCE_TITLE } = Reports;

/** The kinds of report of a ship: those of the first inspection, and those of the maintenance after it. */
@Component({
  selector: 'report-tabs-page',
  imports: [IonContent, IonLabel, IonSegment, IonSegmentButton, IonToolbar, PageHeader, RecordRow],
  template: `
    <page-header [heading]="data().shipData.shipName" hasHome>
      <ion-toolbar below>
        <ion-segment [value]="tab()" (ionChange)="changeTab($event.detail.value)">
          @for (name of tabs; track name) {
            <ion-segment-button [value]="name">
              <ion-label>{{ name }}</ion-label>
            </ion-segment-button>
          }
        </ion-segment>
      </ion-toolbar>
    </page-header>
    <ion-content>
      <div class="page narrow">
        <ul class="record-list undated">
          @for (kind of kinds(); track kind.type) {
            <li>
              <record-row [icon]="icon" [name]="kind.title" (chosen)="open(kind)">{{ kind.use }}</record-row>
            </li>
          }
        </ul>
      </div>
    </ion-content>
  `,
})
export class ReportTabsPage {
  readonly data = input.required<PageParameters['ReportTabsPage']['data']>();

  private readonly navigation = inject(NavigationProvider);
  private readonly reports = inject(ReportServiceProvider);

  protected readonly icon = documentTextOutline;
  protected readonly tabs = [INITIAL_TITLE, MAINTENANCE_TITLE];
  protected readonly tab = linkedSignal(() => this.data().selectedTab);
  protected readonly kinds = computed(() => (this.tab() === MAINTENANCE_TITLE ? MAINTENANCE_REPORTS : INITIAL_REPORTS));

  protected changeTab(tab: unknown): void {
    this.tab.set(tab === MAINTENANCE_TITLE ? MAINTENANCE_TITLE : INITIAL_TITLE);
  }

  /** Once the inspection is closed, the papers of the first inspection stand. */
  protected open({ title, type }: ListedKind): void {
    const { id: inspectionId, isCreateReport, isExpertDoingMaintenance, maintainanceData } = this.data();
    const isInitial = this.tab() !== MAINTENANCE_TITLE;
    void this.navigation.push('ReportDownloadPage', {
      inspectionId,
      title,
      type,
      isCreatedReport: isInitial && isCreateReport && this.reports.checkCurrentInspectionIsOngoing(inspectionId),
      isExpertDoingMaintenance,
      requestCount: maintainanceData.length,
    });
  }
}
