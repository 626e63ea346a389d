import { TestBed } from '@angular/core/testing';
import { NonNullableFormBuilder } from '@angular/forms';
import { LocationCreateModel } from '../../models/locations/location-create-model';
import { fillIn } from '../../providers/screen/changed-fields';
import { locationForm, withEntries } from './location-form';

const HULL = { main_section: 'Paints and Coating systems', sub_section: 'Hull coatings' };
const VALVE = { main_section: 'Equipment and Machinery', sub_section: 'Valve' };
const place = { location_zone: 'Bow', compartment_equipment: 'Paint', components: 'Primer' };

describe('The form of a location', () => {
  const open = (ihm_inventory: typeof HULL, deck: string) => {
    const general_details = { ...place, deck, compartment_equipment_details: 'Frame 3' };
    const location = Object.assign(new LocationCreateModel(), { ihm_inventory, general_details });
    const form = locationForm(TestBed.inject(NonNullableFormBuilder));
    form.reset(location);
    const move = (section: typeof HULL) => {
      fillIn(form, { ihm_inventory: section });
    };
    return { move, location, details: form.controls.general_details, saved: () => withEntries(location, form) };
  };

  it('names no deck for the outside of the hull, and has to name one elsewhere', () => {
    const { details, move, saved } = open(VALVE, 'Main Deck');
    move(HULL);
    expect([details.valid, saved().general_details.deck]).toEqual([true, 'N/A']);
    move(VALVE);
    expect([details.valid, saved().general_details.deck]).toEqual([false, '']);
  });

  it('leaves a location as it is stored until the user changes it', () => {
    const { location, saved } = open(VALVE, 'Main Deck');
    expect(saved()).toEqual(location);
  });
});
