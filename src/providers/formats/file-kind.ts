import { AppConstants } from '../../models/app-constants';
import { fileType } from './file-name';

const { IMAGE_DEFAULT_FOLDER, THUMBNAIL_DEFAULT_FOLDER, PDF_DEFAULT_FOLDER } = AppConstants;

/** The server's folders, as its file handler names them. */
export const FOLDER_KEYS = {
  PHOTOS: IMAGE_DEFAULT_FOLDER,
  THUMBNAILS: `${IMAGE_DEFAULT_FOLDER}/${THUMBNAIL_DEFAULT_FOLDER}`,
  PDFS: PDF_DEFAULT_FOLDER,
} as const;

/** What follows the last "/" of a path or address. */
export function fileName(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1);
}

export function isPdf(name: string): boolean {
  return fileType(name) === 'pdf';
}

/** Every file of the system that isn't a PDF is a picture. */
export function contentType(name: string): string {
  return isPdf(name) ? AppConstants.MIME_TYPE_PDF : AppConstants.MIME_TYPE_IMAGEJPEG;
}

/** The server's folder for a file of this name. */
export function folderKey(name: string): string {
  if (isPdf(name)) return FOLDER_KEYS.PDFS;
  return name.startsWith('thumb') ? FOLDER_KEYS.THUMBNAILS : FOLDER_KEYS.PHOTOS;
}
