import { AppConstants } from '../../models/app-constants';
// Not loaded on first use: what a browser has once failed to load, it never tries again.
import { decryptUnder, encryptUnder } from './salted';

/** Encrypts what only the server may read, under the installation's passphrase. */
export function encrypt(text: string): string {
  return encryptUnder(AppConstants.CREDENTIAL_PASSPHRASE, text);
}

/** Reads what `encrypt` or the server wrote; `undefined` for anything else. */
export function decrypt(text: string): string | undefined {
  return decryptUnder(AppConstants.CREDENTIAL_PASSPHRASE, text) || undefined;
}
