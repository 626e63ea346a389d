import { TestBed } from '@angular/core/testing';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { LeavingProvider } from '../../providers/screen/leaving';
import { ReportPreparedByComponent } from './report-prepared-by';

it.each([
  ['05/03/2019', true],
  ['Invalid date', false],
])('saves a report dated "%s" at once: %s', async (date_report, isSaved) => {
  const setReportPreparedByDetails = vi.fn<() => Promise<void>>(async () => undefined);
  const reportModel = {
    ...{ initials: 'Mr', full_name: 'Jo Hansen', company: 'Yard', address: 'Pier 1', position: 'Surveyor' },
    ...{ connecting_dist: 'Hamburg', date_report },
  };
  const useValues = new Map<unknown, object>([
    [InspectionCreationService, { reportModel, setReportPreparedByDetails }],
    [LeavingProvider, { watch: () => () => undefined }],
    [NavigationProvider, {}],
    [Saving, { run: async (save: () => Promise<void>) => (await save(), true) }],
  ]);
  TestBed.configureTestingModule({
    providers: [...useValues].map(([provide, useValue]) => ({ provide, useValue })),
  });
  const fixture = TestBed.createComponent(ReportPreparedByComponent);
  fixture.componentRef.setInput('isNew', false);
  fixture.componentRef.setInput('isEditable', true);
  await fixture.whenStable();
  const host: HTMLElement = fixture.nativeElement;
  host.querySelector('form')?.requestSubmit();
  await fixture.whenStable();

  expect(setReportPreparedByDetails).toHaveBeenCalledTimes(isSaved ? 1 : 0);
});
