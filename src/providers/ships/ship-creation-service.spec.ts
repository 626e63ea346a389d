import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { UserRole } from '../../models/app-constants/users';
import type { NewDocument } from '../../models/document';
import { NativeApiProvider } from '../files/native-api';
import { StorageProvider } from '../device/storage';
import { DbHelperProvider } from '../documents/db-helper';
import { UnsentWork } from '../documents/unsent-work';
import { OPEN_STORE } from '../store/open-store';
import { isRefused } from '../store/refusals';
import { reach } from '../documents/test-store';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { AppManagerProvider } from '../screen/app-manager';
import { Refusal, SLOW_CONNECTION } from '../server/refusal';
import { UPLOAD_FAILED } from '../pictures/file-uploads';
import { ReplicatingStore } from '../store/replicating-store';
import { Sync1Provider } from '../synchronisation/sync1';
import { ShipCreationService } from './ship-creation-service';

const { ErrorMessage } = AppConstants;

const PROFILE = { _id: 'profile', type: 'user_profile', username: 'dora', user_channels: 'SHIP_ZL1,SHIP_ZL9' };
const NEW_SHIP = { ship_reg_no: ' zl7 ', ship_imo_no: '907', ship_name: 'Skua ' };
const plan = new ChosenFile('plan.jpg', new Blob(['plan']), new Blob(['p']));
const pdf = new ChosenFile('plan.pdf', new Blob(['pdf']));

/** A ship with the register number ZL1, and what belongs to it. */
const SHIP = [
  { _id: 's', type: 'ship', ship_reg_no: 'ZL1', ship_imo_no: '901', general_details: 'd', client: 'c' },
  { _id: 'd', type: 'i_general_details', ship_id: 's', ship_reg_no: 'ZL1', ship_imo_no: '901', flag: 'Malta' },
  { _id: 'c', type: 'i_client', logo_photo: 'logo', contact_name: 'Olof', contact: 'olof@norrland.example' },
  { _id: 'l', type: 'ihm_library', ship_id: 's', ihmlib_pdf_screenshot: 'screenshot' },
  { _id: 'a', type: 'ship_assignment', shipid: 's', user_id: 'dora', status: 0 },
  { _id: 'a2', type: 'ship_assignment', shipid: 's', user_id: 'emil', status: 0 },
];
const PICTURES = [
  { _id: 'photo', type: 'image', parent_doc_id: 's' },
  { _id: 'screenshot', type: 'image', parent_doc_id: 'ZL1' },
  { _id: 'logo', type: 'image' },
];

describe('ShipCreationService', () => {
  let stores = 0;
  const uploads = vi.fn<(name: string) => Promise<{ status: boolean; refusal?: Refusal }>>();
  /** What the user's profile is on the server. */
  const pull = vi.fn<() => Promise<'complete' | 'internetError'>>();
  const search = vi.fn<typeof pull>();

  async function setUp(documents: readonly NewDocument[] = []) {
    const engine = new ReplicatingStore(`ships-${stores++}`);
    uploads.mockReset().mockResolvedValue({ status: true });
    for (const request of [pull, search]) request.mockReset().mockResolvedValue('complete');
    TestBed.configureTestingModule({
      providers: [
        { provide: OPEN_STORE, useValue: async () => reach(engine) },
        { provide: AppManagerProvider, useValue: {} },
        { provide: NativeApiProvider, useValue: { uploadfile: uploads } },
        { provide: StorageProvider, useValue: { get: async (key: string) => key } },
        { provide: UnsentWork, useValue: { add: () => undefined } },
        {
          provide: Sync1Provider,
          useValue: {
            replicateRemoteDbToLocalDbForUserProfileOnly: pull,
            replicateRemoteDbToLocalSearchDbForInspection: search,
          },
        },
      ],
    });
    AppConstants.USERNAME = 'dora';
    AppConstants.LOGGED_IN_USER_ROLE = [UserRole.DO];
    const database = TestBed.inject(DbHelperProvider);
    await database.prepareGlobalData();
    const writes = documents.map((create) => ({ create: { ...create }, parent: 'ZL1' }));
    const pictures = PICTURES.map((create) => ({ create: { ...create }, parent: 'ZL1', owner: 'ship' }));
    if (documents.length) await database.writeTogether([...writes, ...pictures]);
    const service = TestBed.inject(ShipCreationService);
    const [ship] = database.documents.find({ type: 'ship' });
    service.setShipModelData(ship ?? '');
    const channels = () => Object.fromEntries(database.allDbRecord.map(({ _id, channels }) => [_id, channels]));
    return { database, service, channels };
  }

  it('sets a ship up with all that belongs to it, or not at all', async () => {
    const { database, service } = await setUp();
    uploads.mockResolvedValueOnce({ status: true }).mockResolvedValueOnce({ status: true });
    uploads.mockResolvedValueOnce({ status: false, refusal: SLOW_CONNECTION });
    const entries = { ...NEW_SHIP, arrangement: plan, ship_general_arrangement_pdf: pdf };
    expect(await service.setGeneralDetails(entries)).toBe(UPLOAD_FAILED);
    expect(database.allDbRecord).toEqual([]);

    expect(isRefused(await service.setGeneralDetails(entries))).toBe(false);
    expect(uploads.mock.calls.map(([name]) => name)).toEqual(['plan.jpg', 'thumb_plan.jpg', 'plan.pdf', 'plan.pdf']);
    const ship = service.shipModel;
    const details = service.genralModel;
    expect(ship).toMatchObject({ ship_reg_no: 'ZL7', channels: 'SHIP_ZL7', client: '' });
    expect(details).toMatchObject({ ship_reg_no: 'ZL7', ship_name: 'Skua', ship_id: ship?._id });
    const files = [...(details?.ship_general_arrangements ?? []), details?.ship_general_arrangement_pdf ?? ''];
    expect(database.documents.read(files)).toMatchObject(
      ['plan.jpg', 'plan.pdf'].map((filename) => ({ filename, parent_doc_id: ship?._id, channels: 'SHIP_ZL7' })),
    );
    expect(database.documents.find({ type: 'user_profile' })).toMatchObject([{ user_channels: ['SHIP_ZL7'] }]);
    expect(database.documents.find({ type: 'ship_assignment' })).toMatchObject([
      { shipid: ship?._id, user_id: 'dora' },
    ]);

    expect(isRefused(await service.setGeneralDetails({ flag: 'Sweden' }))).toBe(false);
    expect(database.documents.find({ type: 'ship' })).toHaveLength(1);
    expect(service.genralModel).toMatchObject({ ship_name: 'Skua', flag: 'Sweden' });
  });

  it('sets the same ship up as others do at the same time, but no ship that is there already', async () => {
    const { database, service } = await setUp();
    search.mockResolvedValueOnce('internetError');
    expect(await service.setGeneralDetails(NEW_SHIP)).toBe(SLOW_CONNECTION);
    await service.setGeneralDetails(NEW_SHIP);
    expect(service.shipModel).toMatchObject({ _id: 'ship_ZL7_907', general_details: 'i_general_details_ship_ZL7_907' });
    service.setShipModelData('');
    expect(await service.setGeneralDetails(NEW_SHIP)).toEqual(new Refusal('', ErrorMessage.SHIP_ALREADY_PRESENT));

    await database.writeTogether([{ move: 'ship_ZL7_907', channel: 'SHIP_ZL8' }]);
    await service.setGeneralDetails(NEW_SHIP);
    expect(database.documents.find({ type: 'ship' }).map(({ channels }) => channels)).toEqual(['SHIP_ZL8', 'SHIP_ZL7']);
  });

  it('never gives a user a second profile', async () => {
    const { database, service } = await setUp();
    pull.mockResolvedValueOnce('internetError');
    expect(await service.setGeneralDetails(NEW_SHIP)).toBe(SLOW_CONNECTION);
    expect(database.allDbRecord).toEqual([]);
    pull.mockImplementationOnce(async () => {
      await database.createDocument({ ...PROFILE }, 'dora');
      return 'complete';
    });
    await service.setGeneralDetails(NEW_SHIP);
    expect(database.documents.find({ type: 'user_profile' })).toMatchObject([
      { user_channels: ['SHIP_ZL1', 'SHIP_ZL9', 'SHIP_ZL7'] },
    ]);
  });

  it('takes everything along when the number changes that makes up the channel', async () => {
    const { database, service, channels } = await setUp([...SHIP, PROFILE]);
    const before = channels();
    await service.setGeneralDetails({ ship_imo_no: '902' });
    expect(channels()).toEqual(before);
    expect(service.shipModel?.ship_imo_no).toBe('901');

    await service.setGeneralDetails({ ship_reg_no: 'zl2', arrangement: plan });
    const { profile, ...others } = channels();
    expect(profile).toBe(before['profile']);
    expect(new Set(Object.values(others))).toEqual(new Set(['SHIP_ZL2']));
    expect(Object.keys(others)).toHaveLength(SHIP.length + PICTURES.length + 1);
    expect(service.shipModel).toMatchObject({ ship_reg_no: 'ZL2', ship_imo_no: '902' });
    expect(database.documents.get('profile')).toMatchObject({ user_channels: ['SHIP_ZL2', 'SHIP_ZL9'] });
  });

  it('puts a chosen picture in the place of the former one, and keeps what a synchronisation has brought', async () => {
    const { database, service } = await setUp(SHIP);
    await database.changeDocument('d', { ship_photo: 'photo', port_of_registry: 'Valletta' });
    await service.setGeneralDetails({ ship_photo: plan });
    expect(database.documents.get('photo')).toBeUndefined();
    expect(service.genralModel).toMatchObject({ flag: 'Malta', port_of_registry: 'Valletta' });
  });

  it('refuses to save a ship that somebody has deleted', async () => {
    const { database, service } = await setUp(SHIP);
    await database.writeTogether([{ remove: 's' }]);
    expect(await service.setGeneralDetails({ flag: 'Malta' })).toBe('deleted');
    expect(await service.setClientDetails({ address: 'Kai 1' })).toBe('deleted');
    expect(database.documents.find({ type: 'ship' })).toEqual([]);
  });

  it('links a client to its ship, also one whose link got lost', async () => {
    const { database, service } = await setUp(SHIP);
    await database.writeTogether([
      { change: 's', fields: { client: '' } },
      { change: 'c', fields: { ship_id: 's' } },
    ]);
    await service.setClientDetails({ address: 'Kai 1' });
    expect(service.shipModel?.client).toBe('c');
    await database.writeTogether([{ remove: 'c' }]);
    expect(await service.setClientDetails({ company_name: 'Norrland' })).toBeInstanceOf(Refusal);
    await database.changeDocument('s', { client: '' });
    await service.setClientDetails({ company_name: 'Norrland' });
    const client = { _id: 'i_client_s', company_name: 'Norrland', ship_id: 's', channels: 'SHIP_ZL1' };
    expect(service.clientModel).toMatchObject(client);
    expect(service.shipModel?.client).toBe(service.clientModel?._id);
  });

  it('begins a new ship without a client, also beside one whose record does not say whose it is', async () => {
    const { service } = await setUp(SHIP);
    expect(service.clientModel?._id).toBe('c');
    service.setShipModelData('');
    expect(service.clientModel).toBeUndefined();
  });

  it.each([
    ['nobody has been nominated', {}, { address: 'Kai 1' }, 'Olof'],
    ['somebody has been nominated', { full_name: 'Ingrid' }, { address: 'Kai 1', contact_name: 'Olof' }, 'Ingrid'],
    ['the contact has another telephone', { full_name: 'Ingrid' }, { telephone_number: '+46' }, 'Ingrid'],
    ['the contact changes', { full_name: 'Ingrid' }, { contact_name: 'Maja' }, 'Maja'],
  ])('knows who answers for the inventory when %s', async (_, responsible_person, entries, expected) => {
    const { database, service } = await setUp(SHIP);
    await database.changeDocument('c', { responsible_person });
    await service.setClientDetails(entries);
    expect(service.clientModel?.responsible_person.full_name).toBe(expected);
    expect(Object.values(service.clientModel?.responsible_person ?? {})).not.toContain('undefined');
  });
});
