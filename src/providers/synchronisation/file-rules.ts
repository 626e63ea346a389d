import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';

export type FileDocument = Stored<ImageModel> | Stored<PdfModel>;

export function isPhoto(document: FileDocument): document is Stored<ImageModel> {
  return document.type === DocumentType.IMAGE;
}

/** Where the server keeps the file, of a photo its thumbnail; empty until it has been uploaded. */
function serverAddress(document: FileDocument): string {
  return (isPhoto(document) ? document.thumb_remote_url : document.remote_url) || '';
}

/** Reports are PDF documents too, but no synchronisation moves them. */
function isMoved(document: FileDocument): boolean {
  return isPhoto(document) || Boolean(document.is_gen_arrg);
}

/** The name under which the file is kept on the device once it has come from the server. */
export function localName(document: FileDocument): string {
  const [name = ''] = serverAddress(document).split('/').slice(-1);
  return name.replace(/%20| /g, '_');
}

export function getImagesOrPDFToBeDownloaded(documents: readonly FileDocument[]): FileDocument[] {
  return documents.filter((document) => localName(document) && isMoved(document));
}

export function getImagesOrPDFToBeUploaded(documents: readonly FileDocument[]): FileDocument[] {
  return documents.filter((document) => !serverAddress(document) && document.localpath && isMoved(document));
}
