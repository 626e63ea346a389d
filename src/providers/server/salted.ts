import { cbc } from '@noble/ciphers/aes.js';
import { md5 } from '@noble/hashes/legacy.js';

// AES under a passphrase, as Base64 in OpenSSL's salted format: "Salted__", a salt of eight bytes, then what is encrypted.

const MARK = 'Salted__';
const SALT_LENGTH = 8;
const KEY_LENGTH = 32;
const VECTOR_LENGTH = 16;

/** The same text comes out different every time. */
export function encryptUnder(passphrase: string, text: string): string {
  const salt = crypto.getRandomValues(new Uint8Array(SALT_LENGTH));
  const encrypted = cipherOf(passphrase, salt).encrypt(new TextEncoder().encode(text));
  return btoa(MARK + String.fromCharCode(...salt, ...encrypted));
}

/** `undefined` for whatever nobody has encrypted under the passphrase. */
export function decryptUnder(passphrase: string, text: string): string | undefined {
  try {
    const content = atob(text);
    if (!content.startsWith(MARK)) return undefined;
    const bytes = Uint8Array.from(content.slice(MARK.length), (character) => character.charCodeAt(0));
    const cipher = cipherOf(passphrase, bytes.subarray(0, SALT_LENGTH));
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(
      cipher.decrypt(bytes.subarray(SALT_LENGTH)),
    );
  } catch {
    return undefined;
  }
}

/** Key and initial vector are drawn one after the other, each block from the one before it. */
function cipherOf(passphrase: string, salt: Uint8Array) {
  const secret = [...new TextEncoder().encode(passphrase), ...salt];
  const drawn: number[] = [];
  while (drawn.length < KEY_LENGTH + VECTOR_LENGTH) {
    drawn.push(...md5(Uint8Array.from([...drawn.slice(-VECTOR_LENGTH), ...secret])));
  }
  return cbc(Uint8Array.from(drawn.slice(0, KEY_LENGTH)), Uint8Array.from(drawn.slice(KEY_LENGTH)));
}
