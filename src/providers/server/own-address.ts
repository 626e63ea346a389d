/** Whether the address lies below the server's root address; either may be relative to the page. */
export function liesBelow(root: string, address: string): boolean {
  try {
    return new URL(address, document.baseURI).href.startsWith(new URL(root, document.baseURI).href);
  } catch {
    return false;
  }
}
