import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { WebServiceHelperProvider } from './web-service-helper';

describe('WebServiceHelperProvider', () => {
  const fetched = vi.fn<typeof fetch>();
  const timeout = vi.spyOn(AbortSignal, 'timeout');
  let service: WebServiceHelperProvider;

  beforeEach(() => {
    vi.stubGlobal('fetch', fetched);
    fetched.mockReset().mockImplementation(async () => Response.json({ response: { data: [1] } }));
    timeout.mockClear();
    AppConstants.BASE_URL = 'https://server.example/ihm/';
    service = TestBed.inject(WebServiceHelperProvider);
  });
  afterEach(() => vi.unstubAllGlobals());

  const lastRequest = () => {
    const [address, request] = fetched.mock.lastCall ?? [];
    return { address, request, authorization: new Headers(request?.headers).get('Authorization') };
  };

  it('posts JSON to the address that was configured at the start', async () => {
    AppConstants.BASE_URL = 'https://files.example/';
    const reply = await service.CallRestWebService<number[]>('api/syncInfo', { username: 'ada' }, 'secret');
    expect(reply.ok && reply.body.response?.data).toEqual([1]);
    expect(lastRequest()).toMatchObject({
      address: 'https://server.example/ihm/api/syncInfo',
      request: { method: 'POST', body: '{"username":"ada"}', headers: { 'Content-Type': 'application/json' } },
      authorization: 'Bearer secret',
    });
  });

  it.each([
    ['api/report_v1/generate-pdf', 120000],
    ['api/report_v1/generate-pdf/2', 60000],
    ['api/ship/fetchShipInfo', 120000],
    ['api/login_v3', 60000],
  ])('waits for %s up to %i ms', async (path, duration) => {
    await service.CallRestWebService(path, {});
    await service.CallRestWebServiceWithGet(path);
    expect(timeout.mock.calls).toEqual([[duration], [duration]]);
  });

  it.each([
    ['https://server.example/ihm/filehandler/s3/fetch?filekey=a', 'Bearer secret'],
    ['https://files.example/filehandler/s3/fetch?filekey=a', 'Bearer secret'],
    ['https://server.example.evil.example/ihm/a.jpg', null],
    ['https://server.example/ihm/../other/a.jpg', null],
    ['https://elsewhere.example/a.jpg', null],
    ['https://server.example/ihm/_capacitor_file_/a.jpg', null],
  ])('fetches the picture %s with the authorization %s', async (address, authorization) => {
    AppConstants.BASE_URL = 'https://files.example/';
    await service.CallRestWebServiceWithGetForImageDownload(address, 'secret');
    expect(lastRequest()).toMatchObject({ address, authorization });
  });

  it('sends no authorization without a token', async () => {
    await service.CallRestWebServiceWithGet('api/user_profile/getCBQualifUsers', '');
    expect(lastRequest().authorization).toBeNull();
    await service.CallRestWebServiceForImageUpload('filehandler/s3/upload/', new FormData(), { filekey: 'app_images' });
    expect(lastRequest().request?.headers).toEqual({ filekey: 'app_images' });
  });

  it('signs in to the app-update service by name and password', async () => {
    Object.assign(AppConstants, {
      MYNAVOREL_APP_UPDATE_URL: 'https://update.example/fmd',
      APP_UPDATE_USER: 'user',
      APP_UPDATE_PASSWORD: 'pass!',
    });
    await service.CallRestAppUpdateWebService('/appinfo/getLatestVersion.json', {});
    expect(lastRequest()).toMatchObject({
      address: 'https://update.example/fmd/appinfo/getLatestVersion.json',
      authorization: `Basic ${btoa('user:pass!')}`,
    });
  });

  it('tells a refusal, a time-out and an unusable answer apart', async () => {
    const refusal = { response: { message: 'Wrong password' } };
    const answers: (() => Promise<Response>)[] = [
      async () => Response.json(refusal, { status: 401 }),
      async () => new Response('<html>', { status: 502 }),
      async () => new Response('', { status: 504 }),
      () => Promise.reject(new DOMException('too late', 'TimeoutError')),
      () => Promise.reject(new TypeError('no connection')),
      async () => new Response('<html>'),
      async () => Response.json(null),
    ];
    const replies = [];
    for (const answer of answers) {
      fetched.mockImplementation(answer);
      replies.push(await service.CallRestWebService('api/login_v3', {}));
    }
    expect(replies).toEqual([
      { ok: false, timedOut: false, status: 401, body: refusal },
      { ok: false, timedOut: false, status: 502, body: undefined },
      { ok: false, timedOut: false },
      { ok: false, timedOut: true },
      { ok: false, timedOut: false },
      { ok: false, timedOut: false },
      { ok: false, timedOut: false },
    ]);
  });

  it('reads the maintenance notice from its bucket, and nothing while its key is unknown', async () => {
    AppConstants.OBJECT_STORAGE_URL = 'https://storage.example/';
    AppConstants.S3_BUCKET_NAME_FOR_TICKER = 'notices';
    const notice = { isTickerEnable: true, ticker_message: 'Maintenance', isPlanned: false, planned_message: '' };
    fetched.mockImplementation(async () => Response.json(notice));
    expect(await service.getJsonFromS3('')).toEqual({ status: false });
    expect(fetched).not.toHaveBeenCalled();
    expect(await service.getJsonFromS3('ihm/ticker 1.json')).toEqual({ status: true, message: notice });
    expect(lastRequest().address).toBe('https://storage.example/notices/ihm/ticker%201.json');
  });
});
