import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { NativeApiProvider } from '../files/native-api';
import { PDF_FOLDER } from '../files/transfers';
import { StorageProvider } from '../device/storage';
import { DbHelperProvider } from '../documents/db-helper';
import { AppManagerProvider } from '../screen/app-manager';
import { fetchFileUrl } from '../formats/file-address';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { Sync1Provider } from '../synchronisation/sync1';

/** Where the pictures and PDF files that documents describe can be seen: on the phone, or on the server. */
@Injectable({ providedIn: 'root' })
export class StoredFiles {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly storage = inject(StorageProvider);
  private readonly sync = inject(Sync1Provider);
  private readonly webService = inject(WebServiceHelperProvider);

  /** Of a picture or PDF file; `undefined` when its document isn't on this device. */
  document<F extends ImageModel | PdfModel>(id: string): F | undefined {
    return this.database.documents.get(id) as F | undefined;
  }

  /** The address for an image element; that of the picture that stands for none when there is no thumbnail. */
  async thumbnailOf(picture: Partial<ImageModel> | undefined): Promise<string> {
    const address = this.device.isPlatformBrowser()
      ? picture?.thumb_remote_url && picture.thumb_remote_file_key && fetchFileUrl(picture.thumb_remote_file_key)
      : picture?.thumb_localpath && (await this.device.thumbnailAddress(picture.thumb_localpath));
    return address || AppConstants.IMAGE_PATH.DEFAULT_IMG_PATH;
  }

  /** What the viewer shows: the picture as taken, on a phone its thumbnail. */
  async pictureOf(picture: ImageModel | undefined): Promise<string> {
    if (!this.device.isPlatformBrowser()) return this.thumbnailOf(picture);
    return picture?.remote_url ? fetchFileUrl(picture.remote_file_key) : '';
  }

  /** The content behind a picture's address, whatever its kind; nothing when it can't be had. */
  async contentOf(address: string): Promise<Blob | undefined> {
    const token = await this.storage.get('token');
    const reply = await this.webService.CallRestWebServiceWithGetForImageDownload(address, token);
    return reply.ok ? reply.body : undefined;
  }

  /** Shows a PDF file in another application or browser tab: the phone's own copy, or else the server's. */
  async openPdf({ filename, remote_file_key }: PdfModel): Promise<void> {
    const isPhone = !this.device.isPlatformBrowser();
    const { NO_NETWRK_FOUND_TITLE, NO_NEWTROK_FOUND_MESSAGE, SYNC_IN_PROCESS_MESSAGE } = AppConstants.ErrorMessage;
    if (isPhone && (await this.device.checkFile(filename, PDF_FOLDER))) {
      await this.device.openDocuments(PDF_FOLDER + filename);
    } else if (!this.device.isInternetAvaliable()) {
      await this.appManager.showAlert(NO_NETWRK_FOUND_TITLE, NO_NEWTROK_FOUND_MESSAGE);
    } else if (isPhone && this.sync.syncIsInProcess) {
      this.appManager.presentToast(SYNC_IN_PROCESS_MESSAGE);
    } else {
      await this.device.openURL(fetchFileUrl(remote_file_key));
    }
  }
}
