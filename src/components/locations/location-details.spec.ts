import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GeneralDetailsModel, IHMInventoryModel } from '../../models/locations/location-create-model';
import { InspectionLocationsProvider } from '../../providers/inspections/inspection-locations';
import { detailsAfterMove } from '../../providers/locations/section-lists';
import { LeavingProvider } from '../../providers/screen/leaving';
import { LocationDetails } from './location-details';

const section = (main_section: string, sub_section: string): IHMInventoryModel => ({ main_section, sub_section });
const HULL = section('Paints and Coating systems', 'Hull coatings');
const VALVE = section('Equipment and Machinery', 'Valve');

@Component({
  imports: [LocationDetails],
  template: `<location-details [(details)]="details" [section]="section()" inspectionId="i" [isEditable]="true" />`,
})
class Wizard {
  readonly details = signal(new GeneralDetailsModel());
  readonly section = signal(HULL);
}

describe('The details of a location', () => {
  it('name no deck for the outside of the hull, and have to name one elsewhere', async () => {
    TestBed.configureTestingModule({
      providers: [
        { provide: InspectionLocationsProvider, useValue: { decksOf: () => ['Main Deck'] } },
        { provide: LeavingProvider, useValue: { watch: () => () => undefined } },
      ],
    });
    const fixture = TestBed.createComponent(Wizard);
    const host: HTMLElement = fixture.nativeElement;
    const { details, section } = fixture.componentInstance;
    document.body.append(host);
    await fixture.whenStable();
    const deck = () => host.querySelector('select');
    const next = async () => {
      host.querySelector('form')?.dispatchEvent(new Event('submit'));
      await fixture.whenStable();
    };

    expect(deck()).toBeNull();
    for (const field of host.querySelectorAll('input')) {
      field.value = 'Bow';
      field.dispatchEvent(new Event('input'));
    }
    await next();
    expect(details()).toMatchObject({ deck: 'N/A', location_zone: 'Bow', components: 'Bow' });

    details.set(detailsAfterMove(details(), HULL, VALVE));
    section.set(VALVE);
    await fixture.whenStable();
    expect(host.textContent).toContain('Selected equipments');
    await next();
    expect(host.textContent).toContain('Please select a valid Deck');
    expect(details().deck).toBe('');
    expect(detailsAfterMove({ ...details(), deck: 'Main Deck' }, VALVE, HULL).deck).toBe('Main Deck');
  });
});
