import { TestBed } from '@angular/core/testing';
import { LocationViewModel } from '../../models/locations/location-view-model';
import type { NewDocument } from '../../models/document';
import type { PageParameters } from '../../models/page-parameters';
import { UserRole } from '../../models/app-constants/users';
import { storeInspection } from '../inspections/test-inspection';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { Refusal } from '../server/refusal';
import { isRefused } from '../store/refusals';
import type { SampleEntries, VisualEntries } from './check-entries';
import type { CheckRow } from './check-row';
import { OnboardInspectionProvider } from './onboard-inspection';

type Opening = Partial<PageParameters['OnboardCheckingPage']>;

const INSPECTION = { _id: 'i', type: 'inspection', status: 0, inspection_number: 'BER/2026/9123456/K7Q' };
const LOCATION = { _id: 'l', type: 'location', inspection_id: 'i', status: 0 };

const material = (_id: string, fields: object = {}): NewDocument => ({
  ...{ _id, type: 'expected_hazard', inspection_id: 'i', location_id: 'l', status: 0, material_name: 'PCB' },
  ...{ doc_ref: '', check_procedures: 'Visual', last_modification_status: 0, ...fields },
});

const image = (_id: string, parent_doc_id = 'i') => ({ _id, type: 'image', parent_doc_id });

/** The rows of a location with these materials, as users of these roles open them. */
async function openLocation(documents: readonly NewDocument[], opening: Opening, ...roles: UserRole[]) {
  const store = await storeInspection(documents, ...roles);
  const provider = TestBed.inject(OnboardInspectionProvider);
  const materials = store.database.documents.find({ type: 'expected_hazard' });
  const open = () => {
    const location = Object.assign(new LocationViewModel(), { materialArrayList: materials });
    const parameters = { location, inspectionId: 'i', hazardID: '', isInspectionEditAllowed: true, ...opening };
    const opened = provider.openLocation(parameters);
    if (opened === 'fail') throw new Error('The location can not be opened.');
    return opened;
  };
  const find = (type: string, ...fields: string[]) =>
    store.database.documents.find({ type }).map((document) => fields.map((field) => document[field]));
  return { ...store, provider, open, find, row: (index = 0) => rowAt(open().rows, index) };
}

function rowAt(rows: readonly CheckRow[], index: number): CheckRow {
  const row = rows[index];
  if (!row) throw new Error(`There is no row ${index}.`);
  return row;
}

function stored(result: CheckRow | Refusal | string): CheckRow {
  if (result instanceof Refusal || isRefused(result) || typeof result === 'string')
    throw new Error('Nothing was saved.');
  return result;
}

const photos = () => ({ photo1: new ChosenFile('close.jpg'), photo2: new ChosenFile('far.jpg') });
const contained: Partial<VisualEntries> = { result: 'Contained', quantity: '10', unit: 'KG', remark: 'Paint' };
const sampled: Partial<SampleEntries> = { quantity: '2', unit: 'g', laboratory: 'PiCA', qrCode: 'label' };

const visit = { photos: ['a', 'b'], display_uid: 'K7Q/PCB/7', cdt: '2026-01-01 10:00:00', hazard_id: 'm' };

/** A visual check of the survey itself. */
const surveyed = (fields: object = {}): NewDocument => ({
  ...{ _id: 'v', type: 'visual_check', check_result: 1, contained_pchm: { quantity: '10', q_unit: 'KG' } },
  ...{ ...visit, comments_visual: 'Seen', ...fields },
});

describe('A check on board', () => {
  it('is stored with all that follows, and goes on when it is saved again', async () => {
    const { provider, row, find, read } = await openLocation([INSPECTION, LOCATION, material('m')], {});
    const opened = row();
    expect(opened.visual.sampleNumber).toBe('K7Q/PCB/1*');
    const entries = { ...opened.visual, ...contained, ...photos() };
    const saved = stored(await provider.saveVisualCheckRelatedDocs(opened, entries));
    expect(saved.visual).toMatchObject({ ...contained, sampleNumber: 'K7Q/PCB/1' });
    const again = stored(await provider.saveVisualCheckRelatedDocs(saved, { ...saved.visual, quantity: '12' }));
    expect(again.visual).toMatchObject({ quantity: '12', photo1: saved.visual.photo1 });

    expect(find('visual_check', 'hazard_id', 'check_result', 'status', 'is_from_modified', 'photos')).toEqual([
      ['m', 1, 1, false, find('image', '_id').flat()],
    ]);
    expect(await read('m', 'status', 'check_procedures', 'last_modification_status')).toEqual([1, 'Visual', 0]);
    expect(await read('l', 'status')).toEqual([1]);
    expect(await read('i', 'total_sample_count', 'total_max_hazard_count')).toEqual([2, '1']);
    expect(find('history')).toEqual([]);
  });

  it('has one lab result for a sample, and a new laboratory becomes one of the inspection', async () => {
    const documents = [INSPECTION, LOCATION, material('m'), material('other')];
    const { database, provider, row, find, read } = await openLocation(documents, {});
    const opened = row();
    const saved = stored(
      await provider.saveSampleCheckRelatedDocs(opened, { ...opened.sample, ...sampled, ...photos() }),
    );
    const labResult = () => find('lab_result', 'sample_check_id', 'status', 'check_result', 'contained_conclusion');
    const conclusion = (qty_component: string) => expect.objectContaining({ qty_component, qty_component_unit: 'g' });
    expect(labResult()).toEqual([[saved.sampleCheck?._id, 0, undefined, conclusion('2')]]);
    await provider.saveSampleCheckRelatedDocs(saved, { ...saved.sample, quantity: '3' });
    expect(labResult()).toEqual([[saved.sampleCheck?._id, 0, undefined, conclusion('3')]]);

    expect(await read('i', 'laboratories')).toEqual([find('i_laboratory', '_id').flat()]);
    expect(row()).toMatchObject({ isVisual: false, sample: { ...sampled, quantity: '3' } });
    expect(await read('l', 'status')).toEqual([0]);
    expect(provider.checkQrCodeUsedOrNot('label')).toBe(true);
    // What the laboratory has found isn't touched any more.
    await database.changeDocument(String(find('lab_result', '_id').flat()[0]), { check_result: 1 });
    await provider.saveSampleCheckRelatedDocs(row(), { ...row().sample, quantity: '4' });
    expect(labResult()).toEqual([[saved.sampleCheck?._id, 0, 1, conclusion('3')]]);
  });

  it('keeps what others have changed since it was opened', async () => {
    const { database, provider, row, read } = await openLocation([INSPECTION, material('m'), surveyed()], {});
    const opened = row();
    await database.changeDocument('v', { paint_color: 'red', contained_pchm: { quantity: '10', q_unit: 'g' } });
    await database.changeDocument('i', { laboratories: ['theirs'], total_sample_count: 4 });
    const saved = stored(await provider.saveVisualCheckRelatedDocs(opened, { ...opened.visual, quantity: '5' }));
    expect(saved.visual).toMatchObject({ paint: 'red', quantity: '5', unit: 'g', comment: 'Seen' });
    expect(await read('i', 'laboratories', 'total_sample_count')).toEqual([['theirs'], 5]);
  });

  it('takes the place of a picture only where nothing else shows it', async () => {
    const pictures = [image('a'), image('b'), image('own'), image('library', 's')];
    const shared = surveyed({ _id: 'w', hazard_id: 'n', photos: ['a', 'own'] });
    const documents = [INSPECTION, material('m'), material('n'), surveyed(), shared, ...pictures];
    const { provider, row, find } = await openLocation(documents, {});
    const withLibrary = { ...row().visual, photo1: new ChosenFile('new.jpg'), photo2: 'library' };
    const saved = stored(await provider.saveVisualCheckRelatedDocs(row(), withLibrary));
    expect(saved.visualCheck).toMatchObject({ library_photo: 'library', photos: [saved.visual.photo1, 'library'] });
    await provider.saveVisualCheckRelatedDocs(saved, { ...saved.visual, photo2: new ChosenFile('far.jpg') });
    expect(find('image', '_id').flat()).toEqual(expect.arrayContaining(['a', 'own', 'library']));
    expect(find('image')).toHaveLength(5);
    expect(find('visual_check', 'library_photo')).toEqual([[''], [undefined]]);
  });

  it.each([
    ['the inspection was closed', 'i', { status: 1 }, 'closed or reopened'],
    ['a surveyor has the material in review', 'm', { last_modification_status: 4 }, 'into review'],
  ])('is refused when %s meanwhile, and leaves no trace', async (_reason, id, change, message) => {
    const { database, provider, row } = await openLocation([INSPECTION, material('m')], {});
    const opened = row();
    await database.changeDocument<object>(id, change);
    const before = database.allDbRecord;
    const refusal = await provider.saveSampleCheckRelatedDocs(opened, { ...opened.sample, ...sampled, ...photos() });
    expect(refusal).toMatchObject({ message: expect.stringContaining(message) });
    expect(database.allDbRecord).toEqual(before);
  });
});
