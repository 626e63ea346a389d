import { Injectable, inject } from '@angular/core';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { NativeApiProvider } from '../files/native-api';
import { Refusal, SLOW_CONNECTION, UNREACHED } from '../server/refusal';
import { imageRecord, pdfRecord } from './file-records';

export const UPLOAD_FAILED = new Refusal('Upload failed! Please check your internet connection.', '');

/** Uploads the files that are chosen in a browser. Completes with a file's document, yet to be stored, or with the reason why not. */
@Injectable({ providedIn: 'root' })
export class FileUploads {
  private readonly device = inject(NativeApiProvider);

  async uploadImage(name: string, picture: Blob, thumbnail: Blob): Promise<ImageModel | Refusal> {
    const record = imageRecord(name);
    for (const [path, content] of [
      [record.localpath, picture],
      [record.thumb_localpath, thumbnail],
    ] as const) {
      const refusal = await this.send(path, content);
      if (refusal) return refusal;
    }
    record.remote_url = `${this.device.serverappImagesDirpath}/${record.localpath}`;
    record.thumb_remote_url = `${this.device.serverappThumbimagesDirpath}/${record.thumb_localpath}`;
    return record;
  }

  async uploadPdf(name: string, file: Blob): Promise<PdfModel | Refusal> {
    const record = pdfRecord(name);
    const refusal = await this.send(record.localpath, file);
    if (refusal) return refusal;
    record.remote_url = `${this.device.serverappPDFDirpath}/${record.localpath}`;
    return record;
  }

  /** Completes with the reason when the file didn't arrive. */
  private async send(name: string, file: Blob): Promise<Refusal | undefined> {
    const sent = await this.device.uploadfile(name, file);
    if (sent.status) return undefined;
    return [SLOW_CONNECTION, UNREACHED].includes(sent.refusal) ? UPLOAD_FAILED : sent.refusal;
  }
}
