import { TestBed } from '@angular/core/testing';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import { VALIDATED_MEANWHILE } from '../inspections/location-deletion';
import { storeInspection } from '../inspections/test-inspection';
import { LocationCreationProvider, type MaterialEntry } from './location-creation';
import { newLocation } from './new-location';

const inspection = (status: number) => ({ _id: 'i', type: 'inspection', status });
const material = (_id: string, status: number) => ({
  _id,
  type: 'expected_hazard',
  inspection_id: 'i',
  location_id: 'l',
  material_name: 'Lead',
  doc_analysis_result: 'Unknown',
  check_procedures: 'Visual',
  doc_ref: '',
  serial_no: '1',
  status,
});
const location = {
  _id: 'l',
  type: 'location',
  inspection_id: 'i',
  status: 0,
  ihm_inventory: { main_section: 'Structure and Hull', sub_section: 'Door and window' },
  general_details: { deck: 'Main Deck', location_zone: 'Bridge' },
  tag: { image_id: '' },
  expected_hazard_materials: ['checked', 'unchecked', 'on its way'],
};

const entry = (material_name: string): MaterialEntry => ({
  material_name,
  doc_analysis_result: 'Unknown',
  check_procedures: 'Visual',
  doc_ref: '',
});

async function setUp(status: number) {
  const documents = [inspection(status), location, material('checked', 1), material('unchecked', 0)];
  const { database, read } = await storeInspection(documents, UserRole.EXPERT);
  const locations = TestBed.inject(LocationCreationProvider);
  const opened = locations.open('l');
  if (!opened) throw new Error('The location is missing.');
  const [checked, unchecked] = opened.materials;
  return { database, read, locations, opened: opened.location, checked, unchecked };
}

describe('A new location', () => {
  it.each([
    ['ongoing', 0, [false, false, 0]],
    ['closed', 1, [true, true, 1]],
    ['maintained', 2, [true, true, 1]],
  ])('of an inspection that is %s gets its materials along', async (_, status, modification) => {
    const { locations, read } = await setUp(status);
    const created = newLocation('i', { ihm_inventory: { main_section: 'Structure and Hull', sub_section: 'Valve' } });
    const listed = [{ entry: entry('Lead') }, { entry: entry('Asbestos') }];
    await locations.createLocation(created, { listed, removed: [] });

    const [status0, ids] = (await read(created._id, 'status', 'expected_hazard_materials')) as [number, string[]];
    expect(status0).toBe(0);
    const names = ['material_name', 'serial_no', 'location_id', 'channels'];
    const marks = ['created_by_client', 'is_modification', 'last_modification_status'];
    expect(await Promise.all(ids.map((id) => read(id, ...names, ...marks)))).toEqual([
      ['Lead', '1', created._id, 'INSPECTION_i', ...modification],
      ['Asbestos', '2', created._id, 'INSPECTION_i', ...modification],
    ]);
  });
});

describe('A stored location', () => {
  it('takes over what the user has changed, and keeps what others have changed meanwhile', async () => {
    const { database, read, locations, opened, checked, unchecked } = await setUp(1);
    await database.changeDocument<LocationCreateModel>('l', ({ general_details, expected_hazard_materials }) => ({
      general_details: { ...general_details, location_zone: 'Engine Room' },
      expected_hazard_materials: [...expected_hazard_materials, 'added elsewhere'],
    }));
    const edited = { ...opened, general_details: { ...opened.general_details, deck: 'Boat Deck' } };
    const listed = [{ opened: checked, entry: entry('PCB') }, { entry: entry('ODS') }];
    await locations.changeLocation(opened, edited, { listed, removed: [unchecked?._id ?? ''] });

    const [details, status, ids] = (await read('l', 'general_details', 'status', 'expected_hazard_materials')) as [
      object,
      number,
      string[],
    ];
    expect(details).toMatchObject({ deck: 'Boat Deck', location_zone: 'Engine Room' });
    expect(status).toBe(0);
    expect(ids).toEqual(['checked', 'on its way', expect.any(String), 'added elsewhere']);
    expect(await read('checked', 'material_name', 'status', 'serial_no')).toEqual(['PCB', 1, '1']);
    expect(await read('unchecked')).toBe('fail');
    expect(await read(ids[2] ?? '', 'material_name', 'serial_no', 'created_by_client', 'is_modification')).toEqual([
      'ODS',
      '2',
      true,
      false,
    ]);
  });

  it('is complete once each of its materials has been checked, and leaves unchanged ones alone', async () => {
    const { read, locations, opened, checked, unchecked } = await setUp(0);
    const former = await read('checked', '_rev');
    const listed = [{ opened: checked, entry: entry('Lead') }];
    await locations.changeLocation(opened, opened, { listed, removed: [unchecked?._id ?? ''] });
    expect(await read('l', 'status')).toEqual([1]);
    expect(await read('checked', '_rev')).toEqual(former);
  });

  it('is to be checked again when its inventory gets another material', async () => {
    const { database, read, locations } = await setUp(2);
    await database.changeDocument<LocationCreateModel>('l', { status: 1 });
    await locations.addMaterials({ _id: 'l', inspection_id: 'i' }, { listed: [{ entry: entry('TBT') }], removed: [] });
    const { location, hazardID } = locations.toInspect('l') ?? {};
    expect(location).toMatchObject({ locid: 'l', locStatus: 0 });
    const marks = ['serial_no', 'location_id', 'is_modification', 'last_modification_status', 'created_by_client'];
    expect(await read(hazardID ?? '', 'material_name', ...marks)).toEqual(['TBT', '1', 'l', true, 1, true]);
  });

  it('keeps a material that a surveyor has validated while it was open', async () => {
    const { database, read, locations, opened } = await setUp(2);
    await database.changeDocument('unchecked', { last_modification_status: MODIFICATION_HISTORY.VALIDATED });
    const materials = { listed: [], removed: ['unchecked'] };
    expect(await locations.changeLocation(opened, opened, materials)).toBe(VALIDATED_MEANWHILE);
    expect(await read('l', 'expected_hazard_materials')).toEqual([opened.expected_hazard_materials]);
  });

  it('that somebody has deleted meanwhile stores nothing', async () => {
    const { database, locations, opened } = await setUp(0);
    await database.writeTogether([{ remove: opened._id }]);
    const materials = { listed: [{ entry: entry('TBT') }], removed: [] };
    expect(await locations.changeLocation(opened, opened, materials)).toBe('deleted');
    expect(await locations.addMaterials(opened, materials)).toBe('deleted');
    expect(database.documents.find({ type: 'expected_hazard', material_name: 'TBT' })).toEqual([]);
  });
});
