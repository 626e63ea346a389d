import { Component, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { ellipsisVertical } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { UserRole } from '../../models/app-constants/users';
import { InspectionClosingProvider } from '../../providers/inspections/inspection-closing';
import { InspectionLocationsProvider } from '../../providers/inspections/inspection-locations';
import { menuEntries } from '../../providers/inspections/menu-entries';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { MyRights } from '../../providers/rights/my-rights';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';
import { isShipOwner } from '../../providers/rights/rights';
import type { OpenInspection } from './open-inspection';

addIcons({ ellipsisVertical });

const { INSPECTION_CONTENT } = AppConstants;

/** Whoever closes an inspection confirms both. */
const QUESTIONS = {
  expert: [
    'By closing the inspection, the IHM Manual generated will be considered finalised and delivered to client via Vantor. You will not be able to modify the inspection anymore. Do you confirm?',
    'Please make sure you have assigned the Contact Email address of the person receiving this IHM Manual Part 1 in the step 2 of ship creation.Please note that this email address will temporarily be assigned within Vantor IHM as the IHM maintenance Responsible person on-board. This will be the case until an official IHM maintenance responsible person on-board as well as a Procurement Manager is nominated by the ship owner user within Vantor IHM.',
  ],
  client: [
    'By closing the inspection, the IHM Manual generated will be considered finalised. You won’t be able to modify the inspection anymore. Do you confirm?',
    'You or the client contact person (displayed in the ship page step 2), may be temporarily designated as the IHM maintenance Responsible person on-board within Vantor IHM. As such, you can access the Maintain IHM Inventory section and perform the maintenance of the IHM Manual Part 1. If you are not the right person, please designate the right IHM pesponsible person on-board to give him/her the rights to access the maintenance. You can also designate the Procurement Manager of the ship.',
  ],
};

/** What can be done with an inspection as a whole. */
@Component({
  selector: 'inspection-menu',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button aria-label="Menu" (click)="open($event)">
      <ion-icon slot="icon-only" name="ellipsis-vertical" aria-hidden="true" />
    </ion-button>
  `,
  host: { style: 'display: contents' },
})
export class InspectionMenu {
  readonly inspection = input.required<OpenInspection>();
  readonly isPlanInView = input.required<boolean>();
  /** The inspection has got other locations in place of its own. */
  readonly planReplaced = output();
  /** The inspection has been closed or reopened: whoever looks at it goes back. */
  readonly statusChanged = output();

  private readonly appManager = inject(AppManagerProvider);
  private readonly closing = inject(InspectionClosingProvider);
  private readonly contents = inject(InspectionLocationsProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly syncRequests = inject(SyncRequests);
  private readonly rights = inject(MyRights);

  private readonly actions: Readonly<Record<string, (event: Event) => Promise<void>>> = {
    [INSPECTION_CONTENT.TXT_EDIT_INSP]: () => this.edit(),
    [INSPECTION_CONTENT.TXT_VIEW_INSP]: () => this.openSetUp(false),
    [INSPECTION_CONTENT.TXT_CLOSE_INSP]: () => this.close(),
    [INSPECTION_CONTENT.TXT_REOPEN_INSP]: () => this.reopen(),
    [INSPECTION_CONTENT.TXT_DELETE_LOC]: () => this.chooseLocationsToDelete(),
    [INSPECTION_CONTENT.CREATE_VSCP]: (event) => this.chooseSource(event),
    [INSPECTION_CONTENT.FROM_EXISTING_SHIP]: () => this.copyLocations(),
    [INSPECTION_CONTENT.FROM_TEMPLATE]: () => this.takeTemplate(),
  };

  protected async open(event: Event): Promise<void> {
    const { card, locations, may } = this.inspection();
    const hasLocations = locations.length > 0 && this.isPlanInView();
    await this.choose(event, menuEntries(may, hasLocations, this.rights.mayReopen(card.id)));
  }

  private async choose(event: Event, dataArr: readonly string[]): Promise<void> {
    const choice = await this.navigation.openPopover('PopoverPage', { dataArr }, event);
    if (typeof choice === 'string') await this.actions[choice]?.(event);
  }

  private async edit(): Promise<void> {
    if (this.rights.mayChangeSetUp(this.inspection().card.id)) await this.openSetUp(true);
    else await this.appManager.showAlert('Sorry', 'Inspection edit not allowed');
  }

  private async openSetUp(isInspectionEditAllowed: boolean): Promise<void> {
    await this.navigation.push('InspectionPage', {
      inspectnData: this.inspection().card,
      isInspectionEditAllowed,
      previouspage: this.inspection().mode,
    });
  }

  private async close(): Promise<void> {
    const isExpert = AppConstants.LOGGED_IN_USER_ROLE.includes(UserRole.EXPERT);
    const questions = isExpert ? QUESTIONS.expert : QUESTIONS.client;
    for (const question of questions) if (!(await this.appManager.confirm(question))) return;
    const { card, locations, labResults } = this.inspection();
    const reason = await this.appManager.during(() => this.closing.closeInspection(card.id, locations, labResults));
    const refusal = this.inspection().isOngoing ? 'Complete pending actions' : 'Sorry';
    await this.end('Inspection successfully closed', refusal, reason);
  }

  private async reopen(): Promise<void> {
    if (!(await this.appManager.confirm('Are you sure you want to reopen the inspection?'))) return;
    const reason = await this.appManager.during(() => this.closing.reopenInspection(this.inspection().card.id));
    await this.end('Inspection successfully reopened', 'Sorry', reason);
  }

  private async end(success: string, refusal: string, reason: string | undefined): Promise<void> {
    if (reason) return this.appManager.showAlert(refusal, reason);
    this.syncRequests.ofInspection(this.inspection().card.id);
    this.appManager.showToast(success, 'top');
    this.statusChanged.emit();
  }

  private async chooseLocationsToDelete(): Promise<void> {
    const { id: inspectionId, shipName: shipname } = this.inspection().card;
    await this.navigation.push('VSCPListPage', { isToDeleteLocs: true, inspectionId, shipname });
  }

  /** From where the inspection gets its locations. One without any may always get some. */
  async chooseSource(event: Event): Promise<void> {
    if (this.inspection().locations.length > 0 && this.contents.isChecked(this.inspection().card.id)) {
      return this.appManager.showAlert(
        '',
        'You have started the on-board inspection so you cannot use this functionality anymore.',
      );
    }
    const { FROM_EXISTING_SHIP, FROM_TEMPLATE } = INSPECTION_CONTENT;
    const isOwner = isShipOwner(AppConstants.LOGGED_IN_USER_ROLE);
    await this.choose(event, isOwner ? [FROM_TEMPLATE] : [FROM_EXISTING_SHIP, FROM_TEMPLATE]);
  }

  private async copyLocations(): Promise<void> {
    const result = await this.navigation.visit('CopyVscpPage', { inspectnData: this.inspection().card });
    if (result === 'SAVE') this.planReplaced.emit();
  }

  private async takeTemplate(): Promise<void> {
    const vsccreatedlength = new Set(this.inspection().locations.map(({ locName }) => locName)).size;
    const parameters = { inspectnData: this.inspection().card, vsccreatedlength };
    const result = await this.navigation.openModal('VSCPTemplatePopupPage', parameters, {
      cssClass: 'vscpTemplatePopup',
    });
    if (result === 'SAVE') this.planReplaced.emit();
  }
}
