import { TestBed } from '@angular/core/testing';
import { storeInspection } from '../../providers/inspections/test-inspection';
import { NavigationProvider } from '../../providers/screen/navigation';
import { DocReferencePage } from './doc-reference-page';

const DOCUMENTS = [
  { _id: 'i', type: 'inspection', docs_ref: { org_docs_ref: ['plans', 'elsewhere'], other_docs_ref: ['lists'] } },
  { _id: 'plans', type: 'i_org_docs_ref', name: 'General arrangement', details_array: ['Plan A', 'Hull 7, sheet 4'] },
  { _id: 'lists', type: 'i_other_docs_ref', name: 'Yard lists', details_array: ['Plan A', 'plan b'] },
];

it.each([
  ['', ''],
  ['Plan A', 'Plan A, Plan A'],
  ['Hull 7, sheet 4, PLAN B', 'Hull 7, sheet 4'],
  ['plan b,Plan,Hull 7', 'plan b'],
])('ticks the documents that were chosen before: %j', async (selectdData, kept) => {
  const close = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: NavigationProvider, useValue: { close } }] });
  await storeInspection(DOCUMENTS);
  const fixture = TestBed.createComponent(DocReferencePage);
  fixture.componentRef.setInput('inspection_id', 'i');
  fixture.componentRef.setInput('selectdData', selectdData);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  expect([...page.querySelectorAll('h2')].map(({ textContent }) => textContent)).toEqual([
    'General arrangement',
    'Yard lists',
  ]);
  [...page.querySelectorAll('ion-button')].find(({ textContent }) => textContent === 'Save')?.click();
  expect(close.mock.lastCall?.[1]).toBe(kept);
});
