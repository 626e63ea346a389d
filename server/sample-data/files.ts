import { ImageModel } from '../../src/models/pictures/image-model';
import { PdfModel } from '../../src/models/pictures/pdf-model';
import { type Content, document } from '../document.ts';

const BUCKET = '/storage/zl-ihm-prod';

interface FileFields {
  parent_doc_id: string;
  cdt: string;
}

/** The picture `onboard-…jpg` with this number. */
export function photoFile(number: number): string {
  return `onboard-${String(number).padStart(2, '0')}.jpg`;
}

/** What matters in that picture, from nearer. */
export function closeUpFile(number: number): string {
  return photoFile(number).replace('.jpg', '-close.jpg');
}

/** The document of a photo that has been uploaded with its thumbnail. */
export function image(id: string, channel: string, filename: string, fields: FileFields): Content {
  const remote_file_key = `app_images/${filename}`;
  const thumb_remote_file_key = `app_images/app_thumbnails/thumb_${filename}`;
  return document(ImageModel, id, channel, {
    ...fields,
    localpath: filename,
    filename,
    thumb_localpath: `thumb_${filename}`,
    remote_file_key,
    thumb_remote_file_key,
    remote_url: `${BUCKET}/${remote_file_key}`,
    thumb_remote_url: `${BUCKET}/${thumb_remote_file_key}`,
  });
}

/** The PDF file of a document with this title. */
export function fileName(title: string): string {
  return `${title.replaceAll(' ', '_')}.pdf`;
}

/** The document of a PDF file that has been uploaded. */
export function pdf(
  id: string,
  channel: string,
  filename: string,
  fields: FileFields & Partial<Pick<PdfModel, 'display_name' | 'is_from_initial'>>,
): Content {
  const remote_file_key = `general_arrangements/${filename}`;
  return document(PdfModel, id, channel, {
    ...fields,
    localpath: filename,
    filename,
    remote_file_key,
    remote_url: `${BUCKET}/${remote_file_key}`,
  });
}
