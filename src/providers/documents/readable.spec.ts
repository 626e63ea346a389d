import { TestBed } from '@angular/core/testing';
import { report_case } from '../../models/app-constants/reports';
import { UserRole } from '../../models/app-constants/users';
import { InspectionCardsProvider } from '../inspections/inspection-cards';
import { InspectionLocationsProvider } from '../inspections/inspection-locations';
import { storeInspection } from '../inspections/test-inspection';
import { reportParams, reportSource } from '../reports/report-sources';
import { generateReportObject } from '../reports/request/report-request';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import type { DbHelperProvider } from './db-helper';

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

it('A record of another version can be changed, and what nobody has touched stays stored as it was', async () => {
  const { database } = await storeInspection([{ _id: 'ship', type: 'ship', ...{ inspections: null, client: 7 } }]);
  const addInspection = ({ inspections }: ShipCreationModel) => ({ inspections: [...inspections, 'i'] });
  await database.changeDocument<ShipCreationModel>('ship', addInspection);
  expect(await database.getRecordById('ship')).toMatchObject({ inspections: ['i'], client: '7' });
  expect(await database.ask((store) => store.get('ship'), 'fail')).toMatchObject({ inspections: ['i'], client: 7 });
});
