import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { UserRole } from '../../models/app-constants/users';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { ChosenFiles } from '../../providers/pictures/chosen-files';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LeavingProvider } from '../../providers/screen/leaving';
import { Saving } from '../../providers/screen/saving';
import { SupportingDocumentsComponent } from './supporting-documents';

const file = new ChosenFile('yard.pdf');

/** The form, with the documents that the device has. */
async function open(creation: object, documents: Readonly<Record<string, object>>, isLater: boolean) {
  const useValues = new Map<unknown, object>([
    [AppManagerProvider, { showToast: () => undefined }],
    [ChosenFiles, { readPdf: async () => file }],
    [InspectionCreationService, creation],
    [LeavingProvider, { watch: () => () => undefined }],
    [Saving, { run: (save: () => unknown) => save() }],
    [StoredFiles, { document: (id: string) => documents[id] }],
  ]);
  TestBed.configureTestingModule({
    providers: [...useValues].map(([provide, useValue]) => ({ provide, useValue })),
  });
  const fixture = TestBed.createComponent(SupportingDocumentsComponent);
  fixture.componentRef.setInput('isEditable', true);
  fixture.componentRef.setInput('isLater', isLater);
  await fixture.whenStable();
  return fixture;
}

it.each([
  // The ship owner's document doesn't show, so nobody can correct its name.
  ['an expert', UserRole.EXPERT, 'Liste é', 1, true],
  ['a ship owner', UserRole.CLIENT, 'List', 2, false],
])('%s adds a supporting document later', async (_who, role, display_name, shown, isInitial) => {
  AppConstants.LOGGED_IN_USER_ROLE = [role];
  const updateInspectionModel = vi.fn<InspectionCreationService['updateInspectionModel']>(async () => []);
  const clients = { _id: 'p', filename: 'p.pdf', display_name, is_from_initial: false };
  const creation = { inspectnModel: { supporting_documents: ['', '', '', '', 'p'] }, updateInspectionModel };
  const fixture = await open(creation, { p: clients }, true);
  const host: HTMLElement = fixture.nativeElement;
  const press = async (text: string) => {
    [...host.querySelectorAll('ion-button')].find(({ textContent }) => textContent.includes(text))?.click();
    await fixture.whenStable();
  };

  await press('Add supporting documents');
  const names = host.querySelectorAll<HTMLInputElement>('.added text-field input');
  expect(names).toHaveLength(shown);
  const name = [...names].at(-1) as HTMLInputElement;
  name.value = 'Yard list';
  name.dispatchEvent(new Event('input'));
  const chooser = [...host.querySelectorAll('input[type=file]')].at(-1) as HTMLInputElement;
  Object.defineProperty(chooser, 'files', { value: [file] });
  chooser.dispatchEvent(new Event('change'));
  await fixture.whenStable();
  host.querySelector('form')?.requestSubmit();
  await vi.waitFor(() => expect(updateInspectionModel).toHaveBeenCalled());
  expect(updateInspectionModel.mock.lastCall?.[0].at(-1)).toMatchObject({ name: 'Yard list', file, isInitial });
});

it('keeps what a colleague has added meanwhile when the last step is saved twice', async () => {
  const inspectnModel = { supporting_documents: [''] };
  const setSupportDocDetails = vi.fn<InspectionCreationService['setSupportDocDetails']>(async () => {
    inspectnModel.supporting_documents = ['', '', '', 'theirs'];
    return [];
  });
  const { nativeElement: host } = await open({ inspectnModel, setSupportDocDetails }, { theirs: {} }, false);
  for (const time of [1, 2]) {
    host.querySelector('form').requestSubmit();
    await vi.waitFor(() => expect(setSupportDocDetails).toHaveBeenCalledTimes(time));
  }
  const [documents, received] = setSupportDocDetails.mock.lastCall ?? [];
  expect(documents?.map(({ file }) => file)).toEqual(received);
});
