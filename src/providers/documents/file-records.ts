import { FOLDERS } from '../../models/app-constants/device';
import { ImageModel } from '../../models/pictures/image-model';
import { PdfModel } from '../../models/pictures/pdf-model';

const { IMAGE_DEFAULT_FOLDER, THUMBNAIL_DEFAULT_FOLDER, PDF_DEFAULT_FOLDER } = FOLDERS;

/** A file's name as it is stored and uploaded. */
export function storedName(name: string): string {
  return name.replaceAll(' ', '_');
}

/** Describes a photo that has yet to be uploaded. */
export function imageRecord(name: string, thumbnail: string, parent: string): ImageModel {
  return Object.assign(new ImageModel(), {
    parent_doc_id: parent,
    localpath: name,
    filename: name,
    thumb_localpath: thumbnail,
    remote_file_key: `${IMAGE_DEFAULT_FOLDER}/${name}`,
    thumb_remote_file_key: `${IMAGE_DEFAULT_FOLDER}/${THUMBNAIL_DEFAULT_FOLDER}/${thumbnail}`,
  });
}

/** Describes a PDF file that has yet to be uploaded. */
export function pdfRecord(name: string, parent: string, displayName: string, isFromInitial: boolean): PdfModel {
  return Object.assign(new PdfModel(), {
    parent_doc_id: parent,
    localpath: name,
    filename: name,
    display_name: displayName,
    remote_file_key: `${PDF_DEFAULT_FOLDER}/${name}`,
    is_from_initial: isFromInitial,
  });
}
