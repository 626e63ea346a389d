import { md5 as hash } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';

/** Of a text, in hexadecimal digits: the same on every device. */
export function md5(text: string): string {
  return bytesToHex(hash(new TextEncoder().encode(text)));
}
