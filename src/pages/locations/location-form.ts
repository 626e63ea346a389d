import { type NonNullableFormBuilder, type ValidatorFn, Validators } from '@angular/forms';
import { GlobalValidators } from '../../models/global-validators';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import { NO_DECK, TagImageModel } from '../../models/locations/location-sections';
import { liesOnDeck } from '../../providers/locations/section-lists';
import { changedFields } from '../../providers/screen/changed-fields';

const { required, pattern } = Validators;
const english = [required, pattern(GlobalValidators.Allow_All_Regex)];
/** Without a picture on which it is marked, nobody finds the place again. */
const marked: ValidatorFn = ({ value }) => ((value as TagImageModel).image_id ? null : { unmarked: true });

export type LocationForm = ReturnType<typeof locationForm>;

/** What the first three steps of the location wizard enter, in the shape of the location's record. */
export function locationForm(builder: NonNullableFormBuilder) {
  const form = builder.group({
    ihm_inventory: builder.group({ main_section: ['', required], sub_section: ['', required] }),
    tag: [new TagImageModel(), marked],
    general_details: builder.group({
      deck: ['', required],
      location_zone: ['', english],
      compartment_equipment: ['', english],
      compartment_equipment_details: ['', english],
      components: ['', english],
    }),
  });
  // A location that has moved from the outside of the hull to a deck has yet to say which one.
  form.valueChanges.subscribe(() => {
    const { deck } = form.controls.general_details.controls;
    const isOnDeck = liesOnDeck(form.controls.ihm_inventory.getRawValue());
    if (isOnDeck === (deck.value === NO_DECK)) deck.setValue(isOnDeck ? '' : NO_DECK);
  });
  return form;
}

/** The location with what the user has changed. */
export function withEntries<L extends LocationCreateModel>(location: L, form: LocationForm): L {
  const { ihm_inventory, tag, general_details } = changedFields(form);
  const { deck } = form.controls.general_details.getRawValue();
  return {
    ...location,
    ihm_inventory: { ...location.ihm_inventory, ...ihm_inventory },
    tag: tag ?? location.tag,
    general_details: { ...location.general_details, ...general_details, deck },
  };
}
