import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { UserRole } from '../../models/app-constants/users';
import type { NewDocument } from '../../models/document';
import { LocationViewModel } from '../../models/locations/location-view-model';
import type { PageParameters } from '../../models/page-parameters';
import { DeviceFacts } from '../../providers/device/device-facts';
import { NativeApiProvider } from '../../providers/files/native-api';
import { storeInspection } from '../../providers/inspections/test-inspection';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { KeptEntries } from '../../providers/screen/kept-entries';
import { LeavingProvider } from '../../providers/screen/leaving';
import { NavigationProvider } from '../../providers/screen/navigation';
import { OnboardCheckingPage } from './onboard-checking-page';

type Opening = Partial<PageParameters['OnboardCheckingPage']> & {
  role?: UserRole;
  isPhone?: boolean;
  status?: number;
  documents?: readonly NewDocument[];
};

const { CLIENT, EXPERT } = UserRole;

const material = (_id: string, fields: object = {}) => ({
  ...{ _id, type: 'expected_hazard', inspection_id: 'i', location_id: 'l', status: 0, material_name: 'PCB' },
  ...{ doc_ref: '', check_procedures: 'Sampling', last_modification_status: 0, ...fields },
});

const sample = (_id: string, hazard_id: string) => ({
  ...{ _id, type: 'sample_check', hazard_id, display_uid: `7/PCB/${_id}`, qty_component: '1', qty_component_unit: 'g' },
  ...{ photos: ['a', 'b'], laboratory: 'lab', qrcode: `label ${_id}`, cdt: '2026-01-01 10:00:00' },
});

const DOCUMENTS = [
  { _id: 'l', type: 'location', inspection_id: 'i', status: 0 },
  { _id: 'lab', type: 'i_laboratory', laboratory: 'PiCA' },
  { _id: 'a', type: 'image', parent_doc_id: 'i' },
  { _id: 'b', type: 'image', parent_doc_id: 'i' },
  material('m'),
  material('n'),
  sample('1', 'm'),
  sample('2', 'n'),
];

async function open({ role = EXPERT, isPhone = false, status = 0, documents = [], ...opening }: Opening = {}) {
  const actions = { close: vi.fn(), noteInputs: vi.fn(), visit: vi.fn(), replace: vi.fn() };
  const navigation = { ...actions, isMoving: signal(true) };
  const leaving = { watch: () => () => undefined, mayLeaveTop: vi.fn().mockResolvedValue(true) };
  TestBed.configureTestingModule({
    providers: [
      { provide: NavigationProvider, useValue: navigation },
      { provide: LeavingProvider, useValue: leaving },
      { provide: KeptEntries, useValue: { follow: () => undefined } },
    ],
  });
  const inspection = { _id: 'i', type: 'inspection', status, inspection_number: 'K7Q', laboratories: ['lab'] };
  const store = await storeInspection([inspection, ...DOCUMENTS, ...documents], role);
  Object.assign(TestBed.inject(NativeApiProvider), { thumbnailAddress: () => Promise.resolve('') });
  Object.assign(TestBed.inject(DeviceFacts), { isPlatformBrowser: () => !isPhone });
  const told = { ask: vi.fn(), confirm: vi.fn(), showToast: vi.fn(), showFailure: vi.fn(), tell: vi.fn() };
  Object.assign(TestBed.inject(AppManagerProvider), { ...told, during: (work: () => Promise<unknown>) => work() });
  const fixture = TestBed.createComponent(OnboardCheckingPage);
  const location = Object.assign(new LocationViewModel(), { materialArrayList: [{ _id: 'm' }, { _id: 'n' }] });
  const inputs = { location, inspectionId: 'i', hazardID: '', isInspectionEditAllowed: true, ...opening };
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  // A second press on "Save" must not reach the row that has just opened.
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => (now += 1000));
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const press = async (text: string) => {
    const buttons = [...page.querySelectorAll<HTMLElement>('label, button, ion-button')];
    buttons.find(({ textContent }) => textContent.replace(/\s+/g, ' ').trim().startsWith(text))?.click();
    await fixture.whenStable();
  };
  const text = () => page.textContent.replace(/\s+/g, ' ');
  return { ...store, ...told, ...navigation, leaving, page, press, text };
}

describe('The checks of a location', () => {
  it('follow each other, and close after the last one unless something would be lost', async () => {
    const { close, leaving, press, read, text } = await open();
    await press('KG');
    await press('Save');
    await vi.waitFor(() => expect(text()).toContain('Sample No : 7/PCB/2'));
    expect(await read('1', 'qty_component_unit')).toEqual(['KG']);
    leaving.mayLeaveTop.mockResolvedValueOnce(false);
    await press('Save');
    await vi.waitFor(() => expect(text()).not.toContain('Sample No'));
    expect(close).not.toHaveBeenCalled();
    await press('PCB * ID 7/PCB/2');
    await press('Save');
    await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
  });

  it('close as soon as all are done when the last one came first', async () => {
    const { close, press, text } = await open({ hazardID: 'n' });
    await press('KG');
    await press('Save');
    await vi.waitFor(() => expect(text()).not.toContain('Sample No'));
    await press('PCB * ID 7/PCB/1');
    await press('KG');
    await press('Save');
    await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
  });

  it('keep what was entered when it can not be stored, and say why', async () => {
    const { database, press, read, showToast, tell, text } = await open();
    await press('KG');
    await database.changeDocument('i', { status: 1 });
    await press('Save');
    await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce());
    expect(showToast).not.toHaveBeenCalled();
    expect(text()).toContain('Complete, not saved yet');
    expect(await read('1', 'qty_component_unit')).toEqual(['g']);
  });

  it('ask before the check of another surveyor takes the place of what was entered', async () => {
    const theirs = { ...sample('3', 'm'), user_id: 'tess' };
    const { confirm, press, read, text } = await open({ documents: [theirs] });
    expect(text(), 'until somebody has chosen').toContain('Complete, not saved yet');
    await press('KG');
    await press('Let the other one count');
    expect(text()).toContain('Complete, not saved yet');
    confirm.mockResolvedValueOnce(true);
    await press('Let the other one count');
    await vi.waitFor(async () => expect(await read('m', 'status', 'last_check')).toEqual([1, '3']));
    expect(confirm).toHaveBeenCalledTimes(2);
  });

  it('take a label only once, whether its sample is saved or not', async () => {
    const { page, press, showToast, text, visit } = await open({ isPhone: true });
    const scan = (code: string) => {
      visit.mockResolvedValueOnce(code);
      [...page.querySelectorAll<HTMLElement>('[name="qr-code-outline"]')].at(-1)?.click();
    };
    scan('label 2');
    await vi.waitFor(() => expect(showToast).toHaveBeenCalledWith('This Qrcode is already used.', 'top'));
    scan('new');
    await vi.waitFor(() => expect(text()).toContain('new'));
    await press('PCB * ID 7/PCB/2');
    scan('new');
    await vi.waitFor(() => expect(showToast).toHaveBeenCalledTimes(2));
  });

  it('call a number given twice only as long as another material has it', async () => {
    const { database, text } = await open();
    for (const [number, isTwice] of [
      ['7/PCB/1', true],
      ['7/PCB/3', false],
    ] as const) {
      await database.changeDocument('2', { display_uid: number });
      await vi.waitFor(() => expect(text().includes('Given twice')).toBe(isTwice));
    }
  });

  it('leave a sample to an expert when the client confirms', async () => {
    const { ask, press, read, text } = await open({ role: CLIENT, status: 1, prevPage: 'Modificatn_Record' });
    await press('Request for Zelmar IHM Expert');
    expect(text()).not.toContain('Laboratory');
    ask.mockResolvedValueOnce('Cancel');
    await press('Save');
    await vi.waitFor(() => expect(text()).toContain('Laboratory'));
    await press('Request for Zelmar IHM Expert');
    ask.mockResolvedValueOnce('Confirm');
    await press('Save');
    await vi.waitFor(async () => expect(await read('m', 'status', 'is_modification')).toEqual([0, true]));
  });

  it('wait with those below the screen until the page has come in', async () => {
    const documents = Array.from({ length: 9 }, (_, number) => material(`m${number}`));
    const location = Object.assign(new LocationViewModel(), { materialArrayList: documents });
    const { isMoving, page } = await open({ documents, location, hazardID: 'm1' });
    const drawn = () => page.querySelectorAll('material-check').length;
    expect(drawn()).toBe(7);
    isMoving.set(false);
    await vi.waitFor(() => expect(drawn()).toBe(9));
  });

  it('turn away who comes for a material that is gone', async () => {
    const { close, showFailure } = await open({ isSingleHazmat: true, hazardID: 'gone' });
    expect(showFailure).toHaveBeenCalledWith('Something went wrong');
    expect(close).toHaveBeenCalledOnce();
  });
});
