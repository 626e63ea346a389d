import { Component, computed, inject, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { LabResultList } from './lab-result-list';
import { AppConstants } from '../../models/app-constants';
import { LabsearchPipe } from '../../pipes/labsearch';
import { numbersGivenTwice } from '../../providers/checks/sample-number';
import { isDecided, isPending } from '../../providers/inspections/lab-result-summary';
import { LabResultsProvider } from '../../providers/inspections/lab-results';
import type { ListedLabResult } from '../../providers/inspections/listed-location';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { isShipOwner } from '../../providers/rights/rights';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';
import type { OpenInspection } from './open-inspection';

const { ErrorMessage } = AppConstants;

const SEND_BACK =
  'You are about to submit back the sampling results to the client and won’t be any more able update again the related additional sample checks just performed. <br/></br>Do you confirm?';

/** What laboratories have found in the samples, and what they have yet to say. */
@Component({
  selector: 'lab-results-tab',
  imports: [IonButton, IonContent, IonFooter, LabResultList, LabsearchPipe],
  templateUrl: './lab-results-tab.html',
  styleUrl: './tabs.scss',
})
export class LabResultsTab {
  readonly inspection = input.required<OpenInspection>();
  readonly searchText = input('');
  /** Whether the client can have the results that he has asked for. */
  readonly canSendBack = input(false);
  readonly isPendingOpen = model.required<boolean>();
  readonly isReceivedOpen = model.required<boolean>();
  readonly sentBack = output();
  readonly reportsWanted = output();

  private readonly appManager = inject(AppManagerProvider);
  private readonly labResults = inject(LabResultsProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly saving = inject(Saving);
  private readonly syncRequests = inject(SyncRequests);

  protected readonly pending = computed(() =>
    this.inspection().labResults.filter(({ lab_result }) => isPending(lab_result)),
  );
  protected readonly received = computed(() =>
    this.inspection().labResults.filter(({ lab_result }) => !isPending(lab_result)),
  );

  protected readonly numbersGivenTwice = computed(() =>
    numbersGivenTwice(this.inspection().labResults.map(({ sample_displayid }) => sample_displayid)),
  );

  protected async openResult(result: ListedLabResult): Promise<void> {
    const refusal = this.labResults.refusalToOpen(result);
    if (refusal) return this.appManager.showAlert(ErrorMessage.NO_NETWRK_FOUND_TITLE, refusal);
    const { card, isEditable, mode } = this.inspection();
    await this.navigation.push('LabResultsFillInPage', {
      labresultfillindata: result,
      isInspectionEditAllowed: isEditable && !(mode === 'IHM_INVENTORY' && isDecided(result.lab_result)),
      prevpagename: mode,
      inspectionId: card.id,
    });
  }

  protected async setAllPendingToNotContained(): Promise<void> {
    const { card, labResults } = this.inspection();
    const count = this.labResults.toRuleOut(labResults).length;
    const question = `You are about to set ${count} of the pending lab results as “Not Contained”. Do you confirm?`;
    if (count > 0 && !(await this.appManager.confirm(question))) return;
    const settled = await this.saving.run(() => this.labResults.setPendingToNotContained(labResults, card.id));
    if (settled === 'expert asked' && isShipOwner(AppConstants.LOGGED_IN_USER_ROLE)) {
      await this.appManager.showAlert(ErrorMessage.INFORMATION, 'Pending Lab results are requested for Expert.');
    } else if (count === 0) {
      const [refusal] = this.pending().flatMap((result) => this.labResults.refusalToOpen(result) ?? []);
      if (refusal) await this.appManager.showAlert(ErrorMessage.NO_NETWRK_FOUND_TITLE, refusal);
    }
  }

  protected async sendBackToclient(): Promise<void> {
    if (!(await this.appManager.confirm(SEND_BACK))) return;
    const { card, labResults } = this.inspection();
    if (!(await this.saving.run(() => this.labResults.sendBackToClient(labResults, card.id)))) return;
    this.syncRequests.ofInspection(card.id);
    this.sentBack.emit();
  }
}
