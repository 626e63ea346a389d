import { Component, inject, signal } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { boatOutline } from 'ionicons/icons';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { SearchToolbar } from '../../components/screen/search-toolbar';
import { ShipSummary } from '../../components/ships/ship-summary';
import { AppConstants } from '../../models/app-constants';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LatestOnly } from '../../providers/screen/latest-only';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Refusal } from '../../providers/server/refusal';
import { ShipSearchProvider } from '../../providers/overview/ship-search';

addIcons({ boatOutline });

/** Gives the user time to type: each question costs the server a search through all ships. */
const TYPING_PAUSE = 2000;

/** Searches all ships of the server, whether or not they are on the device. */
@Component({
  selector: 'ship-search-page',
  imports: [IonCard, IonContent, ListState, PageHeader, SearchToolbar, ShipSummary],
  templateUrl: './ship-search-page.html',
})
export class ShipSearchPage {
  private readonly appManager = inject(AppManagerProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly shipSearch = inject(ShipSearchProvider);

  protected readonly title = 'Ship Search';
  protected readonly noShips = AppConstants.ShipPage.NO_SHIP_AVAILABE_WITHOUT_CREATE;

  protected readonly searched = signal('');
  protected readonly shipViewData = signal<ShipViewModel[]>([]);
  protected readonly serverCall = signal(false);
  protected readonly failure = signal('');
  private readonly searches = new LatestOnly();

  protected async onSearchInput(searchkeyword: string): Promise<void> {
    const isLatest = this.searches.begin();
    this.searched.set(searchkeyword);
    this.shipViewData.set([]);
    this.serverCall.set(searchkeyword !== '');
    if (!searchkeyword) return;
    await new Promise((resolve) => setTimeout(resolve, TYPING_PAUSE));
    if (!isLatest()) return;
    const ships = await this.shipSearch.getSHipDataFromServer(searchkeyword);
    if (!isLatest()) return;
    this.serverCall.set(false);
    this.failure.set(ships instanceof Refusal ? ships.message : '');
    if (ships instanceof Refusal) this.appManager.showFailure(ships.message);
    else this.shipViewData.set(ships);
  }

  protected onSearchCancel(): void {
    this.searches.drop();
    this.searched.set('');
    this.serverCall.set(false);
    this.shipViewData.set([]);
  }

  protected goToShipContent(ship: ShipViewModel): void {
    void this.navigation.push('ShipContentPage', { shipData: ship, prevPage: 'SEARCH' });
  }
}
