import { TestBed } from '@angular/core/testing';
import { UserRole } from '../../models/app-constants/users';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { InspectionCreationService } from './inspection-creation';
import { storeInspection } from './test-inspection';

const SHIP = { _id: 's', type: 'ship', general_details: 'd', client: 'c', inspections: ['before'] };
const DETAILS = { _id: 'd', type: 'i_general_details', ship_imo_no: '9412840' };
const INSPECTION = { _id: 'i', type: 'inspection', ship_id: 's', general_details: 'd', report_prepared_by: 'r' };
const REPORT = { _id: 'r', type: 'i_report_by', connecting_dist: 'goth', full_name: 'Emil Berg' };

async function start(documents: { _id: string; type: string }[]) {
  const { database, read } = await storeInspection(documents, UserRole.EXPERT);
  const creation = TestBed.runInInjectionContext(() => new InspectionCreationService());
  return { creation, database, read };
}

describe('InspectionCreationService', () => {
  it('adds a new inspection to the ship as it is by then, once', async () => {
    const { creation, database, read } = await start([SHIP, DETAILS]);
    creation.setShipModelData('s');
    await database.changeDocument<ShipCreationModel>('s', { client: 'c2', inspections: ['before', 'meanwhile'] });
    const report = { connecting_dist: 'goth', full_name: 'Emil Berg', old_inspection: true };
    await Promise.all([creation.setReportPreparedByDetails(report), creation.setReportPreparedByDetails({})]);

    const inspection = creation.inspectnModel;
    const id = inspection?._id ?? '';
    expect(await read('s', 'inspections')).toEqual([['before', 'meanwhile', id]]);
    expect(await read('d', 'old_inspection')).toEqual([true]);
    expect(inspection).toMatchObject({
      ship_id: 's',
      general_details: 'd',
      client: 'c2',
      channels: `INSPECTION_${id}`,
      is_completed: false,
      inspection_number: expect.stringMatching(/^GOTH\/\d{4}\/9412840\/\w{3}$/),
      docs_ref: { org_docs_ref: [], other_docs_ref: [] },
    });
    expect(database.documents.find({ type: 'i_report_by' })).toMatchObject([
      { _id: inspection?.report_prepared_by, inspection_id: id, channels: `INSPECTION_${id}`, full_name: 'Emil Berg' },
    ]);
  });

  it('gives a draft its number with the second save, not with the first', async () => {
    const { creation } = await start([SHIP, DETAILS]);
    creation.setShipModelData('s');
    await creation.setReportPreparedByDetails({ connecting_dist: 'goth' });
    expect(creation.inspectnModel?.inspection_number).toBe('');
    await creation.setReportPreparedByDetails({});
    expect(creation.inspectnModel?.inspection_number).toMatch(/^GOTH/);
  });

  it('stores nothing without its ship or its inspection', async () => {
    const { creation, database } = await start([DETAILS]);
    creation.setShipModelData('s');
    expect(await creation.setReportPreparedByDetails({ full_name: 'Emil Berg' })).toBe('fail');
    creation.setInspectionModelData('i');
    expect(await creation.setReportPreparedByDetails({ full_name: 'Emil Berg' })).toBe('fail');
    expect(await creation.setHazmatExpertDetails({ name: 'CTI' })).toBe('fail');
    expect(database.documents.size).toBe(1);
  });

  it('changes lists by what the user did, and keeps what is not on this device', async () => {
    const laboratory = (_id: string) => ({ _id, type: 'i_laboratory', laboratory: `Laboratory ${_id}` });
    const { creation, read } = await start([
      { ...INSPECTION, laboratories: ['a', 'elsewhere', 'b'], docs_ref: { other_docs_ref: ['o', 'elsewhere'] } },
      ...['a', 'b'].map(laboratory),
    ] as { _id: string; type: string }[]);
    creation.setInspectionModelData('i');
    await creation.setLaboratoriesDetails([{ _id: 'new', laboratory: 'PiCA' }], ['b']);
    expect(creation.inspectnModel?.laboratories).toEqual(['a', 'elsewhere', 'new']);
    expect(await read('new', 'laboratory', 'inspection_id', 'channels')).toEqual(['PiCA', 'i', 'INSPECTION_i']);
    expect(await read('b')).toBe('fail');

    const plan = { _id: 'plan', name: 'General arrangement', details_array: ['GA 1'] };
    await creation.setRefDocDetails({ org: [plan], other: [], removed: ['o'] });
    expect(creation.inspectnModel?.docs_ref).toEqual({ org_docs_ref: ['plan'], other_docs_ref: ['elsewhere'] });
  });

  it('completes the inspection with its supporting documents, unless they alone were to change', async () => {
    const certificate = { _id: 'p', type: 'pdf', display_name: 'Certificate' };
    const { creation, read } = await start([SHIP, DETAILS, INSPECTION, REPORT, certificate]);
    creation.setInspectionModelData('i');
    const names = new Map([['p', 'Certificate 2024']]);
    await creation.updateInspectionModel({ received: [], edited: ['', 'p'], names });
    expect(await read('p', 'display_name')).toEqual(['Certificate 2024']);
    expect(await read('i', 'supporting_documents', 'is_completed')).toEqual([['', 'p'], undefined]);
    await creation.setSupportDocDetails({ received: ['', 'p'], edited: ['', 'p', 'q'], names: new Map() });
    expect(creation.inspectnModel).toMatchObject({
      supporting_documents: ['', 'p', 'q'],
      is_completed: true,
      inspection_number: expect.stringMatching(/^GOTH/),
    });
  });
});
