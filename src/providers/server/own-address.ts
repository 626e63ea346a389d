/** In the addresses under which a phone's web view shows the phone's own files. */
const DEVICE_FILE = '/_capacitor_file_/';

/** Whether the address lies below the server's root address; either may be relative to the page. */
export function liesBelow(root: string, address: string): boolean {
  if (address.includes(DEVICE_FILE)) return false;
  try {
    return new URL(address, document.baseURI).href.startsWith(new URL(root, document.baseURI).href);
  } catch {
    return false;
  }
}
