import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addCircle, clipboardOutline, homeOutline } from 'ionicons/icons';
import { InspectionCard } from '../../components/inspections/inspection-card';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { DbHelperProvider } from '../../providers/documents/db-helper';
import { InspectionCardsProvider } from '../../providers/inspections/inspection-cards';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { showDocuments } from '../../providers/documents/show-documents';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Refusal } from '../../providers/server/refusal';
import { isShipOwner, mayBeginInspection } from '../../providers/rights/rights';

addIcons({ addCircle, clipboardOutline, homeOutline });

const { BUTTON_NAMES, ErrorMessage, PageTitle } = AppConstants;

/** The inspections of one ship. The first one begins here. */
@Component({
  selector: 'inspection-dashboard-page',
  imports: [InspectionCard, IonButton, IonContent, IonIcon, ListState, PageHeader],
  templateUrl: './inspection-dashboard-page.html',
  styles: `
    .section-title ion-button {
      --padding-start: 8px;
      --padding-end: 4px;
    }
  `,
})
export class InspectionDashboardPage {
  readonly shipData = input.required<ShipViewModel>();
  readonly prevPage = input.required<ShipOrigin>();

  protected readonly appManager = inject(AppManagerProvider);
  private readonly cards = inject(InspectionCardsProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly isOwner = isShipOwner(AppConstants.LOGGED_IN_USER_ROLE);

  protected readonly title = this.isOwner ? 'Initial IHM Inspection' : PageTitle.INSPECTION_DASHBOARD;
  protected readonly heading = 'My Inspection';
  protected readonly loading = BUTTON_NAMES.TXT_LODING;
  protected readonly inspections = signal<readonly InspectionViewModel[]>([]);
  protected readonly isLoading = signal(true);
  protected readonly failure = signal('');

  protected readonly mayAdd = computed(
    () =>
      !this.isLoading() &&
      !this.failure() &&
      this.inspections().length === 0 &&
      mayBeginInspection(AppConstants.LOGGED_IN_USER_ROLE, this.prevPage() === 'SEARCH'),
  );
  protected readonly noInspections = computed(() =>
    this.mayAdd()
      ? 'No Inspections available right now. Click on + button to create new Inspection'
      : 'No Inspections available right now.',
  );

  constructor() {
    showDocuments((hasEntered) => this.load(hasEntered));
  }

  /** The old cards stay until the new ones take their place. Of a ship that was found, the server tells on each entry. */
  private async load(hasEntered: boolean): Promise<void> {
    if (!hasEntered && this.prevPage() === 'SEARCH') return;
    if (hasEntered) this.isLoading.set(true);
    const inspections = await this.cards.cardsOf(this.shipData().id, this.prevPage());
    const isRefused = inspections instanceof Refusal;
    this.inspections.set(isRefused ? [] : inspections);
    this.failure.set(isRefused ? inspections.message : '');
    this.isLoading.set(false);
  }

  protected async open(inspection: InspectionViewModel): Promise<void> {
    const { shows, ...rights } = await this.cards.accessTo(inspection, this.prevPage());
    if (shows === 'set-up') await this.navigation.push('InspectionPage', { inspectnData: inspection, ...rights });
    else await this.navigation.push('InspectionContentPage', { inspectionData: inspection, ...rights });
  }

  protected async add(): Promise<void> {
    const [shipSearchData, prevPage] = [this.shipData(), this.prevPage()];
    if (!this.database.documents.get(shipSearchData.id))
      return this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
    const parameters = { inspectnData: '', isInspectionEditAllowed: true, shipSearchData, prevPage } as const;
    await this.navigation.push('InspectionPage', parameters);
  }
}
