import { AppConstants } from '../../models/app-constants';

/**
 * Encrypts what only the server may read: AES under the installation's passphrase, as Base64 in OpenSSL's salted
 * format. The same text comes out different every time.
 */
export async function encrypt(text: string): Promise<string> {
  const { AES } = await loadCipher();
  return AES.encrypt(text, AppConstants.CREDENTIAL_PASSPHRASE).toString();
}

/** Reads what `encrypt` or the server wrote; `undefined` for anything else. */
export async function decrypt(text: string): Promise<string | undefined> {
  const { AES, Utf8 } = await loadCipher();
  try {
    return AES.decrypt(text, AppConstants.CREDENTIAL_PASSPHRASE).toString(Utf8) || undefined;
  } catch {
    return undefined;
  }
}

/** On first use: the login screen shows without it. */
async function loadCipher() {
  const [{ default: AES }, { default: Utf8 }] = await Promise.all([
    import('crypto-js/aes'),
    import('crypto-js/enc-utf8'),
  ]);
  return { AES, Utf8 };
}
