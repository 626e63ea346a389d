import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ResultChip } from '../../components/checks/result-chip';
import { RiskLevelChip } from '../../components/checks/risk-level';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { riskOf } from '../../providers/checks/risk-assessment';
import { RISK_QUESTIONS } from '../../providers/checks/risk-questions';
import { showDocuments } from '../../providers/documents/show-documents';
import { chagneDateFormat } from '../../providers/formats/time-stamp';
import { type CheckDetails, CheckDetailsProvider } from '../../providers/maintenance/check-details';

type Parameters = PageParameters['ModificationHistoryDetailPage'];

/** One version of a material's check, to read. */
@Component({
  selector: 'modification-history-detail-page',
  imports: [IonContent, ListState, PageHeader, ResultChip, RiskLevelChip],
  templateUrl: './modification-history-detail-page.html',
  styleUrl: './modification-history-detail-page.scss',
})
export class ModificationHistoryDetailPage {
  readonly location = input.required<Parameters['location']>();
  readonly hazardID = input.required<string>();
  readonly checkID = input.required<string>();
  readonly historydata = input<Parameters['historydata']>();

  private readonly checks = inject(CheckDetailsProvider);

  protected readonly failure = AppConstants.ErrorMessage.SOME_THING_WRONG;
  protected readonly texts = AppConstants.ONBOARDCHECK_TXT;
  protected readonly questions = RISK_QUESTIONS;
  protected readonly dayOf = chagneDateFormat;
  protected readonly check = signal<CheckDetails | undefined>(undefined);
  protected readonly isLoading = showDocuments(() => this.load());
  protected readonly risk = computed(() => {
    const answers = this.check()?.risk;
    return answers && { answers, ...riskOf(answers) };
  });

  private async load(): Promise<void> {
    this.check.set(await this.checks.read(this.hazardID(), this.checkID(), this.historydata()));
  }
}
