import { TestBed } from '@angular/core/testing';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { storeInspection } from '../../providers/inspections/test-inspection';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LeavingProvider } from '../../providers/screen/leaving';
import { NavigationProvider } from '../../providers/screen/navigation';
import { RefDocsComponent } from './ref-docs';

const kind = (_id: string, name: string, ...details_array: string[]) => ({
  _id,
  type: 'i_org_docs_ref',
  name,
  details_array,
});

it('brings documents of one kind together, and keeps what is not on this device', async () => {
  TestBed.configureTestingModule({
    providers: [InspectionCreationService, { provide: NavigationProvider, useValue: {} }],
  });
  const { read } = await storeInspection([
    { _id: 'i', type: 'inspection', docs_ref: { org_docs_ref: ['a', 'elsewhere', 'b', 'odd'] } },
    kind('a', 'General arrangement', 'Plan A', 'Plan B'),
    kind('b', 'General arrangement', 'Plan B', 'Plan C'),
    kind('odd', 'Menu'),
  ] as { type: string }[]);
  Object.assign(TestBed.inject(AppManagerProvider), { during: (work: () => unknown) => work() });
  TestBed.inject(InspectionCreationService).setInspectionModelData('i');
  const watch = vi.spyOn(TestBed.inject(LeavingProvider), 'watch');
  const fixture = TestBed.createComponent(RefDocsComponent);
  fixture.componentRef.setInput('isNew', false);
  fixture.componentRef.setInput('isEditable', true);
  const saved = new Promise<void>((resolve) => fixture.componentInstance.saved.subscribe(resolve));
  await fixture.whenStable();
  expect(watch.mock.lastCall?.[0].isUnsaved(), 'nobody has entered anything').toBe(false);
  const page: HTMLElement = fixture.nativeElement;
  page.querySelector('form')?.requestSubmit();
  await saved;
  expect(await read('i', 'docs_ref')).toEqual([{ org_docs_ref: ['a', 'elsewhere'], other_docs_ref: [] }]);
  expect(await read('a', 'details_array')).toEqual([['Plan A', 'Plan B', 'Plan C']]);
});
