import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { homeOutline } from 'ionicons/icons';
import { InspectionCard } from '../../components/inspections/inspection-card';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { SearchPipe } from '../../pipes/search';
import { InspectionCardsProvider } from '../../providers/inspections/inspection-cards';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { isUnfinished } from '../../providers/documents/inspection-state';
import { showDocuments } from '../../providers/documents/show-documents';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Refusal } from '../../providers/server/refusal';
import { isDigitalOffice } from '../../providers/rights/rights';

addIcons({ homeOutline });

/** The closed inspections of one ship, to look at. */
@Component({
  selector: 'inspection-history-page',
  imports: [InspectionCard, IonButton, IonContent, IonIcon, PageHeader, SearchPipe],
  templateUrl: './inspection-history-page.html',
})
export class InspectionHistoryPage {
  readonly shipData = input.required<ShipViewModel>();
  readonly prevPage = input.required<ShipOrigin>();

  protected readonly appManager = inject(AppManagerProvider);
  private readonly cards = inject(InspectionCardsProvider);
  private readonly navigation = inject(NavigationProvider);

  protected readonly title = 'IHM closed inspections';
  protected readonly inspections = signal<InspectionViewModel[]>([]);
  protected readonly heading = computed(() => `My closed inspections (${this.inspections().length})`);
  protected readonly searchText = signal('');

  constructor() {
    showDocuments(async (hasEntered) => {
      if (hasEntered) await this.appManager.during(() => this.load());
      else if (this.prevPage() !== 'SEARCH') await this.load();
    });
  }

  /** The digital office opens the inspections of its own ships from the dashboard only. */
  protected async open(inspectionData: InspectionViewModel): Promise<void> {
    if (this.prevPage() !== 'SEARCH' && isDigitalOffice(AppConstants.LOGGED_IN_USER_ROLE)) return;
    const rights = { isInspectionEditAllowed: false, prevpagename: 'CLOSED_INSPECTION' } as const;
    await this.navigation.push('InspectionContentPage', { inspectionData, ...rights });
  }

  private async load(): Promise<void> {
    const inspections = await this.cards.cardsOf(this.shipData().id, this.prevPage());
    if (inspections instanceof Refusal) this.appManager.showFailure(inspections.message);
    else this.inspections.set(inspections.filter((inspection) => !isUnfinished(inspection)));
  }
}
