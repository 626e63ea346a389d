import { Component, computed, inject, input, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addCircleOutline, checkmarkCircle, closeCircle, trashOutline } from 'ionicons/icons';
import { TextField } from '../../components/forms/text-field';
import { ValidSubmit } from '../../components/forms/valid-submit';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';
import { GlobalValidators } from '../../models/global-validators';
import type { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';
import { DeviceFacts } from '../../providers/device/device-facts';
import type { AssignmentResult } from '../../providers/people/assignment-texts';
import { ShipAssignmentsProvider } from '../../providers/people/ship-assignments';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Saving } from '../../providers/screen/saving';
import { stayOpenWith, thisPage } from '../../providers/screen/this-page';
import { Refusal } from '../../providers/server/refusal';
import { assignsForOthers, isExpert } from '../../providers/rights/rights';

addIcons({ addCircleOutline, checkmarkCircle, closeCircle, trashOutline });

const { ErrorMessage, SHIP_ASSIGN } = AppConstants;

/** Asks who is to work on one ship or on several, and has the server see to it. */
@Component({
  selector: 'ship-assign-popup',
  imports: [DialogFrame, IonButton, IonIcon, ReactiveFormsModule, TextField, ValidSubmit],
  templateUrl: './ship-assign-popup-page.html',
  styleUrl: './ship-assign-popup-page.scss',
})
export class ShipAssignPopupPage {
  readonly AssignOrReassign = input<'Assign' | 'Reassign'>();
  readonly shipAssignArr = input<readonly ShipAssignmentModel[]>([]);
  readonly selectedShipIDs = input<readonly string[]>([]);
  readonly selectedShipNames = input<readonly string[]>([]);

  private readonly appManager = inject(AppManagerProvider);
  private readonly assignments = inject(ShipAssignmentsProvider);
  private readonly device = inject(DeviceFacts);
  private readonly forms = inject(NonNullableFormBuilder);
  private readonly saving = inject(Saving);
  protected readonly page = thisPage<'ShipAssignPopupPage'>();

  private readonly roles = AppConstants.LOGGED_IN_USER_ROLE;
  protected readonly app = AppConstants;
  /** What came of the assignment, in place of the form. */
  protected readonly reasons = signal<readonly AssignmentResult[] | undefined>(undefined);
  protected readonly takesSeveral = computed(() => this.AssignOrReassign() === SHIP_ASSIGN.TXT_ASSIGN);
  /** In whose place somebody else comes; experts only give away what is theirs. */
  protected readonly giver = computed(() =>
    assignsForOthers(this.roles) ? this.shipAssignArr()[0] : this.shipAssignArr().find(isOfUser),
  );
  protected readonly consequence = computed(() => {
    const [giver, ships] = [this.giver(), this.selectedShipIDs().length];
    const isOwn = giver ? isOfUser(giver) : !assignsForOthers(this.roles);
    const subject = ships > 1 ? 'The ships then leave' : 'The ship then leaves';
    return `${subject} ${isOwn ? 'your dashboard' : 'the dashboard of whoever has it now'}.`;
  });
  protected readonly form = this.forms.group({ emails: this.forms.array([this.newEmail()]) });
  protected readonly emails = this.form.controls.emails;
  protected readonly label =
    isExpert(this.roles) && this.roles.length === 1 ? "IHM Manager's email" : 'IHM Manager or IHM Expert’s email';

  constructor() {
    stayOpenWith(() => this.form.dirty && !this.reasons());
  }

  protected addInput(): void {
    this.emails.push(this.newEmail());
  }

  protected async submitClicked(): Promise<void> {
    const obstacle = this.findObstacle();
    if (obstacle) return this.appManager.showFailure(obstacle);
    const isDone = await this.saving.run(() => (this.takesSeveral() ? this.assign() : this.handOver()));
    if (isDone && !this.takesSeveral()) await this.page.close('DISMISS');
  }

  private findObstacle(): string | undefined {
    if (!this.device.isInternetAvaliable()) return ErrorMessage.NO_NEWTROK_FOUND_MESSAGE;
    return this.giver() || this.selectedShipIDs().length
      ? undefined
      : 'This action is not available as this ship is not assigned to you.';
  }

  private async assign(): Promise<Refusal | undefined> {
    const results = await this.assignments.add(this.giver()?.shipid ?? '', this.emails.getRawValue());
    if (results instanceof Refusal) return results;
    this.reasons.set(results);
    this.page.handBack('DISMISS');
    return undefined;
  }

  private async handOver(): Promise<Refusal | undefined> {
    const [email = ''] = this.emails.getRawValue();
    const giver = this.giver();
    const done = await (giver
      ? this.assignments.handOver(giver, email)
      : this.assignments.handOverSeveral(this.selectedShipIDs(), this.selectedShipNames(), email));
    if (done instanceof Refusal) return done;
    this.appManager.showToast(done.message, 'top');
    return undefined;
  }

  private newEmail() {
    return this.forms.control('', [Validators.required, Validators.pattern(GlobalValidators.EMAIL_REGEX)]);
  }
}

function isOfUser({ user_id }: ShipAssignmentModel): boolean {
  return user_id.toLowerCase() === AppConstants.USERNAME.toLowerCase();
}
