import { Component, computed, inject, input, signal } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  clipboardOutline,
  constructOutline,
  documentTextOutline,
  flaskOutline,
  folderOpenOutline,
  peopleOutline,
  personAddOutline,
} from 'ionicons/icons';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { showDocuments } from '../../providers/documents/show-documents';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';
import { Refusal } from '../../providers/server/refusal';
import { HubArea, hubCards } from '../../providers/overview/hub-cards';
import { ShipHubProvider, ShipInventory } from '../../providers/overview/ship-hub';
import { Sync1Provider } from '../../providers/synchronisation/sync1';

addIcons({
  clipboardOutline,
  constructOutline,
  documentTextOutline,
  flaskOutline,
  folderOpenOutline,
  peopleOutline,
  personAddOutline,
});

const ICONS: Record<HubArea, string> = {
  inspections: 'clipboard-outline',
  reports: 'document-text-outline',
  requests: 'flask-outline',
  inventory: 'construct-outline',
  library: 'folder-open-outline',
  people: 'people-outline',
  assignment: 'person-add-outline',
};

interface Figure {
  readonly count: number;
  readonly name: string;
}

/** One ship, and all that can be done for it. */
@Component({
  selector: 'ship-content-page',
  imports: [IonCard, IonContent, IonIcon, IonSpinner, PageHeader],
  templateUrl: './ship-content-page.html',
  styleUrl: './ship-content-page.scss',
})
export class ShipContentPage {
  readonly shipData = input.required<ShipViewModel>();
  readonly prevPage = input.required<ShipOrigin>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly hub = inject(ShipHubProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'ShipContentPage'>();
  private readonly sync = inject(Sync1Provider);

  protected readonly cards = hubCards(AppConstants.LOGGED_IN_USER_ROLE).map((card) => ({
    ...card,
    icon: ICONS[card.area],
  }));
  private readonly parameters = computed(() => ({ shipData: this.shipData(), prevPage: this.prevPage() }));

  protected readonly isLoading = signal(true);
  private readonly inventory = signal<ShipInventory | undefined>(undefined);
  protected readonly figures = computed((): Partial<Record<HubArea, Figure>> => ({
    requests: { count: this.inventory()?.openRequestCount ?? 0, name: 'To-Do' },
    inventory: { count: this.inventory()?.materialCount ?? 0, name: 'Hazardous Materials' },
  }));

  constructor() {
    showDocuments(async (hasEntered) => {
      const hasFigures = this.cards.some(({ area }) => area in this.figures());
      if (hasFigures && (hasEntered || this.prevPage() !== 'SEARCH')) await this.load();
    });
  }

  protected async open(area: HubArea): Promise<void> {
    const hub = this.parameters();
    switch (area) {
      case 'inspections': {
        const ship = await this.ready(() => this.hub.toInspections(hub));
        return ship && this.navigation.push('InspectionDashboardPage', ship);
      }
      case 'reports': {
        const reports = await this.ready(() => this.hub.toReports(hub));
        return reports && this.navigation.push('ReportTabsPage', reports);
      }
      case 'requests': {
        const requests = await this.ready(() => this.hub.toRequests(hub));
        return requests && this.navigation.push('InspectionContentPage', requests);
      }
      case 'inventory': {
        const inventory = await this.ready(() => this.hub.toInventory(hub));
        return inventory && this.navigation.push('IhmInvenotyClientPage', inventory);
      }
      case 'library': {
        const inventory = await this.ready(() => this.hub.toInventory(hub));
        return inventory && this.navigation.push('IhmLibraryPage', { shipData: hub.shipData });
      }
      case 'people':
        return this.navigation.push('ReponsiblePersonPage', hub);
      case 'assignment':
        void this.sync.replicateRemoteDbToLocalDbForUserProfileOnly();
        return this.navigation.push('ShipAsssignPage', hub);
    }
  }

  /** What a page takes; nothing when the user can't go there, or has gone elsewhere meanwhile. */
  private async ready<Parameters>(prepare: () => Promise<Parameters | Refusal>): Promise<Parameters | undefined> {
    const parameters = await this.appManager.during(prepare, AppConstants.BUTTON_NAMES.TXT_LODING);
    if (parameters instanceof Refusal) await this.appManager.tell(parameters);
    else if (await this.page.isTop()) return parameters;
    return undefined;
  }

  /** The figures stay as they are until the new ones stand. */
  private async load(): Promise<void> {
    this.isLoading.set(!this.inventory());
    const inventory = await this.hub.inventoryOf(this.parameters());
    this.isLoading.set(false);
    if (inventory instanceof Refusal) this.appManager.showFailure(inventory.message);
    else this.inventory.set(inventory);
  }
}
