import { inject } from '@angular/core';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { AppManagerProvider } from '../screen/app-manager';
import { NativeApiProvider } from '../device/native-api';
import { imageRecord, pdfRecord, storedName } from './file-records';
import type { Refused } from './refusals';
import { SingleDocuments } from './single-documents';
import type { Written } from './writes';

const UPLOAD_FAILED = 'Upload failed! Please check your internet connection.';

/**
 * Describes photos and PDF files by documents. On a phone the file lies in the device's folders and the next
 * synchronisation uploads it; in a browser it is uploaded first, and without its file there is no document. Whoever
 * calls tells what the file belongs to: "ship", or anything else for an inspection.
 */
export abstract class FileDocuments extends SingleDocuments {
  protected readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);

  /** `localPath` is the photo's path or name; its thumbnail is named after it. */
  createImageDocForMobile(localPath: string, parentDocId: string, imageType: string): Promise<Written | Refused> {
    const name = storedName(localPath.slice(localPath.lastIndexOf('/') + 1));
    return this.createFileDocument(imageRecord(name, `thumb_${name}`, parentDocId), imageType);
  }

  async createImageDocForDesktop(
    imgName: string,
    imageObj: Blob,
    thumbImgName: string,
    thumbImageObj: Blob,
    parentDocId: string,
    imageType: string,
  ): Promise<Written | Refused> {
    const [name, thumbnail] = [storedName(imgName), storedName(thumbImgName)];
    if (!(await this.device.uploadfile(name, imageObj)).status) {
      await this.appManager.showAlert('', UPLOAD_FAILED);
      return 'fail';
    }
    if (!(await this.device.uploadfile(thumbnail, thumbImageObj)).status) return 'fail';
    const record = imageRecord(name, thumbnail, parentDocId);
    record.remote_url = `${this.device.serverappImagesDirpath}/${name}`;
    record.thumb_remote_url = `${this.device.serverappThumbimagesDirpath}/${thumbnail}`;
    return this.createFileDocument(record, imageType);
  }

  createPdfDocForMobile(
    pdfDocName: string,
    parentDocId: string,
    pdfType: string,
    display_name = '',
    is_from_initial = true,
  ): Promise<Written | Refused> {
    const record = pdfRecord(storedName(pdfDocName), parentDocId, display_name, is_from_initial);
    return this.createFileDocument(record, pdfType);
  }

  async createPdfDocForDesktop(
    pdfName: string,
    pdfObj: Blob,
    parentDocId: string,
    pdfType: string,
    display_name = '',
    is_from_initial = true,
  ): Promise<Written | Refused> {
    const name = storedName(pdfName);
    if (!(await this.device.uploadfile(name, pdfObj)).status) return 'fail';
    const record = pdfRecord(name, parentDocId, display_name, is_from_initial);
    record.remote_url = `${this.device.serverappPDFDirpath}/${name}`;
    return this.createFileDocument(record, pdfType);
  }

  /** Gives a copy of an image document, emptied of its ids, to another parent; both describe the same files. */
  createImageDocumentWithNewChannel(
    document: ImageModel,
    parentDocId: string,
    imageType: string,
  ): Promise<Written | Refused> {
    document.parent_doc_id = parentDocId;
    return this.createFileDocument(document, imageType);
  }

  private createFileDocument(record: ImageModel | PdfModel, owner: string): Promise<Written | Refused> {
    return this.writeOne({ create: record, parent: record.parent_doc_id, owner });
  }
}
