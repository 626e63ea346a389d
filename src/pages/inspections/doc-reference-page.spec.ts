import { TestBed } from '@angular/core/testing';
import type { PageParameters } from '../../models/page-parameters';
import { storeInspection } from '../../providers/inspections/test-inspection';
import { NavigationProvider } from '../../providers/screen/navigation';
import { DocReferencePage } from './doc-reference-page';

const DOCUMENTS = [
  {
    _id: 'i',
    type: 'inspection',
    docs_ref: { org_docs_ref: ['plans', 'elsewhere'], other_docs_ref: ['lists'] },
    supporting_documents: ['report', '', 'gone', 'nameless', 'paint', 'certificate'],
  },
  { _id: 'report', type: 'pdf', display_name: 'Analysis report' },
  { _id: 'nameless', type: 'pdf', display_name: '' },
  { _id: 'paint', type: 'pdf', display_name: 'Paint, aft' },
  { _id: 'certificate', type: 'pdf', display_name: 'Certificate' },
  { _id: 'plans', type: 'i_org_docs_ref', name: 'General arrangement', details_array: ['Plan A', 'Hull 7, sheet 4'] },
  { _id: 'lists', type: 'i_other_docs_ref', name: 'Yard lists', details_array: ['Plan A', 'plan b'] },
];

async function open(parameters: PageParameters['DocReferencePage']) {
  const close = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: NavigationProvider, useValue: { close } }] });
  await storeInspection(DOCUMENTS);
  const fixture = TestBed.createComponent(DocReferencePage);
  for (const [name, value] of Object.entries(parameters)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  return {
    texts: (selector: string) => [...page.querySelectorAll(selector)].map(({ textContent }) => textContent.trim()),
    save: (button: string) => {
      [...page.querySelectorAll('ion-button')].find(({ textContent }) => textContent.trim() === button)?.click();
      return close.mock.lastCall?.[1] as unknown;
    },
  };
}

it.each([
  ['', ''],
  ['Plan A', 'Plan A, Plan A'],
  ['Hull 7, sheet 4, PLAN B', 'Hull 7, sheet 4'],
  ['plan b,Plan,Hull 7', 'plan b'],
])('ticks the documents that were chosen before: %j', async (selectdData, kept) => {
  const page = await open({ inspection_id: 'i', selectdData });
  expect(page.texts('h2')).toEqual(['General arrangement', 'Yard lists']);
  expect(page.save('Save')).toBe(kept);
});

it('offers the supporting documents that have a name, commas included', async () => {
  const page = await open({ inspection_id: 'i', selectdData: 'Paint, aft, Certificate', isSupporting: true });
  expect(page.texts('label')).toEqual(['Select all', 'Analysis report', 'Paint, aft', 'Certificate']);
  expect(page.save('Done')).toBe('Paint, aft, Certificate');
});
