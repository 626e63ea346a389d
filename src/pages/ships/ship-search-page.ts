import { Component, OnDestroy, inject, signal } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { ShipSummary } from '../../components/ships/ship-summary';
import { AppConstants } from '../../models/app-constants';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Refusal } from '../../providers/server/refusal';
import { ShipSearchProvider } from '../../providers/ships/ship-search';
import { zlMenu } from '../../theme/icons';

addIcons({ 'zl-menu': zlMenu });

const NO_SHIPS = AppConstants.ShipPage.NO_SHIP_AVAILABE_WITHOUT_CREATE;

/** Searches all ships of the server, whether or not they are on the device. */
@Component({
  selector: 'ship-search-page',
  imports: [
    IonButtons,
    IonCard,
    IonContent,
    IonHeader,
    IonIcon,
    IonMenuButton,
    IonSearchbar,
    IonSpinner,
    IonTitle,
    IonToolbar,
    ShipSummary,
  ],
  templateUrl: './ship-search-page.html',
})
export class ShipSearchPage implements OnDestroy {
  private readonly appManager = inject(AppManagerProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly shipSearch = inject(ShipSearchProvider);

  protected readonly title = AppConstants.PageTitle.SHIP_SEARCH;

  protected readonly shipViewData = signal<ShipViewModel[]>([]);
  protected readonly serverCall = signal(false);
  /** A search that failed doesn't say that there is no such ship. */
  protected readonly emptyText = signal<string>(NO_SHIPS);
  private latestSearch?: object;

  ngOnDestroy(): void {
    this.latestSearch = undefined;
  }

  protected async onSearchInput(searchkeyword: string): Promise<void> {
    const search = (this.latestSearch = {});
    this.shipViewData.set([]);
    this.serverCall.set(true);
    const ships = await this.shipSearch.getSHipDataFromServer(searchkeyword);
    if (this.latestSearch !== search) return;
    this.serverCall.set(false);
    this.emptyText.set(ships instanceof Refusal ? ships.message : NO_SHIPS);
    if (ships instanceof Refusal) this.appManager.showToast(ships.message, 'top');
    else this.shipViewData.set(ships);
  }

  protected onSearchCancel(): void {
    this.latestSearch = undefined;
    this.serverCall.set(false);
    this.shipViewData.set([]);
  }

  protected goToShipContent(ship: ShipViewModel): void {
    void this.navigation.push('ShipContentPage', { shipData: ship, prevPage: 'SEARCH' });
  }
}
