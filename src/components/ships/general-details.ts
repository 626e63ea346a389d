import { Component, OnInit, inject, input, output, viewChild } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { AppConstants } from '../../models/app-constants';
import { NON_ZL_SHIP } from '../../models/app-constants/document-types';
import { GlobalValidators } from '../../models/global-validators';
import { DeviceFacts } from '../../providers/device/device-facts';
import type { FileEntry } from '../../models/pictures/chosen-file';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { changedFields, fillIn } from '../../providers/screen/changed-fields';
import { keepEntries } from '../../providers/screen/kept-entries';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { Refusal } from '../../providers/server/refusal';
import { mayEditShip } from '../../providers/rights/rights';
import { mistakeInDeck } from '../../providers/ships/decks';
import { entriesOf } from '../../providers/ships/general-details';
import { RegisteredShip, particularsOf, worthFillingIn } from '../../providers/ships/registered-ship';
import { ShipCreationService } from '../../providers/ships/ship-creation-service';
import { ShipSearchProvider } from '../../providers/overview/ship-search';
import { shipKey } from '../../providers/synchronisation/sync-times';
import { ShipTypeData, applicableRegulatnData, deckDetailsData } from '../../providers/value-lists/ship-lists';
import { ChoiceField } from '../forms/choice-field';
import { DateField } from '../forms/date-field';
import { ListField, eachRow } from '../forms/list-field';
import { TextField } from '../forms/text-field';
import { ValidSubmit } from '../forms/valid-submit';
import { PdfSlot } from '../pictures/pdf-slot';
import { PhotoSlot } from '../pictures/photo-slot';
import { RegisterNumber } from './register-number';

const { BUTTON_NAMES, ErrorMessage, LEAVING_QUESTIONS } = AppConstants;
const [USUAL_REGULATION = ''] = applicableRegulatnData;
const { required, pattern } = Validators;
const english = pattern(GlobalValidators.Allow_All_Regex);
/** Channels are made of a ship's numbers, and joined by commas. */
const shipNumber = [required, pattern(GlobalValidators.Allow_All_Regexy), pattern('[^,]*')];

/** The first step of the ship wizard: the ship's particulars, its photo and its plans. */
@Component({
  selector: 'general-details',
  imports: [
    ChoiceField,
    DateField,
    IonButton,
    ListField,
    PdfSlot,
    PhotoSlot,
    ReactiveFormsModule,
    RegisterNumber,
    TextField,
    ValidSubmit,
  ],
  templateUrl: './general-details.html',
  styleUrl: './general-details.scss',
})
export class GeneralDetailsComponent implements OnInit {
  /** Whether the wizard was opened for a ship that nobody has set up yet. */
  readonly isNew = input.required<boolean>();
  /** What the ship register tells, for the client's step. */
  readonly registered = output<RegisteredShip>();
  readonly saved = output();

  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  private readonly saving = inject(Saving);
  private readonly search = inject(ShipSearchProvider);
  private readonly ships = inject(ShipCreationService);
  private readonly registerNumber = viewChild.required(RegisterNumber);
  protected readonly regulations = applicableRegulatnData;
  protected readonly shipTypes = ShipTypeData;
  protected readonly decks = deckDetailsData;
  protected readonly texts = BUTTON_NAMES;
  protected readonly mayEdit = mayEditShip(AppConstants.LOGGED_IN_USER_ROLE);

  private readonly builder = inject(NonNullableFormBuilder);
  protected readonly form = this.builder.group({
    applicable_regulation: [USUAL_REGULATION, [required, english]],
    ship_reg_no: ['', shipNumber],
    ship_imo_no: ['', shipNumber],
    ship_name: ['', [required, english]],
    flag: ['', english],
    connectingDistrict: ['', english],
    connectingDistrictCode: ['', english],
    distinctive_n_letter: ['', english],
    port_of_registry: ['', english],
    ship_type: '',
    gross_tonnage: ['', english],
    ship_builder_name: ['', english],
    ship_owner_name: ['', english],
    date_of_delivery: '',
    ship_photo: this.builder.control<FileEntry>(''),
    ship_general_arrangement_pdf: this.builder.control<FileEntry>('', required),
    arrangement: this.builder.control<FileEntry>('', required),
    deck_array: [
      ['', '', ''],
      [required, eachRow(mistakeInDeck)],
    ],
  });
  protected readonly fields = this.form.controls;
  /** What the form held when the register was asked, and what that has told. */
  private asked = this.form.getRawValue();
  private told: Partial<ReturnType<typeof particularsOf>> = {};

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.ship);
    keepEntries(this.form, () => `particulars of ${this.ships.shipModel?._id ?? 'a new ship'}`);
  }

  ngOnInit(): void {
    this.showStored();
    if (!this.mayEdit) return this.form.disable();
    const { applicable_regulation, ship_reg_no } = this.fields;
    if (!applicable_regulation.value) applicable_regulation.setValue(USUAL_REGULATION);
    if (ship_reg_no.value === NON_ZL_SHIP) ship_reg_no.disable();
  }

  protected noteEntries(): void {
    this.asked = this.form.getRawValue();
  }

  protected fillInRegistered(ship: RegisteredShip): void {
    const [told, current] = [particularsOf(ship), this.form.getRawValue()];
    const isFree = (field: keyof typeof told) => current[field] === this.asked[field];
    fillIn(this.form, worthFillingIn(told, this.told, current, isFree));
    this.told = told;
    this.registered.emit(ship);
  }

  protected async save(): Promise<void> {
    this.registerNumber().cancel();
    if (!this.device.isInternetAvaliable()) return this.appManager.showFailure(ErrorMessage.OFFLINE_SHIP_CREATION);
    if (!(await this.saving.run(() => this.store()))) return;
    this.showStored();
    this.saved.emit();
  }

  private async store() {
    const { genralModel, shipModel } = this.ships;
    // What the form has proposed counts once anything is saved: until then nobody has entered it.
    if (!genralModel?.applicable_regulation) this.fields.applicable_regulation.markAsDirty();
    const entries = this.form.getRawValue();
    const number = shipKey(entries);
    const isKept = !this.isNew() && genralModel && number.trim().toUpperCase() === shipKey(genralModel).trim();
    // Two ships of one number would share their channel, and each would take along what is the other's.
    if (!isKept && (await this.search.isTaken(number, shipModel))) {
      return new Refusal('', ErrorMessage.SHIP_ALREADY_PRESENT);
    }
    return this.ships.setGeneralDetails(shipModel ? changedFields(this.form) : entries);
  }

  private showStored(): void {
    const details = this.ships.genralModel;
    if (details) this.form.reset(entriesOf(details));
  }
}
