import { Component, computed, inject, input, output } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import type { IHMInventoryModel } from '../../models/locations/location-sections';
import { InspectionLocationsProvider } from '../../providers/inspections/inspection-locations';
import { liesOnDeck, listsOfSection } from '../../providers/locations/section-lists';
import { LovHelperProvider } from '../../providers/value-lists/lov-helper';
import { ChoiceField } from '../../components/forms/choice-field';
import { SuggestionField } from '../../components/forms/suggestion-field';
import { TextField } from '../../components/forms/text-field';
import { ValidSubmit } from '../../components/forms/valid-submit';
import type { LocationForm } from './location-form';

/** The third step of the location wizard: where on board the location lies, and what it is. */
@Component({
  selector: 'location-details',
  imports: [ChoiceField, IonButton, ReactiveFormsModule, SuggestionField, TextField, ValidSubmit],
  templateUrl: './location-details.html',
})
export class LocationDetails {
  readonly form = input.required<LocationForm['controls']['general_details']>();
  /** What there is to choose from depends on it. */
  readonly section = input.required<IHMInventoryModel>();
  readonly inspectionId = input.required<string>();
  readonly isEditable = input.required<boolean>();
  readonly done = output();

  protected readonly zones = inject(LovHelperProvider).locationZOneData;
  private readonly inspections = inject(InspectionLocationsProvider);
  protected readonly decks = computed(() => this.inspections.decksOf(this.inspectionId()));
  protected readonly lists = computed(() => listsOfSection(this.section().main_section));
  /** With the one that the location had when the wizard opened: it may be of another section. */
  protected readonly components = computed(() => {
    const [{ components }, stored] = [this.lists(), this.stored()];
    return !stored || components.includes(stored) ? components : [...components, stored];
  });
  private readonly stored = computed(() => this.form().controls.components.value);
  protected readonly hasDeck = computed(() => liesOnDeck(this.section()));
}
