import { AppConstants } from '../models/app-constants';
import { SETTINGS } from '../models/app-constants/settings';
import { loadSettings, useFormerSettings, useKnownSettings } from './settings';

const complete = Object.fromEntries(Object.keys(SETTINGS).map((name) => [name, '/']));

function serve(body: string, status = 200): void {
  vi.spyOn(window, 'fetch').mockResolvedValue(new Response(body, { status }));
}

describe('loadSettings', () => {
  beforeEach(() => localStorage.clear());

  it('starts from what it has read before, unless that lacks something', async () => {
    expect(useKnownSettings()).toBe(false);
    serve(JSON.stringify({ ...complete, CREDENTIAL_PASSPHRASE: 'sea-lane' }));
    await loadSettings();
    AppConstants.CREDENTIAL_PASSPHRASE = '';
    expect(useKnownSettings()).toBe(true);
    expect(AppConstants.CREDENTIAL_PASSPHRASE).toBe('sea-lane');
    for (const key of Object.keys(localStorage)) localStorage.setItem(key, '{}');
    expect(useKnownSettings()).toBe(false);
  });

  it('begins a new version with the settings of the one before when it can load none', () => {
    const former = { ...complete, CREDENTIAL_PASSPHRASE: 'sea-chest', NAVOREL_SITE_NAME: undefined };
    localStorage.setItem('assets/settings.json', JSON.stringify(former));
    expect(useKnownSettings()).toBe(false);
    vi.spyOn(console, 'warn').mockReturnValue();
    useFormerSettings(new Error('No signal'));
    expect(AppConstants.CREDENTIAL_PASSPHRASE).toBe('sea-chest');
    localStorage.clear();
    expect(() => useFormerSettings(new Error('No signal'))).toThrow('No signal');
  });

  it('resolves addresses against the server of the page, and nothing else', async () => {
    const s3url = 'https://files.example/photos/';
    serve(JSON.stringify({ ...complete, MYNAVOREL_APP_UPDATE_URL: '/fmd', s3url, CREDENTIAL_PASSPHRASE: '/sea-lane' }));
    await loadSettings();
    expect(AppConstants).toMatchObject({
      BASE_URL: `${location.origin}/`,
      MYNAVOREL_APP_UPDATE_URL: `${location.origin}/fmd`,
      s3url,
      CREDENTIAL_PASSPHRASE: '/sea-lane',
    });
  });

  it.each([
    ['not found', "can't be loaded", 404],
    ['<!doctype html>', "isn't valid JSON"],
    ['null', 'has no text for BASE_URL'],
    [
      JSON.stringify({ ...complete, APP_UPDATE_USER: 1, NAVOREL_URL: '' }),
      'has no text for NAVOREL_URL, APP_UPDATE_USER.',
    ],
    [JSON.stringify({ ...complete, s3url: '/photos' }), 's3url has to end in "/"'],
    [JSON.stringify({ ...complete, BASE_URL: 'https://:/' }), "BASE_URL isn't an address"],
  ])('says what is wrong with %s', async (body, complaint, status = 200) => {
    serve(body, status);
    await expect(loadSettings()).rejects.toThrow(complaint);
  });
});
