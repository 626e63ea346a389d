import { TestBed } from '@angular/core/testing';
import { LabResultsData } from '../../models/app-constants/check-results';
import { STATUS_HISTORY, Status } from '../../models/app-constants/status';
import { DeviceFacts } from '../device/device-facts';
import { DbHelperProvider } from '../documents/db-helper';
import { readable } from '../documents/readable';
import { DocumentCopy, StoreDocument } from '../store/document-copy';
import { AppManagerProvider } from '../screen/app-manager';
import { InspectionLocationsProvider, InspectionView } from './inspection-locations';
import { missingDetails } from './listed-location';
import { LocationFilter, filterGroups } from './location-filter';
import { groupLocations, pendingCounts } from './location-groups';

const { COMPLETED, PENDING } = Status;
const INSPECTION: InspectionView = { isOngoing: true, isMaintenance: false };
const CLOSED: InspectionView = { isOngoing: false, isMaintenance: false };
const INVENTORY: InspectionView = { isOngoing: false, isMaintenance: true };

function location(name: string, zone: string, deck: string, status: unknown, materials: readonly string[]) {
  const general_details = { location_zone: zone, compartment_equipment: name, deck };
  const ids = { _id: name, type: 'location', inspection_id: 'i', expected_hazard_materials: materials };
  return { ...ids, status, general_details };
}

const material = (_id: string, material_name: string, fields: object = {}) => ({
  _id,
  type: 'expected_hazard',
  inspection_id: 'i',
  material_name,
  ...fields,
});

/** A sample of the material of the same name, and its lab result. */
function sample(hazard_id: string, number: string, cdt: string, status: Status, fields: object = {}) {
  const _id = `${hazard_id}-${cdt}`;
  return [
    { _id, type: 'sample_check', hazard_id, cdt, display_uid: `7/PCB/${number}`, qrcode: `code ${_id}`, ...fields },
    { _id: `${_id}-result`, type: 'lab_result', sample_check_id: _id, status, check_result: status },
  ];
}

const DOCUMENTS = [
  location('Winch', 'Forepeak', 'Main Deck', false, ['paint', 'added', 'missing']),
  location('Boiler', 'Engine Room', 'ER Lower Platform', true, ['gasket']),
  location('Anchor', 'Engine Room', 'Main Deck', 0, ['cable', 'lining']),
  location('Bare', 'Engine Room', 'Main Deck', 0, []),
  location('Client', 'Engine Room', 'Main Deck', 0, ['clients']),
  material('paint', 'Lead', { last_history_status: STATUS_HISTORY.REMOVED }),
  material('added', 'PCB', { created_by_client: true }),
  material('clients', 'Radioactive Substances', { created_by_client: true, check_procedures: 'Sampling' }),
  { _id: 'i', type: 'inspection', inspection_number: 'GOTH/2026/9074729/K7Q' },
  material('gasket', 'Asbestos'),
  material('cable', 'PCB'),
  material('lining', 'Asbestos'),
  ...sample('paint', '10', '1', COMPLETED),
  ...sample('paint', '31', '2', PENDING, { is_from_modified: true }),
  ...sample('cable', '2', '1', PENDING),
  ...sample('lining', 'XXX', '1', COMPLETED),
  ...sample('added', '30', '1', PENDING, { is_from_modified: true }),
  { _id: 'h', type: 'history', hazard_id: 'added', sample_id: 'added-1', cdt: '1', modification_status: 9 },
  { _id: 'v', type: 'visual_check', hazard_id: 'gasket', cdt: '1', check_result: LabResultsData.PCHM },
];

describe('The locations of an inspection', () => {
  let provider: InspectionLocationsProvider;
  let documents: DocumentCopy;
  const namesOf = async (view: InspectionView) =>
    (await provider.listLocations('i', view)).map(({ compartmentEquipment, materialArrayList }) =>
      [compartmentEquipment, ...materialArrayList.map(({ _id }) => _id)].join(' '),
    );

  beforeEach(() => {
    documents = new DocumentCopy(readable);
    for (const doc of DOCUMENTS) documents.handleChange({ id: doc._id, doc: doc as unknown as StoreDocument });
    const useValues = new Map<unknown, object>([
      [AppManagerProvider, {}],
      [DbHelperProvider, { documents }],
      [DeviceFacts, { isPlatformBrowser: () => true }],
    ]);
    TestBed.configureTestingModule({
      providers: [...useValues].map(([provide, useValue]) => ({ provide, useValue })),
    });
    provider = TestBed.inject(InspectionLocationsProvider);
  });

  it('are those of which the view shows a material', async () => {
    const all = ['Winch paint added', 'Boiler gasket', 'Anchor cable lining', 'Client clients'];
    expect(await namesOf(INSPECTION)).toEqual(all);
    expect(await namesOf(INVENTORY)).toEqual(all);
    expect(await namesOf(CLOSED)).toEqual(['Winch paint', 'Boiler gasket', 'Anchor cable lining']);
    expect(await namesOf({ ...INVENTORY, materialIds: new Set(['lining']) })).toEqual(['Anchor lining']);
  });

  it('are checked on board as soon as one of their materials is, however its record says so', () => {
    expect(provider.isChecked('i')).toBe(false);
    const checked = material('paint', 'Lead', { status: '1' }) as unknown as StoreDocument;
    documents.handleChange({ id: 'paint', doc: checked });
    expect(provider.isChecked('i')).toBe(true);
  });

  it('say what they lack before they can be checked, a location that was stored by halves too', async () => {
    const general_details = { location_zone: 'Forepeak', compartment_equipment: 'Chain', components: 'Link' };
    const parts = [
      { general_details: { ...general_details, deck: 'Main Deck' }, tag: { image_id: 'elsewhere' } },
      { general_details, ihm_inventory: { sub_section: 'Hull coatings' } },
      { general_details: null },
      { general_details: 'Forepeak' },
    ];
    const stored = { _id: 'Bare', type: 'location', inspection_id: 'i', expected_hazard_materials: ['cable'] };
    const missing = parts.map(async (part) => {
      documents.handleChange({ id: 'Bare', doc: { ...stored, ...part } as unknown as StoreDocument });
      const listed = await provider.listLocations('i', INSPECTION);
      return listed.filter(({ locid }) => locid === 'Bare').map((location) => missingDetails(location).length);
    });
    expect(await Promise.all(missing)).toEqual([[0], [1], [5], [5]]);
    documents.handleChange({ id: 'Bare', doc: { ...stored, expected_hazard_materials: undefined } as never });
    expect(await namesOf(INSPECTION)).toHaveLength(4);
  });

  it('are open again with a material that two surveyors have checked apart', async () => {
    const statusOf = async () => (await provider.listLocations('i', INSPECTION)).map(({ locStatus }) => locStatus)[1];
    expect(await statusOf()).toBe(COMPLETED);
    const gasket = { ...material('gasket', 'Asbestos', { status: PENDING }), last_check: 'v' };
    documents.handleChange({ id: 'gasket', doc: gasket as unknown as StoreDocument });
    expect(await statusOf()).toBe(PENDING);
  });

  it('are open for the expert who is asked for a sample there, though all was checked before', async () => {
    const asked = { ...INVENTORY, materialIds: new Set(['gasket']) };
    for (const status of [PENDING, COMPLETED]) {
      documents.handleChange({ id: 'gasket', doc: material('gasket', 'Asbestos', { status }) as never });
      expect(await provider.listLocations('i', asked)).toMatchObject([{ locStatus: status }]);
    }
  });

  it('may be edited in the inventory as long as no surveyor knows of what is there', async () => {
    const editable = async () =>
      (await provider.listLocations('i', INVENTORY)).filter(({ is_editable }) => is_editable).map(({ locid }) => locid);
    expect(await editable()).toEqual(['Client']);
    const changes = [
      { _id: 'first', type: 'history', hazard_id: 'clients', cdt: '1', modification_status: 6 },
      { _id: 'second', type: 'history', hazard_id: 'clients', cdt: '2', modification_status: 3 },
    ];
    for (const doc of changes) documents.handleChange({ id: doc._id, doc: doc as unknown as StoreDocument });
    expect(await editable()).toEqual([]);
  });

  it.each([
    ['an inspection: the newest samples', INSPECTION, ['7/PCB/2 0', '7/PCB/31 0', '7/PCB/XXX 1']],
    ['a closed inspection: its own samples', CLOSED, ['7/PCB/2 0', '7/PCB/10 1', '7/PCB/XXX 1']],
    ['the inventory: the newest samples', INVENTORY, ['7/PCB/2 0', '7/PCB/31 0', '7/PCB/XXX 1']],
  ])('have lab results, by number, in %s', async (_view, view, expected) => {
    const inspection = { _id: 'i', type: 'inspection', status: view.isOngoing ? PENDING : COMPLETED };
    documents.handleChange({ id: 'i', doc: inspection as unknown as StoreDocument });
    const { labResults: results } = await provider.readContent('i', view);
    expect(results.map((row) => `${row.sample_displayid} ${row.lab_result?.status}`)).toEqual(expected);
  });

  it('list the lab result of a sample whose record lacks its number, too', async () => {
    const [unnumbered] = sample('cable', '', '1', PENDING, { display_uid: undefined });
    documents.handleChange({ id: 'cable-1', doc: unnumbered as unknown as StoreDocument });
    const { labResults } = await provider.readContent('i', INSPECTION);
    expect(labResults.map(({ sample_displayid }) => sample_displayid)).toEqual(['7/PCB/10', '', '7/PCB/XXX']);
  });

  it('tell what the numbers of samples will begin with that are still to be taken', async () => {
    const locations = await provider.listLocations('i', INSPECTION);
    const materials = locations.flatMap(({ materialArrayList }) => materialArrayList);
    expect(materials.flatMap(({ nextSampleNo, _id }) => (nextSampleNo ? `${_id} ${nextSampleNo}` : []))).toEqual([
      'clients K7Q/RADIO/',
    ]);
  });

  it('stand by zone, and are counted', async () => {
    const groups = groupLocations(await provider.listLocations('i', INSPECTION));
    expect(groups.map((group) => [group.locationName, ...group.locationViewModels.map(({ locid }) => locid)])).toEqual([
      ['Engine Room', 'Anchor', 'Boiler', 'Client'],
      ['Forepeak', 'Winch'],
    ]);
    expect(pendingCounts(groups)).toBe('Location/Zone (2/2); VSCP Items (3/4)');
    expect(pendingCounts(groupLocations(await provider.listLocations('i', CLOSED)))).toBe(
      'Location/Zone (0/2); VSCP Items (0/3)',
    );
    expect(pendingCounts([])).toBe('Location/Zone (0/0); VSCP Items (0/0)');

    // Two surveyors have each checked one of its materials, and neither knew of the other.
    for (const doc of [
      material('cable', 'PCB', { status: COMPLETED }),
      material('lining', 'Lead', { status: COMPLETED }),
    ]) {
      documents.handleChange({ id: doc._id, doc: doc as unknown as StoreDocument });
    }
    expect(pendingCounts(groupLocations(await provider.listLocations('i', INSPECTION)))).toContain('Items (2/4)');
  });

  it.each<[LocationFilter, string[]]>([
    ['Pending', ['Anchor cable lining', 'Boiler gasket', 'Client clients', 'Winch paint added']],
    ['Contained', ['Anchor lining', 'Boiler gasket', 'Winch paint']],
    ['Removed', ['Winch paint']],
    ['Part Removed', []],
    [
      { deck: 'Main Deck', material: '', status: PENDING },
      ['Anchor cable lining', 'Client clients', 'Winch paint added'],
    ],
    [{ deck: '', material: 'Asbestos', status: '' }, ['Anchor lining', 'Boiler gasket']],
    [{ deck: '', material: 'Asbestos', status: COMPLETED }, ['Boiler gasket']],
  ])('can be narrowed to %j', async (filter, expected) => {
    const groups = filterGroups(groupLocations(await provider.listLocations('i', INSPECTION)), filter);
    const rows = groups.flatMap(({ locationViewModels }) => locationViewModels);
    expect(rows.map((row) => [row.locid, ...row.materialArrayList.map(({ _id }) => _id)].join(' '))).toEqual(expected);
  });
});
