import { TestBed } from '@angular/core/testing';
import { UserRole } from '../../models/app-constants/users';
import type { NewDocument } from '../../models/document';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { ChosenFiles } from '../pictures/chosen-files';
import { Refusal } from '../server/refusal';
import { InspectionCreationService } from './inspection-creation';
import { storeInspection } from './test-inspection';

const SHIP = { _id: 's', type: 'ship', general_details: 'd', client: 'c', inspections: ['before'] };
const DETAILS = { _id: 'd', type: 'i_general_details', ship_imo_no: '9412840' };
const INSPECTION = { _id: 'i', type: 'inspection', ship_id: 's', general_details: 'd', report_prepared_by: 'r' };
const REPORT = { _id: 'r', type: 'i_report_by', connecting_dist: 'goth', full_name: 'Emil Berg' };

interface Fixture {
  readonly type: string;
  readonly [field: string]: unknown;
}

async function start(documents: readonly Fixture[]) {
  const { database, read } = await storeInspection(documents as readonly NewDocument[], UserRole.EXPERT);
  const creation = TestBed.runInInjectionContext(() => new InspectionCreationService());
  return { creation, database, read };
}

describe('InspectionCreationService', () => {
  it('adds a new inspection to the ship as it is by then, once', async () => {
    const { creation, database, read } = await start([SHIP, DETAILS]);
    creation.setShipModelData('s', 'INSPECTION_DASHBOARD');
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

  it('gives the digital office the ship that it has found for a first inspection', async () => {
    const profile = { _id: 'u', type: 'user_profile', username: 'emil', user_channels: 'SHIP_7' };
    const { creation, database, read } = await start([{ ...SHIP, ship_reg_no: 'ZL8' }, DETAILS, profile]);
    creation.setShipModelData('s', 'SEARCH');
    await creation.setReportPreparedByDetails({ connecting_dist: 'goth' });
    expect(creation.inspectnModel?.inspection_number).toBe('');
    await creation.setReportPreparedByDetails({});
    expect(creation.inspectnModel?.inspection_number).toMatch(/^GOTH/);
    expect(await read('u', 'user_channels')).toEqual([['SHIP_7', 'SHIP_ZL8']]);
    expect(database.documents.find({ type: 'ship_assignment' })).toMatchObject([{ shipid: 's', channels: 'SHIP_ZL8' }]);
  });

  it('stores nothing without its ship or its inspection', async () => {
    const { creation, database } = await start([DETAILS]);
    creation.setShipModelData('s', 'INSPECTION_DASHBOARD');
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
    ]);
    creation.setInspectionModelData('i');
    await creation.setLaboratoriesDetails([{ _id: 'new', laboratory: 'PiCA' }], ['b']);
    expect(creation.inspectnModel?.laboratories).toEqual(['a', 'elsewhere', 'new']);
    expect(await read('new', 'laboratory', 'inspection_id', 'channels')).toEqual(['PiCA', 'i', 'INSPECTION_i']);
    expect(await read('b')).toBe('fail');

    const plan = { _id: 'plan', name: 'General arrangement', details_array: ['GA 1'] };
    await creation.setRefDocDetails({ org: [plan], other: [], removed: ['o'] });
    expect(creation.inspectnModel?.docs_ref).toEqual({ org_docs_ref: ['plan'], other_docs_ref: ['elsewhere'] });
  });

  it('keeps the supporting documents as they are until all new files are there, and completes the inspection', async () => {
    const certificate = { _id: 'p', type: 'pdf', display_name: 'Certificate' };
    const listed = { ...INSPECTION, supporting_documents: ['', 'p', 'elsewhere'] };
    const { creation, read } = await start([SHIP, DETAILS, listed, REPORT, certificate]);
    creation.setInspectionModelData('i');
    const kept = { name: 'Certificate 2024', file: 'p', isRenamed: true, isInitial: true };
    const elsewhere = { name: '', file: 'elsewhere', isRenamed: false, isInitial: true };
    const analysis = { name: 'Analysis', file: new ChosenFile('analysis.pdf'), isRenamed: false, isInitial: true };
    const upload = vi.spyOn(TestBed.inject(ChosenFiles), 'upload').mockResolvedValueOnce(new Refusal(''));
    const documents = [analysis, kept, elsewhere];
    const result = await creation.setSupportDocDetails(documents, listed.supporting_documents);
    expect(result).toEqual(new Refusal('Error while uploading pdf!'));
    expect(await read('p', 'display_name')).toEqual(['Certificate']);
    expect(creation.inspectnModel).toMatchObject(listed);

    await creation.updateInspectionModel([kept, kept], listed.supporting_documents.slice(0, 2));
    expect(await read('i', 'supporting_documents', 'is_completed')).toEqual([['p', 'p', 'elsewhere'], undefined]);

    await creation.setSupportDocDetails(documents, ['p', 'p', 'elsewhere']);
    const [id = '', ...others] = creation.inspectnModel?.supporting_documents ?? [];
    expect(others).toEqual(['p', 'elsewhere']);
    expect(await read(id, 'display_name', 'channels')).toEqual(['Analysis', 'INSPECTION_i']);
    expect(await read('p', 'display_name')).toEqual(['Certificate 2024']);
    expect(creation.inspectnModel).toMatchObject({
      is_completed: true,
      inspection_number: expect.stringMatching(/^GOTH/),
    });
    expect(upload).toHaveBeenCalledTimes(2);
  });
});
