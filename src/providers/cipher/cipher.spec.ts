import { AppConstants } from '../../models/app-constants';
import { decrypt, encrypt } from './cipher';

// printf 'Zoë: 42' | openssl enc -aes-256-cbc -md md5 -salt -a -k 'passw0rd!'
const FROM_OPENSSL = 'U2FsdGVkX19l14iXhEYbyzEKxHyVrbjkyFCM9Tso7HY=';

describe('cipher', () => {
  beforeEach(() => {
    AppConstants.CREDENTIAL_PASSPHRASE = 'passw0rd!';
  });

  it('reads what OpenSSL writes', async () => {
    expect(await decrypt(FROM_OPENSSL)).toBe('Zoë: 42');
  });

  it('writes a text differently each time, and reads it again', async () => {
    const texts = [await encrypt('pässword 1'), await encrypt('pässword 1')];
    expect(texts[0]).not.toBe(texts[1]);
    expect(await Promise.all(texts.map(decrypt))).toEqual(['pässword 1', 'pässword 1']);
  });

  it('tells when it can read nothing', async () => {
    AppConstants.CREDENTIAL_PASSPHRASE = 'another';
    expect(await Promise.all([FROM_OPENSSL, 'not encrypted', ''].map(decrypt))).toEqual([
      undefined,
      undefined,
      undefined,
    ]);
  });
});
