// Not loaded on first use: what a browser has once failed to load, it never tries again.
import AES from 'crypto-js/aes';
import Utf8 from 'crypto-js/enc-utf8';
import { AppConstants } from '../../models/app-constants';

/** How OpenSSL's salted format begins. For a text without a salt the library would draw one, and now and then read something. */
const SALTED = 'U2FsdGVkX1';

/**
 * Encrypts what only the server may read: AES under the installation's passphrase, as Base64 in OpenSSL's salted
 * format. The same text comes out different every time.
 */
export function encrypt(text: string): string {
  return AES.encrypt(text, AppConstants.CREDENTIAL_PASSPHRASE).toString();
}

/** Reads what `encrypt` or the server wrote; `undefined` for anything else. */
export function decrypt(text: string): string | undefined {
  if (!text.startsWith(SALTED)) return undefined;
  try {
    return AES.decrypt(text, AppConstants.CREDENTIAL_PASSPHRASE).toString(Utf8) || undefined;
  } catch {
    return undefined;
  }
}
