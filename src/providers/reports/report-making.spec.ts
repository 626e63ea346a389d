import { TestBed } from '@angular/core/testing';
import { Reports, report_case } from '../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import type { NewDocument } from '../../models/document';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { StorageProvider } from '../device/storage';
import { UnsentWork } from '../documents/unsent-work';
import { storeInspection } from '../inspections/test-inspection';
import { Refusal } from '../server/refusal';
import type { Envelope, Reply } from '../server/reply';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { withOneMore } from './recorded-report';
import type { ReportParams, ReportRequest } from './report-data';
import { ReportDataProvider } from './report-making';
import { ReportServiceProvider } from './report-service';

const { additional_sample_list, inventory, manual, report_additional_sample, vscp } = report_case;
const { DRAFT, VALIDATED } = MODIFICATION_HISTORY;

const PICTURE = {
  remote_url: 'on/server',
  thumb_remote_url: 'on/server',
  remote_file_key: 'k',
  thumb_remote_file_key: 't',
};
const SHIP = [
  {
    _id: 'd',
    type: 'i_general_details',
    ship_name: 'Calder Opal',
    ship_photo: 'photo',
    ship_general_arrangement_pdf: 'pdf',
  },
  { _id: 'photo', type: 'image', ...PICTURE },
  { _id: 'pdf', type: 'pdf', ...PICTURE },
  { _id: 'l', type: 'location', inspection_id: 'i', ihm_inventory: {}, expected_hazard_materials: ['m'] },
  { _id: 'm', type: 'expected_hazard', material_name: 'Asbestos' },
];
const inspection = (fields: object = {}) => ({
  _id: 'i',
  type: 'inspection',
  general_details: 'd',
  status: 0,
  ...fields,
});

const answer = (data: unknown): Reply<Envelope> => ({ ok: true, body: { response: { data } } });
const refusal = (message: string): Reply<Envelope> => ({
  ok: false,
  timedOut: false,
  status: 500,
  body: { response: { message } },
});

/** A device that holds the documents, and a server that gives these answers one after the other. */
async function start(documents: readonly NewDocument[], ...answers: Reply<Envelope>[]) {
  const requests: ReportRequest[] = [];
  const server = {
    CallRestWebService: async (_path: string, request: ReportRequest) => {
      requests.push(request);
      return answers[requests.length - 1] ?? answer('bucket/reports/some.pdf?signature');
    },
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: WebServiceHelperProvider, useValue: server },
      { provide: StorageProvider, useValue: { get: async () => 'token' } },
      { provide: UnsentWork, useValue: { add: () => undefined } },
    ],
  });
  const device = await storeInspection(documents, UserRole.EXPERT);
  const size = device.database.documents.size;
  return {
    ...device,
    requests,
    making: TestBed.inject(ReportDataProvider),
    reports: TestBed.inject(ReportServiceProvider),
    recorded: () => device.database.allDbRecord.slice(size),
  };
}

describe('A report', () => {
  it('is in the list once the server has made it', async () => {
    const { making, reports, requests } = await start([inspection(), ...SHIP]);
    expect(await making.createReportByType({ inspectionId: 'i', kind: inventory })).toBe('success');
    expect(reports.getReportByType(Reports.REPORT_INVENTORY_TYPE, 'i')).toMatchObject([
      {
        docData: { inspection_id: 'i', userId: 'user_1', channels: 'INSPECTION_i' },
        record: { display_name: requests[0]?.filename, remote_url: 'bucket/reports/some.pdf?signature' },
      },
    ]);
  });

  it('leaves nothing behind as a preview', async () => {
    const { making, recorded } = await start([inspection(), ...SHIP]);
    const outcome = await making.createReportByType({ inspectionId: 'i', kind: vscp, preview: true });
    expect(outcome).toEqual({ preview: expect.stringMatching(/filekey=reports\/some\.pdf$/) });
    expect(recorded()).toEqual([]);
  });

  it.each([
    ['a refusal', refusal('Too <many> photos#@#at line 7'), 'Too &lt;many> photos'],
    ['a refusal without a reason', refusal('#@#at line 7'), 'Something went wrong'],
    ['a plan that is too large', refusal('Java heap space'), /reducing its size/],
    ['an empty error', { ok: false, timedOut: false, status: 502 } as const, 'Something went wrong'],
    ['a time-out', { ok: false, timedOut: true } as const, /slow or unavailable/],
    ['no address', answer(undefined), 'Something went wrong'],
    ['"null" for an address', answer('null'), 'error :null'],
    ['a blank address', answer(' '), 'Something went wrong'],
  ])('ends with a message at %s, and nothing is recorded', async (_what, reply, message) => {
    const { making, recorded } = await start([inspection(), ...SHIP], reply);
    const outcome = await making.createReportByType({ inspectionId: 'i', kind: inventory });
    expect(outcome).toEqual(
      new Refusal(typeof message === 'string' ? message : expect.stringMatching(message), 'Oops!'),
    );
    expect(recorded()).toEqual([]);
  });

  it.each([
    ['the ship’s photo', 'photo', inventory, 'Ship image is missing!'],
    ['the plan’s PDF', 'pdf', manual, 'Ship general arrangement pdf is missing!'],
    ['any location', 'l', vscp, undefined],
  ])('isn’t asked for without %s', async (_what, missing, kind, title) => {
    const documents = SHIP.filter(({ _id }) => _id !== missing);
    const { making, requests } = await start([inspection(), ...documents]);
    expect(await making.createReportByType({ inspectionId: 'i', kind })).toMatchObject({ title });
    expect(requests).toEqual([]);
  });

  it('that somebody else has made is the latest once it is uploaded, whatever the time where the last one was', async () => {
    const type = Reports.DTA_REPORT_TYPE;
    const last = { _id: 'last', type: 'pdf', remote_url: 'on/server', cdt: '2999-01-01 10:00:00' };
    const entry = { _id: 'entry', type, inspection_id: 'i', attachment_id: 'last', cdt: last.cdt };
    const { reports } = await start([inspection(), last, entry]);
    await reports.uploadPdfDoc(new ChosenFile('corrected.pdf'), 'i');
    expect(reports.getReportByType(type, 'i').map(({ record }) => record.cdt)).toEqual([
      '2999-01-01 10:00:01',
      last.cdt,
    ]);
  });

  it('isn’t asked for when the store can’t be read', async () => {
    const { making, database, requests } = await start([inspection(), ...SHIP]);
    vi.spyOn(database, 'bringCopyUpToDate').mockResolvedValue(false);
    expect(await making.createReportByType({ inspectionId: 'i', kind: vscp })).toBeInstanceOf(Refusal);
    expect(requests).toEqual([]);
  });

  it('isn’t taken for made when the device has no room for its records', async () => {
    const { making, database } = await start([inspection(), ...SHIP]);
    vi.spyOn(database, 'writeTogether').mockResolvedValue('full');
    expect(await making.createReportByType({ inspectionId: 'i', kind: vscp })).toBeInstanceOf(Refusal);
  });
});

it('finds the file that an older version has uploaded apart from its entry in the list', async () => {
  const documents = [
    { _id: 'e', type: Reports.DTA_REPORT_TYPE, inspection_id: 'i', attachment_id: 'listed' },
    { _id: 'listed', type: 'pdf', display_name: 'b7Xk2p_a1B2c3_Dock', filename: 'b7Xk2p_a1B2c3_Dock', remote_url: '' },
    { _id: 'uploaded', type: 'pdf', parent_doc_id: 'i', filename: 'a1B2c3_Dock.pdf', remote_url: 'on/server' },
  ];
  const { reports } = await start(documents);
  const [report] = reports.getReportByType(Reports.DTA_REPORT_TYPE, 'i');
  expect(report?.record).toMatchObject({ remote_url: 'on/server', filename: 'a1B2c3_Dock.pdf' });
});

describe('The reports of additional sampling', () => {
  it('note on the inspection how far the client’s request has come', async () => {
    const { making, read, recorded } = await start([inspection({ status: 1, request_count: '2#0' }), ...SHIP]);
    await making.createReportByType({ inspectionId: 'i', kind: additional_sample_list });
    await making.createReportByType({ inspectionId: 'i', kind: report_additional_sample, itemCount: 0 });
    expect(await read('i', 'request_report_generated', 'request_count')).toEqual([true, '2#1']);
    expect(recorded().filter(({ type }) => type.startsWith('version_'))).toMatchObject([
      { type: 'version_report_additional_sample_report', last_revision_Number: 2, last_validated_items: 0 },
    ]);
  });

  it('go on from the last number, though that comes from a device whose clock was wrong', async () => {
    const type = 'version_report_additional_sample_report';
    const last = { _id: 'last', type, inspection_id: 'i', cdt: '2999-01-01 10:00:00', last_revision_Number: 1 };
    const { making, reports } = await start([inspection({ status: 1, request_count: '2#0' }), last, ...SHIP]);
    const kind = report_additional_sample;
    expect(await making.createReportByType({ inspectionId: 'i', kind })).toBe('success');
    const params = reports.getReportDetailsdByID('i') as ReportParams;
    expect(reports.getLastRevisionNumber(kind, params).last).toBe(2);
  });

  it.each([
    [undefined, '1#1'],
    ['0#0', '1#1'],
    ['2#3', '2#4'],
    ['3', '3#1'],
  ])('count from %s to %s', (before, after) => {
    expect(withOneMore(before)).toBe(after);
  });
});

describe('The three reports of a maintenance', () => {
  const version = (_id: string, hazard_id: string, cdt: string, modification_status = VALIDATED) => ({
    _id,
    type: 'history',
    inspection_id: 'i',
    hazard_id,
    cdt,
    modification_status,
  });
  const documents = [
    inspection({ status: 2, last_modification_priority: 1, inspection_number: 'N', last_inspection_Number_version: 3 }),
    ...SHIP,
    { _id: 'changed-again', type: 'expected_hazard' },
    version('h1', 'm', '1'),
    version('h2', 'changed-again', '1'),
    version('h3', 'changed-again', '2', DRAFT),
    version('h4', 'deleted', '1'),
  ];
  const MARKED = ['h1', 'h2', 'h3', 'h4', 'm', 'changed-again'];

  it('are recorded one after the other, and then the changes count as reported', async () => {
    const { making, read, recorded, requests } = await start(documents);
    expect(await making.createInventoryAndManual('i', 4)).toBe('success');
    expect(requests.map(({ reporttype }) => reporttype)).toEqual(['manual_v4', 'vscp', 'inventory_v4']);
    expect(recorded().filter(({ type }) => type.startsWith('version_'))).toMatchObject([
      { type: 'version_report_ihm_maintenance_manual_part_1', last_inspection_number: 3, last_validated_items: 4 },
      { type: 'version_report_ihm_maintenance_ihm_inventory', last_inspection_number: 3, last_validated_items: 4 },
    ]);
    const marks = await Promise.all(MARKED.map((id) => read(id, 'report_generated')));
    expect(marks.flat()).toEqual([true, true, undefined, true, true, undefined]);
  });

  it('can all be made again when the second one fails', async () => {
    const { making, read, reports } = await start(documents, answer('a/b.pdf'), refusal('No memory'));
    expect(await making.createInventoryAndManual('i')).toMatchObject({ message: expect.stringMatching(/^No memory/) });
    const types = [Reports.REPORT_MAINTENANCE_VSCP, Reports.REPORT_MAINTENANCE_INVENTROY_TYPE];
    expect(types.map((type) => reports.getReportByType(type, 'i').length)).toEqual([0, 1]);
    const marks = await Promise.all(MARKED.map((id) => read(id, 'report_generated')));
    expect(marks.flat().some(Boolean)).toBe(false);
  });
});
