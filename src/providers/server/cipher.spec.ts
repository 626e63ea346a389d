import { AppConstants } from '../../models/app-constants';
import { decrypt, encrypt } from './cipher';

// printf 'Zoë: 42' | openssl enc -aes-256-cbc -md md5 -salt -a -k 'passw0rd!'
const FROM_OPENSSL = 'U2FsdGVkX19l14iXhEYbyzEKxHyVrbjkyFCM9Tso7HY=';

describe('cipher', () => {
  beforeEach(() => {
    AppConstants.CREDENTIAL_PASSPHRASE = 'passw0rd!';
  });

  it('reads what OpenSSL writes', () => {
    expect(decrypt(FROM_OPENSSL)).toBe('Zoë: 42');
  });

  it('writes a text differently each time, and reads it again', () => {
    const texts = [encrypt('pässword 1'), encrypt('pässword 1')];
    expect(texts[0]).not.toBe(texts[1]);
    expect(texts.map(decrypt)).toEqual(['pässword 1', 'pässword 1']);
  });

  it('tells when it can read nothing', () => {
    AppConstants.CREDENTIAL_PASSPHRASE = 'another';
    const readable = [FROM_OPENSSL, 'not encrypted', ''].map(decrypt).filter((text) => text !== undefined);
    expect(readable).toEqual([]);
  });
});
