import { Component, OnInit, effect, inject, input, output, signal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { map } from 'rxjs';
import { AppConstants } from '../../models/app-constants';
import { GlobalValidators } from '../../models/global-validators';
import type { ShipClientModel } from '../../models/ships/ship-client-model';
import { DeviceFacts } from '../../providers/device/device-facts';
import type { FileEntry } from '../../models/pictures/chosen-file';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { changedFields, fillIn } from '../../providers/screen/changed-fields';
import { keepEntries } from '../../providers/screen/kept-entries';
import { Saving } from '../../providers/screen/saving';
import { isValidEmailId } from '../../providers/formats/text-checks';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { MyRights } from '../../providers/rights/my-rights';
import { isDigitalOffice, isShipOwner, mayEditShip } from '../../providers/rights/rights';
import { RegisteredShip, clientOf, worthFillingIn } from '../../providers/ships/registered-ship';
import { entriesOfClient } from '../../providers/ships/ship-client';
import { ShipCreationService } from '../../providers/ships/ship-creation-service';
import { ClientTypeData } from '../../providers/value-lists/ship-lists';
import { ChoiceField } from '../forms/choice-field';
import { ListField, eachRow } from '../forms/list-field';
import { TextField } from '../forms/text-field';
import { ValidSubmit } from '../forms/valid-submit';
import { PhotoSlot } from '../pictures/photo-slot';

const { ALERT_TXT, BUTTON_NAMES, ErrorMessage, LEAVING_QUESTIONS } = AppConstants;
const { required, pattern } = Validators;
const english = pattern(GlobalValidators.Allow_All_Regex);
const email = pattern(GlobalValidators.EMAIL_REGEX);
const telephone = pattern(GlobalValidators.Allow_NumbrsWithPlusSign);
const NO_USER = 'Please assign a valid client user email-id or delete the empty added line.';
/** The first row always stays: empty, it names nobody. */
const users = eachRow((user, _, { length }) =>
  isValidEmailId(user) || (length === 1 && !user.trim()) ? undefined : NO_USER,
);

/** The second step of the ship wizard: for whom the ship is surveyed. */
@Component({
  selector: 'client',
  imports: [ChoiceField, IonButton, ListField, PhotoSlot, ReactiveFormsModule, TextField, ValidSubmit],
  templateUrl: './client.html',
})
export class ClientComponent implements OnInit {
  /** Whether the wizard was opened for a ship that nobody has set up yet. */
  readonly isNew = input.required<boolean>();
  /** What the ship register has told of the ship. */
  readonly registered = input<RegisteredShip>();
  readonly saved = output();

  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  private readonly rights = inject(MyRights);
  private readonly saving = inject(Saving);
  private readonly ships = inject(ShipCreationService);
  protected readonly types = ClientTypeData;
  protected readonly texts = BUTTON_NAMES;

  private readonly roles = AppConstants.LOGGED_IN_USER_ROLE;
  protected readonly mayEdit = mayEditShip(this.roles);
  /** The logo, and who of the client's users works on the inspection. */
  protected readonly showsAssignment = signal(isDigitalOffice(this.roles));
  protected readonly mayAssign = signal(isDigitalOffice(this.roles));

  private readonly builder = inject(NonNullableFormBuilder);
  protected readonly form = this.builder.group({
    client_type: [ClientTypeData[0] ?? '', [required, english]],
    company_name: ['', [required, english]],
    address: ['', [required, english]],
    contact_name: ['', [required, english]],
    contact: ['', [required, email]],
    telephone_number: ['', [required, telephone]],
    logo_photo: this.builder.control<FileEntry>(''),
    assigned_to: [[''], users],
  });
  protected readonly fields = this.form.controls;
  /** As a rule the contact is the first user. */
  protected readonly suggestedUsers = toSignal(
    this.fields.contact.valueChanges.pipe(map((contact) => [contact].filter(isValidEmailId))),
    { initialValue: [] },
  );

  /** What the register has told of the client. */
  private told: Partial<ReturnType<typeof clientOf>> = {};

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.ship);
    keepEntries(this.form, () => `client of ${this.ships.shipModel?._id ?? 'a new ship'}`);
    effect(() => {
      if (this.registered()) untracked(() => this.fillInRegistered());
    });
  }

  ngOnInit(): void {
    const client = this.ships.clientModel;
    if (client) this.form.reset(entriesOfClient(client));
    if (!this.mayEdit) this.form.disable();
    if (this.mayAssign()) return;
    this.fields.logo_photo.disable();
    this.fields.assigned_to.disable();
    if (client && isShipOwner(this.roles)) void this.openToOwner(client);
  }

  /** The register knows a company for each type of client. */
  protected fillInRegistered(): void {
    const ship = this.registered();
    if (!ship) return;
    const told = clientOf(ship, this.fields.client_type.value);
    const isFree = (field: keyof typeof told) => this.fields[field].pristine;
    fillIn(this.form, worthFillingIn(told, this.told, this.form.getRawValue(), isFree));
    this.told = told;
  }

  protected async save(): Promise<void> {
    if (!this.device.isInternetAvaliable()) return this.appManager.showFailure(ErrorMessage.OFFLINE_SHIP_CREATION);
    if (this.isNew() && !this.ships.clientModel && !(await this.isConfirmed())) return;
    const entries = this.ships.clientModel ? changedFields(this.form) : this.form.getRawValue();
    const store = () => this.ships.setClientDetails(entries);
    if (!(await this.saving.run(store, 'Ship creation failed'))) return;
    this.form.markAsPristine();
    this.saved.emit();
  }

  private async isConfirmed(): Promise<boolean> {
    const { TIT_CONFIRMATION, TXT_CANCEL, TXT_CONFIRM } = ALERT_TXT;
    const buttons = [TXT_CANCEL, TXT_CONFIRM];
    return (await this.appManager.ask(TIT_CONFIRMATION, 'You are about to create a new ship', buttons)) === TXT_CONFIRM;
  }

  /** Users of the ship owner see who works on the inspection; those who do can choose others. */
  private async openToOwner(client: ShipClientModel): Promise<void> {
    this.showsAssignment.set(Boolean(client.logo_photo || client.assigned_to[0]));
    if (!(await this.rights.mayInspectFor(client))) return;
    this.mayAssign.set(true);
    this.fields.logo_photo.enable();
    this.fields.assigned_to.enable();
  }
}
