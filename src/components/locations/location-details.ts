import { Component, OnInit, computed, effect, inject, input, model, output, untracked } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { LEAVING_QUESTIONS } from '../../models/app-constants/alert-texts';
import { GlobalValidators } from '../../models/global-validators';
import {
  type GeneralDetailsModel,
  type IHMInventoryModel,
  NO_DECK,
} from '../../models/locations/location-create-model';
import { InspectionLocationsProvider } from '../../providers/inspections/inspection-locations';
import { liesOnDeck, listsOfSection } from '../../providers/locations/section-lists';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { LovHelperProvider } from '../../providers/value-lists/lov-helper';
import { ChoiceField } from '../forms/choice-field';
import { SuggestionField } from '../forms/suggestion-field';
import { TextField } from '../forms/text-field';
import { ValidSubmit } from '../forms/valid-submit';

const REQUIRED = [Validators.required, Validators.pattern(GlobalValidators.Allow_All_Regex)];

/** The third step of the location wizard: where on board the location lies, and what it is. */
@Component({
  selector: 'location-details',
  imports: [ChoiceField, IonButton, ReactiveFormsModule, SuggestionField, TextField, ValidSubmit],
  templateUrl: './location-details.html',
})
export class LocationDetails implements OnInit {
  /** As "Next" has last taken them over. */
  readonly details = model.required<GeneralDetailsModel>();
  /** What there is to choose from depends on it. */
  readonly section = input.required<IHMInventoryModel>();
  readonly inspectionId = input.required<string>();
  readonly isEditable = input.required<boolean>();
  readonly done = output();

  readonly form = inject(NonNullableFormBuilder).group({
    deck: ['', Validators.required],
    location_zone: ['', REQUIRED],
    compartment_equipment: ['', REQUIRED],
    compartment_equipment_details: ['', REQUIRED],
    components: ['', REQUIRED],
  });
  protected readonly fields = this.form.controls;
  protected readonly zones = inject(LovHelperProvider).locationZOneData;
  private readonly inspections = inject(InspectionLocationsProvider);
  protected readonly decks = computed(() => this.inspections.decksOf(this.inspectionId()));
  protected readonly lists = computed(() => listsOfSection(this.section().main_section));
  /** With the stored one, which may be of another section. */
  protected readonly components = computed(() => {
    const [{ components }, stored] = [this.lists(), this.details().components];
    return !stored || components.includes(stored) ? components : [...components, stored];
  });
  protected readonly hasDeck = computed(() => liesOnDeck(this.section()));
  private readonly deck = computed(() => this.details().deck);

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.location);
    effect(() => this.fields.deck.setValue(this.deck()));
    effect(() => {
      const isAsked = this.hasDeck() && this.isEditable();
      untracked(() => (isAsked ? this.fields.deck.enable() : this.fields.deck.disable()));
    });
  }

  ngOnInit(): void {
    this.form.reset(this.details());
    if (!this.isEditable()) this.form.disable();
  }

  protected take(): void {
    const deck = this.hasDeck() ? this.fields.deck.value : NO_DECK;
    this.details.update((details) => ({ ...details, ...this.form.getRawValue(), deck }));
    this.form.markAsPristine();
    this.done.emit();
  }
}
