import { AppConstants } from '../../models/app-constants';

/** Where a stored photo or PDF file is fetched from; `escape` is how the server reads file keys. */
export function fetchFileUrl(fileKey: string): string {
  return downloadAddress(escape(fileKey));
}

/** The same for a report, of which the server tells the address in its storage, with a signature behind a "?" or without. */
export function fetchFileUrlFromS3Url(storageAddress: string): string {
  const folderAndName = storageAddress.replace(/\?.*/s, '').split('/').slice(-2);
  return downloadAddress(folderAndName.map((segment) => escape(unescape(segment))).join('/'));
}

function downloadAddress(escapedKey: string): string {
  return `${AppConstants.BASE_URL}${AppConstants.FILE_DOWNLOAD}?filekey=${escapedKey}`;
}
