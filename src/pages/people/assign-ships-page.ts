import { Component, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { boatOutline, swapHorizontalOutline } from 'ionicons/icons';
import { TextField } from '../../components/forms/text-field';
import { ValidSubmit } from '../../components/forms/valid-submit';
import { TickerComponent } from '../../components/information/ticker';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { ShipSummary } from '../../components/ships/ship-summary';
import { AppConstants } from '../../models/app-constants';
import { GlobalValidators } from '../../models/global-validators';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { DeviceFacts } from '../../providers/device/device-facts';
import { AssignmentSyncProvider } from '../../providers/people/assignment-sync';
import { ShipAssignmentsProvider } from '../../providers/people/ship-assignments';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { inBatches } from '../../providers/screen/in-batches';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';
import { Refusal } from '../../providers/server/refusal';
import { isManager } from '../../providers/rights/rights';
import { ShipCardsProvider } from '../../providers/overview/ship-cards';

addIcons({ boatOutline, swapHorizontalOutline });

const { ErrorMessage } = AppConstants;

/** Hands several ships over at once: the user's own, or for a manager those of any expert or manager. */
@Component({
  selector: 'assign-ships-page',
  imports: [
    IonButton,
    IonCard,
    IonCheckbox,
    IonContent,
    IonIcon,
    IonToolbar,
    ListState,
    PageHeader,
    ReactiveFormsModule,
    ShipSummary,
    TextField,
    TickerComponent,
    ValidSubmit,
  ],
  templateUrl: './assign-ships-page.html',
  styleUrl: './assign-ships-page.scss',
})
export class AssignShipsPage implements ViewWillEnter {
  private readonly appManager = inject(AppManagerProvider);
  private readonly assignments = inject(ShipAssignmentsProvider);
  private readonly assignmentSync = inject(AssignmentSyncProvider);
  private readonly device = inject(DeviceFacts);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'AssignShipsPage'>();
  private readonly shipCards = inject(ShipCardsProvider);

  protected readonly app = AppConstants;
  protected readonly shipViewData = signal<readonly ShipViewModel[]>([]);
  protected readonly drawnShips = inBatches(this.shipViewData);
  protected readonly ticked = signal<readonly ShipViewModel[]>([]);
  protected readonly masterCheck = computed(() => this.ticked().length === this.shipViewData().length);
  protected readonly didSearch = signal(false);
  protected readonly fecthingData = signal(false);

  protected readonly isManager = computed(() => isManager(AppConstants.LOGGED_IN_USER_ROLE));
  protected readonly form = inject(NonNullableFormBuilder).group({
    email: ['', [Validators.required, Validators.pattern(GlobalValidators.EMAIL_REGEX)]],
  });

  ionViewWillEnter(): void {
    this.show([]);
    this.didSearch.set(false);
    if (!this.isManager()) void this.getExpertShipData();
  }

  private async getExpertShipData(): Promise<void> {
    this.fecthingData.set(true);
    this.show(await this.shipCards.getDashboadData());
    this.fecthingData.set(false);
    this.didSearch.set(true);
  }

  protected async getAssignedShipsClick(): Promise<void> {
    this.didSearch.set(false);
    if (!this.device.isInternetAvaliable()) return this.appManager.showFailure(ErrorMessage.NO_NEWTROK_FOUND_MESSAGE);
    const ships = await this.appManager.during(() => this.assignments.shipsOf(this.form.getRawValue().email));
    if (ships instanceof Refusal) return this.appManager.tell(ships);
    this.show(ships);
    this.didSearch.set(true);
  }

  private show(ships: readonly ShipViewModel[]): void {
    this.shipViewData.set(ships);
    this.ticked.set([]);
  }

  protected selectAll(isTicked: boolean): void {
    this.ticked.set(isTicked ? this.shipViewData() : []);
  }

  /** The ticked ships stay in the order of the list. */
  protected tick(ship: ShipViewModel, isTicked: boolean): void {
    this.ticked.update((ticked) =>
      this.shipViewData().filter((each) => (each === ship ? isTicked : ticked.includes(each))),
    );
  }

  protected async assignShips(): Promise<void> {
    const ships = this.ticked();
    if (ships.length === 0) return this.appManager.showAlert('', 'Please select one or multiple ships to reassign.');
    const outcome = await this.navigation.openModal('ShipAssignPopupPage', {
      selectedShipIDs: ships.map(({ id }) => id),
      selectedShipNames: ships.map(({ shipName }) => shipName),
    });
    if (outcome === 'DISMISS' && (await this.assignmentSync.startSynchronousSync())) await this.page.close();
  }
}
