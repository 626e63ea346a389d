import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { DbHelperProvider } from '../documents/db-helper';
import { PAGE_LOADER } from '../screen/navigation';
import { StorageProvider } from '../device/storage';
import { Refusal } from '../server/refusal';
import { SessionProvider } from './session';

const CREDENTIALS = { username: 'mara', password: ' Secret ' };
const STAFF = {
  userType: 'ZL_INTERNAL_USER',
  token: 'token-1',
  fullname: 'Mara van Quinn',
  email: 'Mara@Zelmar.example',
};
const NOT_ADMITTED = { title: 'Login Failed!!', message: expect.stringContaining('IHM Expert/Manager') as string };

/** What the server answers, by the end of the path; a number is an error status. */
type Answers = Record<string, unknown>;

describe('SessionProvider', () => {
  const createDocument = vi.fn();
  let session: SessionProvider;
  let storage: StorageProvider;

  beforeEach(async () => {
    createDocument.mockReset();
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: PAGE_LOADER, useValue: () => undefined },
        { provide: DbHelperProvider, useValue: { createDocument } },
      ],
    });
    session = TestBed.inject(SessionProvider);
    storage = TestBed.inject(StorageProvider);
    await storage.clearAllBut([]);
  });

  function serve(answers: Answers): void {
    vi.spyOn(window, 'fetch').mockImplementation(async (address) => {
      const path = String(address).split('/').at(-1) ?? '';
      if (!(path in answers)) throw new Error(`Nobody should ask for ${path}`);
      const data = answers[path];
      return typeof data === 'number' ? new Response('', { status: data }) : Response.json({ response: { data } });
    });
  }

  const nonQualified = (...users: unknown[]) => JSON.stringify({ users });
  const mara = { username: 'mara', status: 0, user_type_qualif: [3] };

  it.each<[string, Answers, { roles: number[]; greeting?: string; ships?: string[] }]>([
    [
      'the digital office, whatever else the user is',
      { login_v3: { doUser: true, userType: 'ZL_CLIENT_USER' } },
      { roles: [1], greeting: 'Logged in as digital office' },
    ],
    [
      'an expert and manager, the expert first',
      { login_v3: STAFF, qualifUserCheckV2: ['MANAGER', 'EXPERT'] },
      { roles: [2, 3], greeting: 'Logged in as manager' },
    ],
    ['a user without either qualification', { login_v3: STAFF, qualifUserCheckV2: ['AUDITOR'] }, { roles: [] }],
    [
      'a manager without any qualification, beside a malformed entry',
      { login_v3: STAFF, qualifUserCheckV2: [], getCBQualifUsers: nonQualified(null, { username: 'mara' }, mara) },
      { roles: [3], greeting: 'Logged in as manager' },
    ],
    [
      'an expert whose role is listed as a text',
      {
        login_v3: STAFF,
        qualifUserCheckV2: [],
        getCBQualifUsers: nonQualified({ ...mara, user_type_qualif: ['2'] }),
      },
      { roles: [2], greeting: 'Logged in as expert' },
    ],
    [
      'a ship owner, with a channel for each number of the ships',
      {
        login_v3: { userType: 'ZL_CLIENT_USER' },
        loadShipsByLogin: [
          { imoNumber: '9301', registerNumber: 'ZL1' },
          { imoNumber: null, registerNumber: '' },
        ],
      },
      { roles: [0], greeting: 'Logged in as ship owner', ships: ['SHIP_9301', 'SHIP_ZL1'] },
    ],
  ])('admits %s', async (_who, answers, { roles, greeting, ships = [] }) => {
    serve(answers);
    expect(await session.doLogin(CREDENTIALS, true)).toEqual({ greeting });
    expect(await storage.get('user_role')).toEqual(roles);
    expect(await storage.get('client_ship_list')).toEqual(ships);
  });

  it.each<[string, Answers, Partial<Refusal>]>([
    ['without a user', { login_v3: null }, { title: 'Login Failed!!', message: 'Something went wrong' }],
    ['of an unknown kind', { login_v3: { userType: 'ZL_GUEST' } }, NOT_ADMITTED],
    [
      'of a user who is no longer admitted',
      { login_v3: STAFF, qualifUserCheckV2: [], getCBQualifUsers: nonQualified({ ...mara, status: 1 }) },
      NOT_ADMITTED,
    ],
    ['with a malformed list', { login_v3: STAFF, qualifUserCheckV2: [], getCBQualifUsers: '{' }, { title: 'Oops!' }],
    ['without a role check', { login_v3: STAFF, qualifUserCheckV2: 500 }, { title: 'Oops!' }],
    [
      'without a ship list',
      { login_v3: { userType: 'ZL_CLIENT_USER' }, loadShipsByLogin: 'none' },
      { title: 'Oops!', message: 'Something went wrong in client ship data' },
    ],
  ])('refuses an answer %s and stores nothing', async (_which, answers, refusal) => {
    serve(answers);
    const outcome = await session.doLogin(CREDENTIALS, true);
    expect(outcome).toBeInstanceOf(Refusal);
    expect(outcome).toMatchObject(refusal);
    expect(await storage.get('username')).toBeUndefined();
    expect(createDocument).not.toHaveBeenCalled();
  });

  it('leaves nothing of the user before in the session', async () => {
    serve({ login_v3: STAFF, qualifUserCheckV2: ['EXPERT'] });
    await session.doLogin(CREDENTIALS, true);
    expect(await storage.get('email')).toBe('mara@zelmar.example');
    expect([await storage.get('first_name'), await storage.get('last_name')]).toEqual(['Mara', 'van']);

    await storage.set('synccompletedate', '2027-01-02T08:00:00+01:00');
    serve({ login_v3: { doUser: true, fullname: 'Dora' } });
    await session.doLogin({ username: 'dora', password: 'x' }, false);
    expect(await storage.get('synccompletedate')).toBeUndefined();
    const keys = ['username', 'email', 'token', 'first_name', 'last_name', 'rememberMeStateNew1'] as const;
    expect(await Promise.all(keys.map((key) => storage.get(key)))).toEqual([
      'dora',
      '',
      '',
      undefined,
      undefined,
      false,
    ]);
  });

  it('renews the token alone', async () => {
    serve({ login_v3: STAFF, qualifUserCheckV2: ['EXPERT'] });
    await session.doLogin(CREDENTIALS, true);
    createDocument.mockReset();
    serve({ login_v3: { token: 'token-2', userType: 'ZL_CLIENT_USER' } });
    expect(await session.renewToken(CREDENTIALS)).toBe(true);
    expect([await storage.get('token'), await storage.get('user_role')]).toEqual(['token-2', [2]]);
    expect(createDocument).not.toHaveBeenCalled();
  });
});
