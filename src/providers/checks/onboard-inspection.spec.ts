import { TestBed } from '@angular/core/testing';
import { FileUploads } from '../pictures/file-uploads';
import { SLOW_CONNECTION } from '../server/refusal';
import { ImageModel } from '../../models/pictures/image-model';
import { LocationViewModel } from '../../models/locations/location-view-model';
import type { NewDocument } from '../../models/document';
import type { PageParameters } from '../../models/page-parameters';
import { Status } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import { ShipInspections } from '../inspections/ship-inspections';
import { storeInspection } from '../inspections/test-inspection';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { Refusal } from '../server/refusal';
import { isRefused } from '../store/refusals';
import { LabTypeData } from '../value-lists/company-lists';
import { type SampleEntries, type VisualEntries, summaryOf } from './check-entries';
import type { CheckRow } from './check-row';
import { OnboardInspectionProvider } from './onboard-inspection';

type Opening = Partial<PageParameters['OnboardCheckingPage']>;

const INSPECTION = { _id: 'i', type: 'inspection', status: 0, inspection_number: 'BER/2026/9123456/K7Q' };
const LOCATION = { _id: 'l', type: 'location', inspection_id: 'i', status: 0 };

const material = (_id: string, fields: object = {}): NewDocument => ({
  ...{ _id, type: 'expected_hazard', inspection_id: 'i', location_id: 'l', status: 0, material_name: 'PCB' },
  ...{ check_procedures: 'Visual', ...fields },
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
    expect(await read('m', 'status', 'check_procedures', 'last_modification_status')).toEqual([1, 'Visual', undefined]);
    expect(await read('l', 'status')).toEqual([1]);
    expect(await read('i', 'total_sample_count', 'total_max_hazard_count')).toEqual([2, '1']);
    expect(find('history')).toEqual([]);
  });

  it('has one lab result for a sample, and a new laboratory becomes one of the inspection', async () => {
    const documents = [INSPECTION, LOCATION, material('m'), material('other')];
    const { database, provider, open, row, find, read } = await openLocation(documents, {});
    expect(open().laboratories).toContain(LabTypeData[0]);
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
    expect(open().laboratories).toEqual(['PiCA']);
    expect(row()).toMatchObject({ isVisual: false, sample: { ...sampled, quantity: '3' } });
    expect(await read('l', 'status')).toEqual([0]);
    expect(provider.checkQrCodeUsedOrNot('label')).toBe(true);
    // What the laboratory has found isn't touched any more.
    await database.changeDocument(String(find('lab_result', '_id').flat()[0]), { check_result: 1 });
    await provider.saveSampleCheckRelatedDocs(row(), { ...row().sample, quantity: '4' });
    expect(labResult()).toEqual([[saved.sampleCheck?._id, 0, 1, conclusion('3')]]);
  });

  it('names one laboratory, however many surveyors name it apart', async () => {
    const laboratories = [];
    for (let device = 0; device < 2; device++) {
      TestBed.resetTestingModule();
      const { provider, row, find } = await openLocation([INSPECTION, material('m')], {});
      await provider.saveSampleCheckRelatedDocs(row(), { ...row().sample, ...sampled, ...photos() });
      laboratories.push(find('i_laboratory', '_id', 'laboratory'));
    }
    expect(laboratories[0]).toEqual([[expect.any(String), 'PiCA']]);
    expect(laboratories[1]).toEqual(laboratories[0]);
  });

  it('keeps what others have changed since it was opened', async () => {
    const { database, provider, row, read } = await openLocation([INSPECTION, material('m'), surveyed()], {});
    const opened = row();
    await database.changeDocument('v', { paint_color: 'red', contained_pchm: { quantity: '10', q_unit: 'g' } });
    await database.changeDocument('i', { laboratories: ['theirs'], total_sample_count: 4 });
    const saved = stored(await provider.saveVisualCheckRelatedDocs(opened, { ...opened.visual, quantity: '5' }));
    expect(saved.visual).toMatchObject({ paint: 'red', quantity: '5', unit: 'KG', comment: 'Seen' });
    expect(await read('i', 'laboratories', 'total_sample_count')).toEqual([['theirs'], 5]);
  });

  it('tells when somebody else has checked the material meanwhile', async () => {
    const { provider, row } = await openLocation([INSPECTION, material('m')], {});
    const [mine, theirs] = [row(), row()];
    const entries = { ...theirs.visual, ...contained, ...photos() };
    const saved = stored(await provider.saveVisualCheckRelatedDocs(theirs, entries));
    expect([saved, mine].map((opened) => provider.isCheckedMeanwhile(opened))).toEqual([false, true]);
  });

  it('tells when another material has its number, not when an older check of its own has', async () => {
    const checks = [
      surveyed(),
      surveyed({ _id: 'older', display_uid: 'K7Q/PCB/6' }),
      surveyed({ _id: 'w', hazard_id: 'n' }),
    ];
    const { provider, row } = await openLocation([INSPECTION, material('m'), material('n'), ...checks], {});
    const isGivenTwice = (number: string) => provider.isNumberGivenTwice(row(), number);
    expect(['K7Q/PCB/7', 'K7Q/PCB/6'].map(isGivenTwice)).toEqual([true, false]);
  });

  it('leaves the choice to the surveyor when two have checked the material apart', async () => {
    const sample = (_id: string, user_id: string, cdt: string) => ({
      ...{ _id, user_id, cdt, type: 'sample_check', hazard_id: 'm', display_uid: `K7Q/PCB/${_id}` },
    });
    const checks = [
      surveyed({ user_id: 'emil' }),
      sample('5', 'emil', '2026-01-01 08:00:00'),
      sample('6', 'tess', '2026-01-01 09:00:00'),
    ];
    const { provider, row, read } = await openLocation([INSPECTION, material('m'), ...checks], {});
    const others = provider.othersChecks(row());
    expect(others.map(summaryOf)).toEqual(['Sample K7Q/PCB/6']);
    for (const other of others) await provider.letCount(row(), other);
    expect(row()).toMatchObject({ isVisual: false, sample: { sampleNumber: 'K7Q/PCB/6' } });
    expect(provider.othersChecks(row())).toEqual([]);
    expect(await read('m', 'status', 'last_check')).toEqual([1, '6']);
  });

  it('counts instead of the one before, though that comes from a device whose clock was wrong', async () => {
    const before = surveyed({ cdt: '2999-01-01 10:00:00' });
    const { provider, row } = await openLocation([INSPECTION, material('m'), before], {});
    await provider.saveSampleCheckRelatedDocs(row(), { ...row().sample, ...sampled, ...photos() });
    expect(row()).toMatchObject({ isVisual: false, sample: sampled });
  });

  it('counts when it is saved again, though another one has been made since', async () => {
    const { provider, row } = await openLocation([INSPECTION, material('m'), surveyed()], {});
    const opened = row();
    await provider.saveSampleCheckRelatedDocs(row(), { ...row().sample, ...sampled, ...photos() });
    expect(row().isVisual).toBe(false);
    await provider.saveVisualCheckRelatedDocs(opened, { ...opened.visual, quantity: '5' });
    expect(row()).toMatchObject({ isVisual: true, visual: { quantity: '5' } });
  });

  it('takes the place of a picture only where nothing else shows it', async () => {
    const pictures = [image('a'), image('b'), image('own'), image('library', 's')];
    const shared = surveyed({ _id: 'w', hazard_id: 'n', photos: ['a', 'own'] });
    const older = { _id: 'older', type: 'sample_check', hazard_id: 'n' };
    const documents = [INSPECTION, material('m'), material('n'), surveyed(), shared, older, ...pictures];
    const { provider, row, find } = await openLocation(documents, {});
    const withLibrary = { ...row().visual, photo1: new ChosenFile('new.jpg'), photo2: 'library' };
    const saved = stored(await provider.saveVisualCheckRelatedDocs(row(), withLibrary));
    expect(saved.visualCheck).toMatchObject({ library_photo: 'library', photos: [saved.visual.photo1, 'library'] });
    await provider.saveVisualCheckRelatedDocs(saved, { ...saved.visual, photo2: new ChosenFile('far.jpg') });
    expect(find('image', '_id').flat()).toEqual(expect.arrayContaining(['a', 'own', 'library']));
    expect(find('image')).toHaveLength(5);
    expect(find('visual_check', 'library_photo')).toEqual([[''], ['']]);
  });

  it('has documents of its own for a picture that was copied, which is uploaded once, or not at all', async () => {
    const { provider, open, find } = await openLocation([INSPECTION, material('m'), material('n')], {});
    const upload = vi.spyOn(TestBed.inject(FileUploads), 'uploadImage').mockResolvedValueOnce(SLOW_CONNECTION);
    const picture = new ChosenFile('pump.jpg', new Blob(['pump']));
    const save = (place: number) => {
      const row = rowAt(open().rows, place);
      const entries = { ...row.sample, ...sampled, photo1: picture.copy(), photo2: picture.copy() };
      return provider.saveSampleCheckRelatedDocs(row, entries);
    };
    expect(await save(0)).toBeInstanceOf(Refusal);
    expect(find('sample_check')).toEqual([]);
    upload.mockClear().mockResolvedValue(new ImageModel());
    await save(0);
    await save(1);
    expect(upload).toHaveBeenCalledTimes(1);
    expect(new Set(find('sample_check', 'photos').flat(2)).size).toBe(4);
    expect(find('image')).toHaveLength(4);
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

interface ModificationCase {
  readonly role: UserRole;
  readonly mode: PageParameters['OnboardCheckingPage']['prevPage'];
  /** Where the material's newest modification stands. */
  readonly status: number;
  readonly documents: readonly NewDocument[];
  readonly entries: Partial<SampleEntries & VisualEntries>;
  /** Modification status, history status, priority and check result of each record. */
  readonly records: readonly unknown[][];
  /** Status, modification status and history status of the material. */
  readonly material: readonly unknown[];
}

const record = (modification_status: number, fields: object = {}): NewDocument => ({
  ...{ _id: 'r', type: 'history', hazard_id: 'm', cdt: '2026-05-01 10:00:00', modification_status },
  ...{ history_status: 1, priority: '', ...fields },
});
/** The sample of a modification, which the record names. */
const sample = (fields: object = {}): NewDocument => ({
  ...{ _id: 's', type: 'sample_check', ...visit, cdt: '2026-05-01 10:00:00', is_from_modified: true, ...fields },
});

const { CLIENT, EXPERT } = UserRole;
const notContained = { result: 'Not Contained' } as const;
const ASKED = { isExpertAsked: true, photo1: '', photo2: '' };

const MODIFICATIONS: Record<string, ModificationCase> = {
  'a client finds less of it': {
    ...{ role: CLIENT, mode: 'Modificatn_Record', status: 6, documents: [surveyed(), record(6)] },
    ...{
      entries: { ...contained, quantity: '4' },
      records: [
        [6, 1, '', undefined],
        [3, 4, 1, 1],
      ],
      material: [1, 3, 4],
    },
  },
  'a client confirms that there is none': {
    ...{ role: CLIENT, mode: 'Modificatn_History', status: 0, documents: [surveyed({ check_result: 2 })] },
    ...{ entries: notContained, records: [[3, 2, 0, 2]], material: [1, 3, 2] },
  },
  'a client leaves a new material to an expert': {
    ...{ role: CLIENT, mode: 'AddNewHazardPage', status: 0, documents: [] },
    ...{ entries: ASKED, records: [[10, 1, '', undefined]], material: [0, 10, 1] },
  },
  'a client checks what he has sampled': {
    ...{ role: CLIENT, mode: 'Modificatn_Record', status: 8, documents: [sample(), record(8, { sample_id: 's' })] },
    ...{ entries: contained, records: [[3, 1, 1, 1]], material: [1, 3, 1] },
  },
  'a client samples again what the laboratory has answered': {
    ...{ role: CLIENT, mode: 'Modificatn_Record', status: 3, documents: [sample(), record(3, { sample_id: 's' })] },
    ...{ entries: sampled, records: [[3, 1, '', undefined]], material: [1, 3, 1] },
  },
  'an expert takes the sample that he was asked for': {
    ...{ role: EXPERT, mode: 'CLIENT_MAINTAINANCE', status: 2 },
    ...{ documents: [sample({ required_expert: true }), record(2, { sample_id: 's' })] },
    ...{ entries: sampled, records: [[2, 1, '', undefined]], material: [1, 2, 0] },
  },
  'an expert checks what no client has touched': {
    ...{ role: EXPERT, mode: 'IHM_INVENTORY', status: 0, documents: [surveyed()] },
    ...{ entries: notContained, records: [], material: [1, 0, 0] },
  },
};

describe('After the survey', () => {
  it.each(Object.entries(MODIFICATIONS))(
    '%s',
    async (_name, { role, mode, status, documents, entries, ...expected }) => {
      const hazard = material('m', { last_modification_status: status, last_history_status: 0 });
      const closed = { ...INSPECTION, status: 1 };
      const opening = { prevPage: mode };
      const { provider, row, find, read } = await openLocation([closed, LOCATION, hazard, ...documents], opening, role);
      const isVisual = 'result' in entries;
      const save = async (row: CheckRow, entries: object) =>
        stored(
          isVisual
            ? await provider.saveVisualCheckRelatedDocs(row, { ...row.visual, ...entries })
            : await provider.saveSampleCheckRelatedDocs(row, { ...row.sample, ...entries }),
        );
      const saved = await save(row(), { ...photos(), ...entries });
      const check = isVisual ? saved.visualCheck : saved.sampleCheck;
      const records = () => find('history', 'modification_status', 'history_status', 'priority', 'check_result');
      expect(records()).toEqual(expected.records);
      // By its newest record a modification finds its check again.
      const named = find('history', isVisual ? 'visual_id' : 'sample_id', 'is_visual_check').at(-1);
      if (named) expect(named).toEqual([check?._id, isVisual]);
      expect(await read('m', 'status', 'last_modification_status', 'last_history_status')).toEqual(expected.material);
      expect(await read('i', 'status')).toEqual([mode === 'Modificatn_History' || mode === 'AddNewHazardPage' ? 2 : 1]);
      expect(check).toMatchObject({ is_from_modified: true, hazard_id: 'm' });

      // The next save goes on with it, and the survey's own check stays as it was.
      const again = await save(saved, { comment: 'Once more' });
      expect((isVisual ? again.visualCheck : again.sampleCheck)?._id).toBe(check?._id);
      expect(records()).toHaveLength(expected.records.length);
      const survey = documents.find(({ _id }) => _id === 'v');
      if (survey) expect(await read('v', ...Object.keys(survey))).toMatchObject(Object.values(survey));
    },
  );

  it('keeps the inventory that its owner changes, however many inspections the ship has had', async () => {
    const closed = { ...INSPECTION, status: 1, ship_id: 's' };
    const documents = [{ ...closed, cdt: '2026' }, { ...closed, _id: 'earlier', cdt: '2024' }, LOCATION, material('m')];
    const { provider, row } = await openLocation(documents, { prevPage: 'Modificatn_History' }, CLIENT);
    const inventory = () => TestBed.inject(ShipInspections).newestWith([Status.COMPLETED], 's')?._id;
    expect(inventory()).toBe('i');
    stored(await provider.saveVisualCheckRelatedDocs(row(), { ...row().visual, ...contained, ...photos() }));
    expect(inventory()).toBe('i');
  });

  it('has a sample analysed anew that its owner changes while it is at the laboratory', async () => {
    const waiting = material('m', { last_modification_status: 8 });
    const labResult = { _id: 'result', type: 'lab_result', sample_check_id: 's', check_result: 2, status: 1 };
    const documents = [
      { ...INSPECTION, status: 2 },
      LOCATION,
      waiting,
      sample(),
      record(8, { sample_id: 's' }),
      labResult,
    ];
    const { provider, row, read } = await openLocation(documents, { prevPage: 'Modificatn_Record' }, CLIENT);
    stored(await provider.saveSampleCheckRelatedDocs(row(), { ...row().sample, ...photos(), ...sampled }));
    expect(await read('result', 'check_result', 'status')).toEqual([0, 0]);
  });
});

const assessed = { product_type: 1, condition: 0, surface_treatment: 2, fibre_type: 1, accessibility: 3 };
const ofAsbestos = { material_name: 'Asbestos' };
const survey = surveyed({ fibre_type: 'Chrysotile', riskAssessment: assessed });
const withLabel = sample({ qrcode: 'label', qty_component: '3' });

it.each<[string, Opening['prevPage'], readonly NewDocument[], object, object]>([
  [
    'an ongoing inspection: the newest check',
    undefined,
    [survey, sample()],
    {},
    { isVisual: false, sampleCheck: { _id: 's' } },
  ],
  [
    'a closed one: the newest of the survey',
    'CLOSED_INSPECTION',
    [survey, sample()],
    ofAsbestos,
    { isVisual: true, visualCheck: { _id: 'v' }, riskAssessment: 'locked', visual: { quantity: '10' } },
  ],
  [
    'a material whose record lacks its name: no risk',
    undefined,
    [],
    { material_name: undefined },
    { riskAssessment: 'hidden' },
  ],
  [
    'an open modification: what it holds, in the unit in force',
    'Modificatn_Record',
    [survey, withLabel, record(8, { sample_id: 's' })],
    {},
    { isVisual: false, isUnitFixed: true, sample: { quantity: '3', unit: 'KG', qrCode: 'label' } },
  ],
  [
    'an ended one: nothing but the label',
    'Modificatn_Record',
    [withLabel, record(5, { sample_id: 's' })],
    {},
    { isVisual: false, sampleCheck: undefined, sample: { quantity: '', unit: '', qrCode: 'label' } },
  ],
  [
    'asbestos: the assessment in force, to be read only',
    'Modificatn_History',
    [survey],
    ofAsbestos,
    { riskAssessment: 'locked', visual: { quantity: '', fibreTypes: 'Chrysotile', risk: assessed } },
  ],
  [
    'asbestos whose fibre types an older record leaves out',
    'Modificatn_History',
    [surveyed({ riskAssessment: assessed })],
    ofAsbestos,
    { riskAssessment: 'locked', visual: { fibreTypes: '', risk: assessed } },
  ],
  [
    'asbestos without an assessment: none',
    'Modificatn_History',
    [surveyed()],
    ofAsbestos,
    { riskAssessment: 'hidden' },
  ],
])('begins a row of %s', async (_name, prevPage, documents, fields, expected) => {
  const status = prevPage ? 1 : 0;
  const pictures = [image('a'), image('b')];
  const all = [{ ...INSPECTION, status }, material('m', fields), ...documents, ...pictures];
  const { database, row } = await openLocation(all, { prevPage }, CLIENT);
  const before = database.allDbRecord;
  expect(row()).toMatchObject(expected);
  expect(database.allDbRecord).toBe(before);
});
