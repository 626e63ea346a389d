/** The address as it is requested: characters that it may not hold are escaped, escaped ones stay as they are. */
export function requestAddress(address: string): string {
  return new URL(address, document.baseURI).href;
}
