import { inject } from '@angular/core';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { AppManagerProvider } from '../screen/app-manager';
import { NativeApiProvider } from '../files/native-api';
import { imageRecord, pdfRecord } from './file-records';
import { Refusal, SLOW_CONNECTION } from '../server/refusal';
import type { Refused } from '../store/refusals';
import { SingleDocuments } from './single-documents';
import type { Written } from '../store/writes';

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
    const record = imageRecord(localPath.slice(localPath.lastIndexOf('/') + 1));
    return this.createFileDocument(record, parentDocId, imageType);
  }

  async createImageDocForDesktop(
    imgName: string,
    imageObj: Blob,
    thumbImgName: string,
    thumbImageObj: Blob,
    parentDocId: string,
    imageType: string,
  ): Promise<Written | Refused> {
    const record = await this.uploadImage(imgName, imageObj, thumbImgName, thumbImageObj);
    if (!(record instanceof Refusal)) return this.createFileDocument(record, parentDocId, imageType);
    await this.appManager.showAlert('', record === SLOW_CONNECTION ? UPLOAD_FAILED : record.message);
    return 'fail';
  }

  createPdfDocForMobile(
    pdfDocName: string,
    parentDocId: string,
    pdfType: string,
    display_name = '',
    is_from_initial = true,
  ): Promise<Written | Refused> {
    const record = Object.assign(pdfRecord(pdfDocName), { display_name, is_from_initial });
    return this.createFileDocument(record, parentDocId, pdfType);
  }

  async createPdfDocForDesktop(
    pdfName: string,
    pdfObj: Blob,
    parentDocId: string,
    pdfType: string,
    display_name = '',
    is_from_initial = true,
  ): Promise<Written | Refused> {
    const record = await this.uploadPdf(pdfName, pdfObj);
    if (record instanceof Refusal) return 'fail';
    return this.createFileDocument(Object.assign(record, { display_name, is_from_initial }), parentDocId, pdfType);
  }

  /** Completes with the picture's document, yet to be stored, or with the reason why an upload has failed. */
  async uploadImage(
    name: string,
    picture: Blob,
    thumbnailName: string,
    thumbnail: Blob,
  ): Promise<ImageModel | Refusal> {
    const record = imageRecord(name, thumbnailName);
    for (const [path, content] of [
      [record.localpath, picture],
      [record.thumb_localpath, thumbnail],
    ] as const) {
      const sent = await this.device.uploadfile(path, content);
      if (!sent.status) return sent.refusal;
    }
    record.remote_url = `${this.device.serverappImagesDirpath}/${record.localpath}`;
    record.thumb_remote_url = `${this.device.serverappThumbimagesDirpath}/${record.thumb_localpath}`;
    return record;
  }

  /** The same for a PDF file. */
  async uploadPdf(name: string, file: Blob): Promise<PdfModel | Refusal> {
    const record = pdfRecord(name);
    const sent = await this.device.uploadfile(record.localpath, file);
    if (!sent.status) return sent.refusal;
    record.remote_url = `${this.device.serverappPDFDirpath}/${record.localpath}`;
    return record;
  }

  private createFileDocument(record: ImageModel | PdfModel, parent: string, owner: string): Promise<Written | Refused> {
    record.parent_doc_id = parent;
    return this.writeOne({ create: record, parent, owner });
  }
}
