import { Component, OnInit, computed, inject, input, signal, viewChild } from '@angular/core';
import { ListState } from '../../components/screen/list-state';
import { WizardFrame } from '../../components/screen/wizard-frame';
import { ClientComponent } from '../../components/ships/client';
import { GeneralDetailsComponent } from '../../components/ships/general-details';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { DbHelperProvider } from '../../providers/documents/db-helper';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LeavingProvider } from '../../providers/screen/leaving';
import { thisPage } from '../../providers/screen/this-page';
import type { RegisteredShip } from '../../providers/ships/registered-ship';
import { ShipCreationService } from '../../providers/ships/ship-creation-service';

const { ErrorMessage, PAGINATION_SECTION_NM } = AppConstants;

/** The wizard that sets a ship up, and in which it can be looked at and changed later on. */
@Component({
  selector: 'ship-creation-page',
  imports: [ClientComponent, GeneralDetailsComponent, ListState, WizardFrame],
  template: `
    <wizard-frame #wizard [heading]="heading()" [steps]="steps" [isComplete]="shipData() !== ''">
      @if (isReady()) {
        <general-details
          [hidden]="wizard.step() !== 1"
          [isNew]="!shipData()"
          (registered)="registered.set($event)"
          (saved)="wizard.goTo(2)"
        />
        <client [hidden]="wizard.step() !== 2" [isNew]="!shipData()" [registered]="registered()" (saved)="finish()" />
      } @else if (failure()) {
        <list-state [empty]="failure()" />
      }
    </wizard-frame>
  `,
})
export class ShipCreationPage implements OnInit {
  /** Empty for a new ship. */
  readonly shipData = input.required<ShipViewModel | ''>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly leaving = inject(LeavingProvider);
  private readonly syncRequests = inject(SyncRequests);
  private readonly page = thisPage<'ShipCreationPage'>();
  private readonly ships = inject(ShipCreationService);

  private readonly wizard = viewChild.required(WizardFrame);
  protected readonly steps = [PAGINATION_SECTION_NM.SHIP_GEN, PAGINATION_SECTION_NM.SHIP_CLIENT];
  protected readonly heading = computed(() => {
    const ship = this.shipData();
    return ship ? ship.shipName : 'New Ship Creation';
  });
  protected readonly isReady = signal(false);
  protected readonly failure = signal('');
  protected readonly registered = signal<RegisteredShip | undefined>(undefined);

  ngOnInit(): void {
    void this.takeShipInHand();
  }

  protected async finish(): Promise<void> {
    const { SUCCESS, SHIP_CREATED, SHIP_UPDATED } = AppConstants.SuccessMessage;
    await this.appManager.showAlert(SUCCESS, this.shipData() ? SHIP_UPDATED : SHIP_CREATED);
    this.syncRequests.ofShip(this.ships.shipModel?._id ?? '');
    // The numbers also lead away from a step whose changes nobody has saved.
    if (await this.leaving.mayLeaveTop()) await this.page.close();
  }

  /** Nothing can be entered, and so nothing saved, before it is clear for which ship. */
  private async takeShipInHand(): Promise<void> {
    const card = this.shipData();
    this.ships.setShipModelData('');
    const ship = card && (await this.database.getRecordById(card.id, DocumentType.SHIP));
    if (ship === 'fail') return this.failure.set(ErrorMessage.SOME_THING_WRONG);
    this.ships.setShipModelData(ship);
    this.isReady.set(true);
    if (ship && !ship.client) this.wizard().goTo(2);
  }
}
