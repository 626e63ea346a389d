import { TestBed } from '@angular/core/testing';
import { Status } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import type { VscpTemplateRow } from '../../models/locations/vscp-template-row';
import { storeInspection } from '../inspections/test-inspection';
import { PlanReplacementProvider } from './plan-replacement';
import { planOfTemplate } from './template-plan';

const row = (Location_Zone: string, Components = '', Expected_Hazardous_Materials = ''): VscpTemplateRow => ({
  Location_Zone,
  Compartment_or_Equipment: '\u00a0',
  Additional_Details: '',
  Components,
  Expected_Hazardous_Materials,
  Document_Analysis_Result: 'Unknown',
  Check_Procedure: 'Visual',
});

describe('A template', () => {
  it('has a location for each place of a sub-section, whatever stands between its materials', () => {
    const plan = planOfTemplate([
      row('Paints and Coating systems'),
      row('Deck coatings'),
      row('Main Deck', 'Paint', 'Lead'),
      row('Main Deck', 'Sealing', 'PCB'),
      row('Main Deck', 'Paint', 'TBT'),
      row('Equipment and Machinery'),
      row('Valve'),
      row('Main Deck', 'Paint', 'Asbestos'),
    ]);
    const shown = plan.map(({ ihm_inventory, general_details, materials }) => [
      ihm_inventory.main_section,
      ihm_inventory.sub_section,
      general_details.components,
      ...materials.map(({ material_name, serial_no }) => `${serial_no} ${material_name}`),
    ]);
    expect(shown).toEqual([
      ['Paints and Coating systems', 'Deck coatings', 'Paint', '1 Lead', '2 TBT'],
      ['Paints and Coating systems', 'Deck coatings', 'Sealing', '1 PCB'],
      ['Equipment and Machinery', 'Valve', 'Paint', '1 Asbestos'],
    ]);
  });
});

const inspection = (_id: string, ship_id: string, status: number, cdt: string) => ({
  _id,
  type: 'inspection',
  ship_id,
  status,
  cdt,
  general_details: `${ship_id}-details`,
});
const details = (ship: string, ...deck_array: string[]) => [
  { _id: `${ship}-details`, type: 'i_general_details', ship_id: ship, deck_array },
  { _id: ship, type: 'ship', general_details: `${ship}-details` },
];
const location = (_id: string, inspection_id: string, deck: string, ...expected_hazard_materials: string[]) => ({
  _id,
  type: 'location',
  inspection_id,
  status: 1,
  ihm_inventory: { main_section: 'Structure and Hull', sub_section: 'Door and window' },
  general_details: { deck, location_zone: _id, compartment_equipment_details: 'Frame 7' },
  tag: { image_id: 'picture', tag_type: 'circle' },
  expected_hazard_materials,
});
const material = (_id: string, location_id: string, inspection_id: string, created_by_client = false) => ({
  _id,
  type: 'expected_hazard',
  location_id,
  inspection_id,
  created_by_client,
  material_name: _id,
  doc_ref: 'Plan',
  serial_no: '4',
  status: 1,
});

const DOCUMENTS = [
  ...details('own', 'Main Deck'),
  ...details('other', 'Main Deck', 'Hatch Deck', 'Poop Deck'),
  inspection('target', 'own', 0, '2027-01-01 10:00:00'),
  inspection('older', 'other', 1, '2025-01-01 10:00:00'),
  inspection('ongoing', 'other', 0, '2026-01-01 10:00:00'),
  inspection('closed', 'other', 1, '2026-06-01 10:00:00'),
  { _id: 'picture', type: 'image', parent_doc_id: 'ongoing', filename: 'a.jpg', remote_url: 'there' },
  location('former', 'target', 'Main Deck', 'former material'),
  material('former material', 'former', 'target'),
  location('Bridge', 'ongoing', 'Hatch Deck', 'Lead'),
  material('Lead', 'Bridge', 'ongoing'),
  material('Client PCB', 'Bridge', 'ongoing', true),
  location('Funnel', 'ongoing', 'Poop Deck', 'TBT'),
  material('TBT', 'Funnel', 'ongoing'),
  location('Client Funnel', 'ongoing', 'Main Deck', 'Client TBT'),
  material('Client TBT', 'Client Funnel', 'ongoing', true),
];

describe('The plan of another ship', () => {
  it.each([
    [
      'similar',
      false,
      [],
      [
        ['', ''],
        ['', ''],
      ],
    ],
    [
      'sister',
      true,
      ['Hatch Deck'],
      [
        ['Hatch Deck', 'Frame 7'],
        ['', 'Frame 7'],
      ],
    ],
  ])('takes the place of the one that a %s ship had', async (_, isSister, addedDecks, places) => {
    const { database, read } = await storeInspection(DOCUMENTS, UserRole.EXPERT);
    const plans = TestBed.inject(PlanReplacementProvider);
    const source = plans.sourceOn('other');
    if (!source) throw new Error('There is nothing to copy.');
    expect(plans.missingDecks('other', 'target')).toEqual(['Hatch Deck', 'Poop Deck']);
    const plan = plans.readPlan(source, 'target', isSister, addedDecks);
    await plans.replacePlan('target', plan, addedDecks);

    const copies = database.documents.find({ type: 'location', inspection_id: 'target' });
    expect(copies.map(({ general_details }) => general_details.location_zone)).toEqual(['Bridge', 'Funnel']);
    expect(
      copies.map(({ general_details: { deck, compartment_equipment_details } }) => [
        deck,
        compartment_equipment_details,
      ]),
    ).toEqual(places);
    expect(copies.map(({ status }) => status)).toEqual([Status.PENDING, Status.PENDING]);
    const [bridge] = copies;
    const copied = database.documents.read(bridge?.expected_hazard_materials ?? []);
    expect(copied).toMatchObject([
      {
        material_name: 'Lead',
        serial_no: '4',
        status: 0,
        doc_ref: '',
        location_id: bridge?._id,
        inspection_id: 'target',
      },
      { material_name: 'Client PCB', created_by_client: false },
    ]);
    expect(await read('former material')).toBe('fail');
    expect(await read('own-details', 'deck_array')).toEqual([['Main Deck', ...addedDecks]]);

    const image = ['parent_doc_id', 'filename', 'remote_url', 'channels'];
    const picture = await read(bridge?.tag.image_id ?? '', ...image);
    expect(picture).toEqual(isSister ? ['target', 'a.jpg', 'there', 'INSPECTION_target'] : 'fail');
    expect(bridge?.tag.tag_type).toBe(isSister ? 'circle' : '');
  });
});
