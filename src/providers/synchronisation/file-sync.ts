import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { UPLOAD_STATUS } from '../../models/app-constants/status';
import { DocumentType } from '../../models/app-constants/document-types';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import type { UploadedImage } from '../../models/pictures/uploaded-image';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import type { StoreDocument } from '../store/document-copy';
import { isRefused } from '../store/refusals';
import type { Selector } from '../store/selector';
import { FileLookup, NativeApiProvider } from '../files/native-api';
import {
  FileDocument,
  getImagesOrPDFToBeDownloaded,
  getImagesOrPDFToBeUploaded,
  isPhoto,
  localName,
} from './file-rules';
import { SyncParametersProvider } from './sync-parameters';

const { ErrorMessage } = AppConstants;
const NOT_ON_DEVICE = `${ErrorMessage.FAILED} : ${ErrorMessage.IMG_NOTAVAILBLE}`;

/** For so long a weak network may be gone, in milliseconds, without keeping back the files that are yet to be sent. */
const MOMENT = 5000;

/** `status` tells what came of the upload; the store doesn't know it. */
export type FileToUpload = FileDocument & Pick<UploadedImage, 'status'>;

/** Hears when one of so many files is done; what it throws ends the transfers. */
export type OnFile = (index: number, count: number) => void;

/** Moves photos and PDF files between the device's folders and the server, one after the other. */
@Injectable({ providedIn: 'root' })
export class FileSyncProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly parameters = inject(SyncParametersProvider);

  /** Fetches the thumbnails and ships' plans that the device lacks; rejects when the connection is lost. */
  async downloadServerImagesOrPDF(channels: readonly string[], onFile: OnFile): Promise<void> {
    const documents = getImagesOrPDFToBeDownloaded(await this.fileDocuments({ channels: { $in: channels } }));
    const plans = await this.plansAmong(documents);
    const isHere = this.device.fileLookup();
    for (const [index, document] of documents.entries()) {
      if (!this.device.isInternetAvaliable()) throw new Error('The connection is lost.');
      await this.downloadImageOrPDF(document, isPhoto(document) || plans.has(document._id), isHere);
      onFile(index, documents.length);
    }
  }

  /** The files that the server lacks, wherever they are. */
  async documentsToUpload(channels: readonly string[]): Promise<FileDocument[]> {
    return getImagesOrPDFToBeUploaded(await this.fileDocuments({ channels: { $in: channels } }));
  }

  /** Those that lie on this device and nowhere else, whatever they belong to. */
  async filesOnlyHere(): Promise<FileDocument[]> {
    if (this.device.isPlatformBrowser()) return [];
    await this.database.bringCopyUpToDate();
    const type = { $in: [DocumentType.IMAGE, DocumentType.PDF] };
    const files = getImagesOrPDFToBeUploaded(this.database.documents.find({ type }) as object[] as FileDocument[]);
    const isHere = this.device.fileLookup();
    const areHere = await Promise.all(files.map((file) => isHere(this.pathOf(file))));
    // An upload notes in them what has come of it.
    return files.filter((_, index) => areHere[index]).map((file) => ({ ...file }));
  }

  /** Gives each of the documents a status; rejects without a connection, and when it is lost. */
  async uploadLocalImagesOrPDF(documents: readonly FileToUpload[], onFile: OnFile): Promise<void> {
    if (!this.device.isInternetAvaliable()) throw new Error('There is no connection.');
    const isHere = this.device.fileLookup();
    let isWelcome = true;
    const send = async (document: FileDocument) => {
      // A server that wants a new login would have all others travel in vain.
      if (!isWelcome) return UPLOAD_STATUS.FAILED;
      const status = await this.uploadImageOrPDF(document);
      if (status === UPLOAD_STATUS.FAILED) isWelcome = await this.isWelcome();
      return status;
    };
    for (const [index, document] of documents.entries()) {
      const isMissing = nameOnDevice(document) && !(await isHere(this.pathOf(document)));
      document.status = isMissing ? NOT_ON_DEVICE : await send(document);
      onFile(index, documents.length);
    }
  }

  /** Whether the server still accepts the user; rejects when it stays out of reach. */
  private async isWelcome(): Promise<boolean> {
    let failure = await this.parameters.checkToken();
    if (failure === 'unreachable') {
      await new Promise((resolve) => setTimeout(resolve, MOMENT));
      failure = await this.parameters.checkToken();
    }
    if (failure === 'unreachable') throw new Error('The connection is lost.');
    return !failure;
  }

  private async fileDocuments(within: Selector): Promise<FileDocument[]> {
    const selector = { ...within, type: { $in: [DocumentType.IMAGE, DocumentType.PDF] } };
    const found = await this.database.getDataFromLocalDb<FileDocument>(selector);
    if (found === 'fail') throw new Error('The store can not be read.');
    return found.docs;
  }

  /** The ships' plans: other PDF files stay on the server until somebody opens them. */
  private async plansAmong(documents: readonly FileDocument[]): Promise<ReadonlySet<string>> {
    const ids = documents.map(({ _id }) => _id);
    const selector = { type: DocumentType.I_GENERAL_DETAILS, ship_general_arrangement_pdf: { $in: ids } } as const;
    const found = await this.database.getDataFromLocalDb(selector);
    return new Set(found === 'fail' ? [] : found.docs.map((details) => details.ship_general_arrangement_pdf));
  }

  private async downloadImageOrPDF(document: FileDocument, isWanted: boolean, isHere: FileLookup): Promise<void> {
    const name = localName(document);
    const isNamed = nameOnDevice(document) === name;
    if (isNamed && !isWanted) return;
    const file = `${this.folderOf(document)}/${name}`;
    if (!(await isHere(file)) && !(isWanted && (await this.download(document, file)))) return;
    if (isNamed) return;
    await this.database.changeDocument<StoreDocument>(document._id, {
      [isPhoto(document) ? 'thumb_localpath' : 'localpath']: name,
    });
  }

  private async download(document: FileDocument, file: string): Promise<boolean> {
    // Sister ships have documents of the same picture: it may have come with another one.
    if (await this.device.fileExists(file)) return true;
    const key = isPhoto(document) ? document.thumb_remote_file_key : document.remote_file_key;
    return this.device.downloadToDevice(this.appManager.fetchFileUrl(key), file);
  }

  private async uploadImageOrPDF(document: FileDocument): Promise<UploadedImage['status']> {
    const addresses = isPhoto(document) ? await this.uploadPhoto(document) : await this.uploadPdf(document);
    if (!addresses) return UPLOAD_STATUS.FAILED;
    const stored = await this.database.changeDocument<StoreDocument>(document._id, addresses);
    return isRefused(stored) ? UPLOAD_STATUS.FAILED : UPLOAD_STATUS.SUCCESS;
  }

  /** The photo's addresses on the server once both of its files are there. */
  private async uploadPhoto({ localpath, thumb_localpath }: ImageModel): Promise<Partial<ImageModel> | undefined> {
    const { appImagesDirpath, appThumbimagesDirpath } = this.device;
    for (const file of [`${appImagesDirpath}/${localpath}`, `${appThumbimagesDirpath}/${thumb_localpath}`]) {
      if ((await this.device.uploadFiletoS3WithFileTransfer(file)) === 'error') return undefined;
    }
    return {
      remote_url: `${this.device.serverappImagesDirpath}/${localpath}`,
      thumb_remote_url: `${this.device.serverappThumbimagesDirpath}/${thumb_localpath}`,
    };
  }

  private async uploadPdf({ localpath }: PdfModel): Promise<Partial<PdfModel> | undefined> {
    const { appPDFDirpath, serverappPDFDirpath } = this.device;
    const sent = await this.device.uploadFiletoS3WithFileTransfer(`${appPDFDirpath}/${localpath}`);
    return sent === 'error' ? undefined : { remote_url: `${serverappPDFDirpath}/${localpath}` };
  }

  private pathOf(document: FileDocument): string {
    return `${this.folderOf(document)}/${nameOnDevice(document)}`;
  }

  private folderOf(document: FileDocument): string {
    return isPhoto(document) ? this.device.appThumbimagesDirpath : this.device.appPDFDirpath;
  }
}

/** Of a photo its thumbnail's: the full-size photo may lie on another device. */
function nameOnDevice(document: FileDocument): string {
  return (isPhoto(document) ? document.thumb_localpath : document.localpath)?.trim() ?? '';
}
