import { TestBed } from '@angular/core/testing';
import { report_case } from '../../models/app-constants/reports';
import { UserRole } from '../../models/app-constants/users';
import { InspectionCardsProvider } from '../inspections/inspection-cards';
import { InspectionLocationsProvider } from '../inspections/inspection-locations';
import { storeInspection } from '../inspections/test-inspection';
import { reportParams, reportSource } from '../reports/report-sources';
import { generateReportObject } from '../reports/request/report-request';
import type { ResponsiblePerson, ShipClientModel } from '../../models/ships/ship-client-model';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import type { Stored } from '../../models/document';
import type { StoreDocument } from '../store/document-copy';
import type { DbHelperProvider } from './db-helper';
import { readable } from './readable';

const place = (location_zone: string) => ({
  general_details: { location_zone },
  ihm_inventory: {},
  inspection_id: 'i',
});
const sample = (hazard_id: string) => ({ hazard_id, display_uid: `7/PCB/${hazard_id}`, laboratory: 'lab', photos: [] });

const DOCUMENTS: Readonly<Record<string, { readonly type: string; readonly [field: string]: unknown }>> = {
  ship: { type: 'ship', general_details: 'details', inspections: ['i'] },
  details: { type: 'i_general_details', ship_name: 'Opal', flag: 'Malta' },
  client: { type: 'i_client', company_name: 'Calder' },
  i: {
    type: 'inspection',
    ship_id: 'ship',
    general_details: 'details',
    client: 'client',
    docs_ref: { org_docs_ref: ['plan'] },
  },
  lab: { type: 'i_laboratory', laboratory: 'PiCA' },
  plan: { type: 'i_org_docs_ref', name: 'Plan', details_array: ['Plan A'] },
  hold: { type: 'location', ...place('Hold'), expected_hazard_materials: ['1'] },
  bridge: { type: 'location', ...place('Bridge'), expected_hazard_materials: ['2'] },
  1: { type: 'expected_hazard', location_id: 'hold', inspection_id: 'i', material_name: 'PCB', status: 1 },
  2: { type: 'expected_hazard', location_id: 'bridge', inspection_id: 'i', material_name: 'PCB', status: 1 },
  's-1': { type: 'sample_check', ...sample('1') },
  's-2': { type: 'sample_check', ...sample('2') },
  'r-1': { type: 'lab_result', sample_check_id: 's-1', status: 1, check_result: 1, contained_conclusion: {} },
  'r-2': { type: 'lab_result', sample_check_id: 's-2', status: 1, check_result: 1, contained_conclusion: {} },
};

/** What shows of the inspection in lists, and in its manual. */
async function shown({ documents }: DbHelperProvider) {
  const cards = await TestBed.inject(InspectionCardsProvider).cardsOf('ship', 'INSPECTION_DASHBOARD');
  const content = await TestBed.inject(InspectionLocationsProvider).readContent('i', { isMaintenance: false });
  const params = reportParams(documents, 'i');
  const source = params && reportSource(documents, params, report_case.manual);
  const order = { kind: report_case.manual, listed: 0, revision: { last: 0, major: 0, minor: 0 }, preview: false };
  return {
    cards: 'length' in cards && cards.length,
    zones: content.locations.map(({ locName }) => locName),
    results: content.labResults.length,
    manual: source && generateReportObject({ ...order, source, roles: [] }).request.reportname,
  };
}

it.each<[string, object]>([
  ['details', { ship_name: 1905, flag: {}, ship_general_arrangements: null }],
  ['i', { laboratories: null, supporting_documents: 0, user_type: {} }],
  ['i', { docs_ref: { org_docs_ref: '', other_docs_ref: null } }],
  ['plan', { details_array: [null] }],
  ['hold', { tag: 'none', ihm_inventory: null }],
  ['hold', { expected_hazard_materials: '1' }],
  ['s-1', { photos: null, display_uid: 7, cdt: {} }],
])('A record of another version takes nothing away but what it lacks: %s, %o', async (id, fields) => {
  const documents = Object.entries(DOCUMENTS).map(([_id, document]) => ({
    ...document,
    ...(_id === id && fields),
    _id,
  }));
  const { database } = await storeInspection(documents, UserRole.EXPERT);
  expect(await shown(database)).toEqual({ cards: 1, zones: ['Hold', 'Bridge'], results: 2, manual: 'PartI' });
});

it.each<[string, object, object]>([
  ['texts, of numbers', { type: 'i_client', address: 7, contact: {}, city: 5 }, { address: '7', contact: '', city: 5 }],
  ['telephone numbers as typed', { type: 'i_client', telephone_number: '0046' }, { telephone_number: '0046' }],
  ['lists, of texts', { type: 'i_client', assigned_to: 'ida, olof' }, { assigned_to: ['ida', 'olof'] }],
  [
    'lists of texts, of numbers',
    { type: 'i_org_docs_ref', details_array: [1905, null] },
    { details_array: ['1905', ''] },
  ],
  ['roles', { type: 'inspection', user_type: ['1', 2] }, { user_type: [1, 2] }],
  ['a list of one', { type: 'ship', user_type: 2, inspections: 'i' }, { user_type: [2], inspections: ['i'] }],
  ['statuses', { type: 'history', modification_status: '6' }, { modification_status: 6 }],
  [
    'assignments as they are',
    { type: 'ship_assignment', status: '0', usertype: 'expert' },
    { status: '0', usertype: 'expert' },
  ],
  ['a location that is done', { type: 'location', status: true }, { status: 1 }],
  ['the parts of a location', { type: 'location', tag: 'x' }, { tag: { image_id: '' }, general_details: { deck: '' } }],
  ['no part that says something', { type: 'location', ihm_inventory: 'x' }, { ihm_inventory: undefined }],
  [
    'nothing where that says something',
    { type: 'visual_check', is_from_modified: null, remark_notcontained: null, contained_pchm: 'x' },
    { is_from_modified: undefined, remark_notcontained: undefined, contained_pchm: undefined },
  ],
  [
    'no port of survey where nobody was asked for one',
    { type: 'email_to_manager', portOfSurvey: null },
    { portOfSurvey: undefined },
  ],
  ['else a text there, too', { type: 'lab_result', remark_notcontained: 7 }, { remark_notcontained: '7' }],
  ['what nobody knows', { type: 'constructor', name: null }, { name: null }],
])('Readers get %s', (_what, document, expected) => {
  const record = readable(document as StoreDocument);
  expect(record).toMatchObject(expected);
  expect(readable(record)).toBe(record);
});

it.each<[string, object, object, object]>([
  ['ship', { inspections: null, client: 7 }, { inspections: ['i'], client: '7' }, { inspections: ['i'], client: 7 }],
  [
    'location',
    { expected_hazard_materials: '1, 2', general_details: 'Forepeak' },
    { expected_hazard_materials: ['1', '2'], inspections: ['i'] },
    { expected_hazard_materials: '1, 2', general_details: 'Forepeak' },
  ],
])(
  'A %s of another version can be changed; what nobody has touched stays stored',
  async (type, fields, read, stored) => {
    const { database } = await storeInspection([{ _id: 'a', type, ...fields }]);
    const addInspection = ({ inspections = [] }: Partial<ShipCreationModel>) => ({
      inspections: [...inspections, 'i'],
    });
    await database.changeDocument<ShipCreationModel>('a', addInspection);
    expect(await database.getRecordById('a')).toMatchObject(read);
    expect(database.documents.get('a')).toMatchObject(read);
    expect(await database.ask((store) => store.get('a'), 'fail')).toMatchObject(stored);
  },
);

it('Of a part that is changed, what nobody has touched stays stored: it would be merged as a change', async () => {
  const responsible_person = { full_name: 'Olof', position: null, phone_number: 46 };
  const { database } = await storeInspection([{ _id: 'a', type: 'i_client', ...{ responsible_person } }]);
  await database.changeDocument<ShipClientModel>('a', ({ responsible_person }) => ({
    responsible_person: { ...responsible_person, email: 'olof@norrland.example' } as ResponsiblePerson,
  }));
  const stored = await database.ask((store) => store.get('a'), 'fail');
  expect(stored).toMatchObject({ responsible_person: { ...responsible_person, email: 'olof@norrland.example' } });
});

it('What a user has changed in a record of another version is merged with what was stored', async () => {
  const { database } = await storeInspection([
    { _id: 'a', type: 'ship', ...{ inspections: 'i, ii', client: 7, last_sync: null } },
  ]);
  const opened = (await database.getRecordById('a', 'ship')) as Stored<ShipCreationModel>;
  const edited = { ...opened, inspections: [...opened.inspections, 'iii'] };
  await database.writeTogether([{ opened, edited }]);
  const stored = { inspections: ['i', 'ii', 'iii'], client: 7, last_sync: null };
  expect(await database.ask((store) => store.get('a'), 'fail')).toMatchObject(stored);
});
