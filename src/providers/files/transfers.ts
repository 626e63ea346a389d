import { inject, signal } from '@angular/core';
import { FileTransfer } from '@capacitor/file-transfer';
import type { PickedFile } from '@capawesome/capacitor-file-picker';
import { AppConstants } from '../../models/app-constants';
import { StorageProvider } from '../device/storage';
import { type Refusal, refusalOf } from '../server/refusal';
import type { Envelope } from '../server/reply';
import { fetchUnlessSilent } from '../store/fetch-unless-silent';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { arrayBufferToBase64 } from '../formats/base64';
import { contentType, fileName, folderKey, isPdf } from '../formats/file-kind';
import { succeeds } from '../device/outcome';
import type { FileAddress } from '../device/device-folders';
import { Photos } from './photos';
import { copyPicked, pickFile } from './pickers';
import { requestAddress } from '../device/request-address';

type UploadResult =
  | { readonly status: true; readonly data: Envelope }
  | { readonly status: false; readonly data: ''; readonly refusal: Refusal };

/** Relative to the root, and ending with "/", like the folders that callers name. */
export const REPORT_FOLDER = `${AppConstants.IMAGE_MAIN_DIRECTORY}/${AppConstants.REPORT_DIRECTORY}/`;
export const PDF_FOLDER = `${AppConstants.IMAGE_MAIN_DIRECTORY}/${AppConstants.PDF_DEFAULT_FOLDER}/`;

/** Files that the user picks, and their way to the server and back. */
export abstract class Transfers extends Photos {
  private readonly webService = inject(WebServiceHelperProvider);
  private readonly storage = inject(StorageProvider);

  /** How far the latest download on a phone has come, once `progressValue` was called. */
  readonly progressPercetageValue = signal(0);

  /** Lets the user pick a PDF file on a phone and keeps a copy; completes with the copy's name, "" without one. */
  async selectPDFFileFromAndroid(): Promise<string> {
    const { INVALID_PDF, UPLOAD_PDF_ERROR } = AppConstants.ErrorMessage;
    try {
      const file = await pickFile();
      if (!file) return '';
      if (isPdf(file.name)) return await this.keepPdf(file);
      this.appManager.showFailure(INVALID_PDF);
    } catch {
      this.appManager.showFailure(UPLOAD_PDF_ERROR);
    }
    return '';
  }

  /** Keeps a PDF that comes as a data address. */
  async savePDFForIos(pdf: string, name: string): Promise<string> {
    const cleanName = this.appManager.removeSpecialCharacters(name);
    const saved = await this.savebase64AsImageFile(this.appPDFDirpath, cleanName, pdf);
    return saved === 'fail' ? '' : cleanName;
  }

  /** Into a folder of the phone, or saved by the browser. The user is told about a failure. */
  async downloadFile(name: string, address: string, folder = REPORT_FOLDER): Promise<FileAddress | 'Success' | 'fail'> {
    if (this.facts.isPlatformBrowser()) return this.saveToFileSystem(address, name);
    const file = await this.addressOf(folder + name);
    if (await this.downloadToDevice(address, file)) return file;
    this.reportFailure();
    return 'fail';
  }

  /** Tells whether the file has come whole; until then there is none under its address. */
  async downloadToDevice(address: string, file: string): Promise<boolean> {
    const files = await this.files();
    return succeeds(files.download(address, file));
  }

  /** Has the browser save what lies at the address. The user is told about a failure. */
  async saveToFileSystem(address: string, name: string): Promise<'Success' | 'fail'> {
    const content = await this.downloadFileForDesktop(address);
    if (content === 'fail') {
      this.reportFailure();
      return 'fail';
    }
    // Firefox would save a photo that is called a PDF as one.
    const file = new Blob([content], { type: contentType(name) });
    const link = Object.assign(document.createElement('a'), { href: URL.createObjectURL(file), download: name });
    link.click();
    // Some browsers fetch the content only after the click.
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
    return 'Success';
  }

  /** The content as a PDF, whatever the server calls it. */
  async downloadFileForDesktop(address: string): Promise<Blob | 'fail'> {
    try {
      const reply = await fetchUnlessSilent(requestAddress(address), {}, AppConstants.REQUEST_TIMEOUT_REPORT);
      const content = await reply.blob();
      return reply.ok && content.size ? new Blob([content], { type: AppConstants.MIME_TYPE_PDF }) : 'fail';
    } catch {
      return 'fail';
    }
  }

  /** Sends a file of the phone into the server's folder for files of its name. */
  async uploadFiletoS3WithFileTransfer(file: string): Promise<'error' | undefined> {
    const files = await this.files();
    const token = await this.storage.get('token');
    const headers = { filekey: folderKey(fileName(file)), ...(token && { Authorization: `Bearer ${token}` }) };
    const sent = await succeeds(files.upload(file, AppConstants.BASE_URL + AppConstants.FILE_UPLOAD, headers));
    return sent ? undefined : 'error';
  }

  /** Sends a file that was picked in a browser. */
  async uploadfile(name: string, file: Blob): Promise<UploadResult> {
    const form = new FormData();
    form.append('file', file, name);
    const headers = { filekey: folderKey(name) };
    const token = await this.storage.get('token');
    const path = AppConstants.FILE_UPLOAD;
    const reply = await this.webService.CallRestWebServiceForImageUpload(path, form, headers, token);
    return reply.ok ? { status: true, data: reply.body } : { status: false, data: '', refusal: refusalOf(reply) };
  }

  /** Tells of every part of a file that has gone out or come in, until the returned function is called. */
  followTransfers(onProgress: () => void): () => void {
    const listener = FileTransfer.addListener('progress', onProgress);
    return () => void listener.then((following) => following.remove());
  }

  /** Has `progressPercetageValue` follow the downloads. */
  progressValue(): void {
    void FileTransfer.addListener('progress', ({ type, bytes, contentLength, lengthComputable }) => {
      if (type === 'download' && lengthComputable)
        this.progressPercetageValue.set(Math.floor((bytes / contentLength) * 100));
    });
  }

  private async keepPdf({ name, path, blob }: PickedFile): Promise<string> {
    if (blob) return this.savePDFForIos(arrayBufferToBase64(await blob.arrayBuffer()), name);
    const cleanName = this.appManager.removeSpecialCharacters(name);
    const files = await this.files();
    await copyPicked(path ?? '', await files.uri(`${this.appPDFDirpath}/${cleanName}`));
    return cleanName;
  }
}
