import { FOLDERS } from '../../models/app-constants/device';
import { ImageModel } from '../../models/pictures/image-model';
import { PdfModel } from '../../models/pictures/pdf-model';

const { IMAGE_DEFAULT_FOLDER, THUMBNAIL_DEFAULT_FOLDER, PDF_DEFAULT_FOLDER } = FOLDERS;

/** A file's name as it is stored and uploaded. */
function storedName(name: string): string {
  return name.replaceAll(' ', '_');
}

/** Describes a photo that has yet to be uploaded. */
export function imageRecord(photo: string): ImageModel {
  const name = storedName(photo);
  const thumbnail = `thumb_${name}`;
  return Object.assign(new ImageModel(), {
    localpath: name,
    filename: name,
    thumb_localpath: thumbnail,
    remote_file_key: `${IMAGE_DEFAULT_FOLDER}/${name}`,
    thumb_remote_file_key: `${IMAGE_DEFAULT_FOLDER}/${THUMBNAIL_DEFAULT_FOLDER}/${thumbnail}`,
  });
}

/** Describes a PDF file that has yet to be uploaded. */
export function pdfRecord(file: string): PdfModel {
  const name = storedName(file);
  const remote_file_key = `${PDF_DEFAULT_FOLDER}/${name}`;
  return Object.assign(new PdfModel(), { localpath: name, filename: name, remote_file_key });
}
