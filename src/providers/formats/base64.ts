import { AppConstants } from '../../models/app-constants';

/** A file's content written out as an address. */
export type DataAddress = `data:${string}`;

/** Fails on text that isn't Base64. */
export function b64toBlob(content: string, type = ''): Blob {
  const bytes = Uint8Array.from(atob(content), (character) => character.charCodeAt(0));
  return new Blob([bytes], { type });
}

export function arrayBufferToBase64(buffer: ArrayBuffer): string {
  return btoa(Array.from(new Uint8Array(buffer), (byte) => String.fromCharCode(byte)).join(''));
}

/** The Base64 part of a data address; plain Base64 stays as it is. */
export function contentOf(address: string): string {
  return address.slice(address.indexOf(',') + 1);
}

/** How large the file behind a JPEG's data address is, in MiB with four decimals. */
export function getImageSize(address: string): string {
  return (((address.length - AppConstants.MIME_TYPE_IMAGEJPEG_BASE64START.length) * 3) / 4 / 1024 / 1024).toFixed(4);
}
