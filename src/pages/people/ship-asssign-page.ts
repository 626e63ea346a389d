import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { peopleOutline, personAddOutline, swapHorizontalOutline, trashOutline } from 'ionicons/icons';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { AssignmentSyncProvider } from '../../providers/people/assignment-sync';
import { assignmentsIn, qualificationOf } from '../../providers/people/assignment-texts';
import { ShipAssignmentsProvider } from '../../providers/people/ship-assignments';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { escapeMarkup } from '../../providers/screen/message-markup';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Refusal } from '../../providers/server/refusal';
import { handsShipsOver, isManager } from '../../providers/rights/rights';

addIcons({ peopleOutline, personAddOutline, swapHorizontalOutline, trashOutline });

const { ALERT_TXT, ErrorMessage } = AppConstants;

/** Who works on a ship, and the ways to change that. */
@Component({
  selector: 'ship-asssign-page',
  imports: [IonButton, IonCard, IonContent, IonIcon, ListState, PageHeader],
  templateUrl: './ship-asssign-page.html',
})
export class ShipAsssignPage implements OnInit {
  readonly shipData = input.required<ShipViewModel>();
  readonly prevPage = input.required<ShipOrigin>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly assignments = inject(ShipAssignmentsProvider);
  private readonly assignmentSync = inject(AssignmentSyncProvider);
  private readonly navigation = inject(NavigationProvider);

  protected readonly title = AppConstants.PageTitle.SHIP_ASSIGN;
  protected readonly texts = AppConstants.SHIP_ASSIGN;
  protected readonly waiting = ErrorMessage.COMMON_MESSAGE_TITLE;
  protected readonly setUserType = qualificationOf;

  protected readonly shipAssignArr = signal<readonly ShipAssignmentModel[]>([]);
  protected readonly fecthingData = signal(true);
  protected readonly isManager = computed(() => isManager(AppConstants.LOGGED_IN_USER_ROLE));
  protected readonly handsOver = computed(() => handsShipsOver(AppConstants.LOGGED_IN_USER_ROLE, this.prevPage()));

  ngOnInit(): void {
    void this.getShipAssignedData();
  }

  private async getShipAssignedData(): Promise<void> {
    const { id, shipAssignmentModels } = this.shipData();
    const found =
      this.prevPage() === 'SEARCH' ? assignmentsIn(shipAssignmentModels) : await this.assignments.ofShip(id);
    if (found !== 'fail') this.shipAssignArr.set(found);
    this.fecthingData.set(false);
  }

  protected async openModal(AssignOrReassign: 'Assign' | 'Reassign'): Promise<void> {
    const shipAssignArr = this.shipAssignArr();
    if (shipAssignArr.length === 0) return this.appManager.showAlert('', "You can't reassign ship");
    const outcome = await this.navigation.openModal('ShipAssignPopupPage', { shipAssignArr, AssignOrReassign });
    if (outcome !== 'DISMISS') return;
    await this.showChanges(AssignOrReassign);
  }

  protected async unassignUser(assignment: ShipAssignmentModel): Promise<void> {
    const user = escapeMarkup(`${assignment.user_id} (${assignment.emailid})`);
    const question = 'You are about to unassign user &&.<br/></br>Do you confirm?'.replace('&&', () => user);
    const buttons = [ALERT_TXT.TXT_CONFIRM, ALERT_TXT.TXT_CANCEL];
    const answer = await this.appManager.ask(ALERT_TXT.TIT_CONFIRMATION, question, buttons);
    if (answer !== ALERT_TXT.TXT_CONFIRM || this.assignmentSync.isRefused()) return;
    const done = await this.appManager.during(() => this.assignments.end(assignment));
    if (done instanceof Refusal) return this.appManager.tell(done);
    this.appManager.showToast(done.message, 'top');
    await this.showChanges('UnAssign');
  }

  /** Whoever has handed over a ship of their list has no more to do with it. */
  private async showChanges(change: 'Assign' | 'Reassign' | 'UnAssign'): Promise<void> {
    if (!(await this.assignmentSync.startSynchronousSync())) return;
    const isFound = this.prevPage() === 'SEARCH';
    if (change === 'Reassign' && !isFound) return this.appManager.returnUserToHomePage();
    if (isFound) await this.assignments.refresh(this.shipData());
    await this.getShipAssignedData();
  }
}
