import { TestBed } from '@angular/core/testing';
import { UserRole } from '../../models/app-constants/users';
import { InspectionLocationsProvider } from '../../providers/inspections/inspection-locations';
import { storeInspection } from '../../providers/inspections/test-inspection';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { KeptEntries } from '../../providers/screen/kept-entries';
import { LeavingProvider } from '../../providers/screen/leaving';
import { NavigationProvider } from '../../providers/screen/navigation';
import { LabResultsFillInPage } from './lab-results-fill-in-page';

const DOCUMENTS = [
  { _id: 'i', type: 'inspection', status: 0 },
  { _id: 'l', type: 'location', inspection_id: 'i', expected_hazard_materials: ['m'] },
  { _id: 'm', type: 'expected_hazard', inspection_id: 'i', material_name: 'Lead', status: 1 },
  { _id: 'sample', type: 'sample_check', hazard_id: 'm', display_uid: '7/LEAD/1', qty_component: '3' },
];

async function open(hazard_name = 'Lead', entered: object = { status: 0, check_result: 0 }) {
  const close = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: NavigationProvider, useValue: { close } },
      { provide: LeavingProvider, useValue: { watch: () => () => undefined } },
      { provide: KeptEntries, useValue: { follow: () => undefined } },
    ],
  });
  const result = { _id: 'result', type: 'lab_result', sample_check_id: 'sample', ...entered };
  const store = await storeInspection([...DOCUMENTS, result], UserRole.EXPERT);
  const { labResults } = await TestBed.inject(InspectionLocationsProvider).readContent('i', { isMaintenance: false });
  const told = { showToast: vi.fn(), showFailure: vi.fn(), confirm: vi.fn() };
  Object.assign(TestBed.inject(AppManagerProvider), { ...told, during: (work: () => Promise<unknown>) => work() });
  const fixture = TestBed.createComponent(LabResultsFillInPage);
  const listed = { ...labResults[0], hazard_name };
  const inputs = { labresultfillindata: listed, isInspectionEditAllowed: true, inspectionId: 'i' };
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const press = async (text: string) => {
    const buttons = [...page.querySelectorAll<HTMLElement>('label, ion-button')];
    buttons.find(({ textContent }) => textContent.trim() === text)?.click();
    await fixture.whenStable();
  };
  return { ...store, ...told, close, page, press };
}

it('stores the result once and closes once, however often "Save" is pressed', async () => {
  const { close, press, read, showToast } = await open();
  await press('Save');
  expect(showToast).toHaveBeenLastCalledWith("Check result can't be pending", 'top');
  await press('Not Contained');
  await Promise.all([press('Save'), press('Save')]);
  await vi.waitFor(() => expect(close).toHaveBeenCalled());
  await press('Save');
  expect(close).toHaveBeenCalledOnce();
  expect(showToast).toHaveBeenLastCalledWith('Details saved successfully', 'top');
  expect(await read('result', 'check_result', 'status')).toEqual([2, 1]);
});

it('calls a result saved that was stored before, until it is changed', async () => {
  const { page, press } = await open('Lead', { status: 1, check_result: 2 });
  expect(page.textContent).toContain('Saved');
  await press('Contained, below threshold value');
  expect(page.textContent).toContain('Complete, not saved yet');
});

it('announces the risk of asbestos as long as entries before it are missing', async () => {
  const { press, showToast } = await open('Asbestos');
  await press('Contained');
  await press('Risk assessement');
  await press('Risk assessement');
  expect(showToast.mock.calls).toEqual(Array(2).fill(['Please enter all the mandatory fields!', 'top']));
});

it('asks before it replaces the result that somebody else has stored', async () => {
  const { close, confirm, database, press, read } = await open();
  await database.changeDocument('result', { check_result: 4, status: 1 });
  await press('Not Contained');
  confirm.mockResolvedValueOnce(false);
  await press('Save');
  expect(confirm).toHaveBeenCalledWith(expect.stringContaining('Contained, below threshold value'));
  expect(await read('result', 'check_result')).toEqual([4]);
  confirm.mockResolvedValueOnce(true);
  await press('Save');
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
  expect(await read('result', 'check_result')).toEqual([2]);
});

it('keeps the entries and stays when nothing could be stored', async () => {
  const { close, database, press, showFailure, showToast } = await open();
  await press('Not Contained');
  await database.writeTogether([{ remove: 'sample' }]);
  await press('Save');
  await vi.waitFor(() => expect(showFailure).toHaveBeenCalledWith(expect.stringContaining('Nothing was saved')));
  expect(showToast).not.toHaveBeenCalled();
  expect(close).not.toHaveBeenCalled();
});
