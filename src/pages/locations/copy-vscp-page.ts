import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { TickerComponent } from '../../components/information/ticker';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { ShipSummary } from '../../components/ships/ship-summary';
import { AppConstants } from '../../models/app-constants';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { PlanReplacementProvider } from '../../providers/locations/plan-replacement';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';

const { ALERT_TXT, COPY_VSCP_TXT, ErrorMessage, LoaderMessage } = AppConstants;
const { COPY_SIMILAR, COPY_SISTER, COPY_VSCP_SIMILAR_SISTER } = COPY_VSCP_TXT;

/** Fills an inspection's plan with the locations of another ship. */
@Component({
  selector: 'copy-vscp-page',
  imports: [
    IonButton,
    IonCard,
    IonContent,
    IonFooter,
    IonRadio,
    IonRadioGroup,
    ListState,
    PageHeader,
    ShipSummary,
    TickerComponent,
  ],
  templateUrl: './copy-vscp-page.html',
  styles: `
    ion-radio {
      align-items: center;
      align-self: stretch;
      min-width: 64px;
    }
  `,
})
export class CopyVscpPage {
  readonly inspectnData = input.required<InspectionViewModel>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'CopyVscpPage'>();
  private readonly plans = inject(PlanReplacementProvider);
  private readonly saving = inject(Saving);

  protected readonly title = 'Copy VSCP';
  protected readonly noShips = AppConstants.ShipPage.NO_SHIP_AVAILABE_WITHOUT_CREATE;
  protected readonly ships = signal<readonly ShipViewModel[]>([]);
  protected readonly isLoading = signal(true);
  /** The id of the ship to copy from. */
  protected readonly marked = signal('');

  async ionViewWillEnter(): Promise<void> {
    this.ships.set(await this.plans.otherShips(this.inspectnData().id));
    this.isLoading.set(false);
  }

  protected showPlan({ id: shipid, shipName: shipname }: ShipViewModel): void {
    void this.navigation.push('VSCPListPage', { shipid, shipname });
  }

  protected async copy(): Promise<void> {
    const source = this.plans.sourceOn(this.marked());
    if (!source) return this.appManager.showAlert('', this.reasonForNoSource());
    const kinds = [COPY_SIMILAR, COPY_SISTER, ALERT_TXT.TXT_CANCEL];
    const kind = await this.appManager.ask('', 'Copy the selected ship VSCP data to:', kinds);
    if (kind !== COPY_SIMILAR && kind !== COPY_SISTER) return;
    const isSisterShip = kind === COPY_SISTER;
    const addedDecks = await this.askForDecks(isSisterShip);
    if (!addedDecks) return;
    const { id } = this.inspectnData();
    const plan = this.plans.readPlan(source, id, isSisterShip, addedDecks);
    if (plan.length === 0) return this.appManager.showAlert('', ErrorMessage.LOCATION_NOT_FOUND);
    const question = COPY_VSCP_SIMILAR_SISTER.replace('@@', isSisterShip ? 'Sister' : 'Similar');
    if (!(await this.appManager.confirm(question))) return;
    const replace = () => this.saving.run(() => this.plans.replacePlan(id, plan, addedDecks));
    if (!(await this.appManager.during(replace, LoaderMessage.COPY_VSCP_LOADER))) return;
    if (addedDecks.length > 0)
      await this.appManager.showAlert(
        '',
        'The decks have been successfully copied into your current ship and location.',
      );
    await this.page.close('SAVE');
  }

  private reasonForNoSource(): string {
    const ship = this.ships().find(({ id }) => id === this.marked());
    return ship && !ship.last_sync
      ? ErrorMessage.NOT_SYNCED
      : 'Please select a ship from which you want to copy VSCP data';
  }

  /** The decks to add to the inspected ship; nothing when the user would rather not copy. */
  private async askForDecks(isSisterShip: boolean): Promise<readonly string[] | undefined> {
    const missingDecks = this.plans.missingDecks(this.marked(), this.inspectnData().id);
    if (missingDecks.length === 0) return [];
    return this.navigation.openModal('VSCPMissingDeckPopupPage', { missingDecks, isSisterShip });
  }
}
