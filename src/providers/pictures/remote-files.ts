import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { NativeApiProvider } from '../files/native-api';
import { AppManagerProvider } from '../screen/app-manager';
import { Sync1Provider } from '../synchronisation/sync1';

/** So long stands the message that a file has come before the file covers it. */
const MESSAGE_DURATION = 3000;

/** A file on the server, and where a phone keeps its copy. */
export interface RemoteFile {
  /** Empty until the phone that has it has uploaded it. */
  readonly address: string;
  /** Relative to the root, and ending with "/". */
  readonly folder: string;
  readonly name: string;
  /** The name that a browser gives it. */
  readonly savedAs: string;
  /** Of a message that brings it. */
  readonly subject: string;
  /** Another one may have taken its place on the server. */
  readonly isRenewed?: boolean;
}

/** Shows, saves and sends files of the server: a phone uses its own copy where it has one. */
@Injectable({ providedIn: 'root' })
export class RemoteFiles {
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly sync = inject(Sync1Provider);

  async isWithinReach(file: RemoteFile): Promise<boolean> {
    return Boolean(file.address) || this.isOnDevice(file);
  }

  async isOnDevice({ folder, name }: RemoteFile): Promise<boolean> {
    return !this.device.isPlatformBrowser() && this.device.checkFile(name, folder);
  }

  async open(file: RemoteFile): Promise<void> {
    if (await this.isOnDevice(file)) await this.device.openDocuments(file.folder + file.name);
    else if (!this.device.isPlatformBrowser() && this.sync.syncIsInProcess) {
      this.appManager.presentToast(AppConstants.ErrorMessage.SYNC_IN_PROCESS_MESSAGE);
    } else await this.device.openURL(file.address);
  }

  /** Saves it as a browser does; on a phone it opens once it is there. */
  async download(file: RemoteFile): Promise<void> {
    if (this.device.isPlatformBrowser()) {
      await this.device.saveToFileSystem(file.address, file.savedAs);
    } else if (!file.isRenewed && (await this.isOnDevice(file))) {
      await this.open(file);
    } else if (await this.fetch(file)) {
      this.appManager.showToast(AppConstants.SuccessMessage.REPORT_DOWLOAD, 'top');
      setTimeout(() => void this.open(file), MESSAGE_DURATION);
    }
  }

  /** From a phone, as the attachment of a message. */
  async email(file: RemoteFile): Promise<void> {
    if (!(await this.isOnDevice(file)) && !(await this.fetch(file))) return;
    await this.device.composeEmail(`${this.device.main_directory_root}${file.folder}${file.name}`, file.subject);
  }

  /** The user is told about a failure. */
  private async fetch({ address, folder, name }: RemoteFile): Promise<boolean> {
    const file = await this.appManager.during(() => this.device.downloadFile(name, address, folder));
    return file !== 'fail';
  }
}
