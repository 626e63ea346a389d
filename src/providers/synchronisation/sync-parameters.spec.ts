import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { encrypt } from '../server/cipher';
import { DbHelperProvider } from '../documents/db-helper';
import { StorageProvider } from '../device/storage';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import type { SyncInfo } from './sync-info';
import { SyncParametersProvider } from './sync-parameters';

const CONFIGURED = 'https://configured.example/';

describe('SyncParametersProvider', () => {
  const database = { initializeRemoteDb: vi.fn() };
  const server = { apiUrl: CONFIGURED, CallRestWebService: vi.fn() };
  let parameters: SyncParametersProvider;
  let answer: Required<SyncInfo>;

  beforeEach(() => {
    AppConstants.CREDENTIAL_PASSPHRASE = 'secret';
    AppConstants.USERNAME = 'emil';
    AppConstants.BASE_URL = CONFIGURED;
    AppConstants.MAINTENANCE_URL = '';
    answer = {
      param1: encodeURIComponent(encrypt('https://gateway.example/db')),
      param2: encodeURIComponent(encrypt('emil')),
      param3: encrypt('password'),
      param4: 'https://files.example/',
      param5: 'notice.json',
    };
    server.CallRestWebService.mockReset().mockImplementation(async () => reply(answer));
    TestBed.configureTestingModule({
      providers: [
        { provide: DbHelperProvider, useValue: database },
        { provide: WebServiceHelperProvider, useValue: server },
        { provide: StorageProvider, useValue: { get: async () => 'token' } },
      ],
    });
    parameters = TestBed.inject(SyncParametersProvider);
    parameters.forget();
  });

  const reply = (data: SyncInfo) => ({ ok: true, body: { response: { data } } });

  it('asks the server once for everybody who needs them', async () => {
    const ask = () => parameters.callSyncGatewayInfoApiFromServer();
    expect(await Promise.all([ask(), ask()])).toEqual([undefined, undefined]);
    expect(await ask()).toBeUndefined();
    expect(server.CallRestWebService).toHaveBeenCalledOnce();
    expect(AppConstants).toMatchObject({
      SYNC_GATEWAY_URL: 'https://gateway.example/db',
      SYNC_GATEWAY_USER: 'emil',
      SYNC_GATEWAY_USERPWD: 'password',
      BASE_URL: 'https://files.example/',
      MAINTENANCE_URL: 'notice.json',
    });
  });

  it.each([{ param1: '%' }, { param2: 'not encrypted' }, { param3: '' }])(
    'applies nothing when a part can not be read, and asks again: %o',
    async (damage) => {
      const whole = answer;
      answer = { ...whole, ...damage };
      expect(await parameters.callSyncGatewayInfoApiFromServer()).toBe('error');
      expect(AppConstants).toMatchObject({ SYNC_GATEWAY_URL: '', BASE_URL: CONFIGURED, MAINTENANCE_URL: '' });
      answer = { ...whole, param4: '' };
      expect(await parameters.callSyncGatewayInfoApiFromServer()).toBeUndefined();
      expect(AppConstants).toMatchObject({ SYNC_GATEWAY_USER: 'emil', BASE_URL: CONFIGURED });
    },
  );

  it('gives nobody the rights of somebody else, but everybody the notices of maintenance', async () => {
    await parameters.callSyncGatewayInfoApiFromServer();
    AppConstants.USERNAME = 'olof';
    server.CallRestWebService.mockResolvedValueOnce({ ok: false, timedOut: true });
    expect(await parameters.callSyncGatewayInfoApiFromServer()).toBe('unreachable');
    expect(AppConstants).toMatchObject({ SYNC_GATEWAY_USER: '', MAINTENANCE_URL: 'notice.json' });

    const late = parameters.callSyncGatewayInfoApiFromServer();
    parameters.forget();
    expect(await late).toBe('error');
    expect(AppConstants).toMatchObject({ SYNC_GATEWAY_USER: '', SYNC_GATEWAY_USERPWD: '', BASE_URL: CONFIGURED });
  });
});
