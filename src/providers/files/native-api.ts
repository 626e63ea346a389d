import { Injectable } from '@angular/core';
import { FileOpener } from '@capacitor-community/file-opener';
import { AppLauncher } from '@capacitor/app-launcher';
import { AppConstants } from '../../models/app-constants';
import { arrayBufferToBase64, b64toBlob, getImageSize } from '../formats/base64';
import { contentType, fileName, isPdf } from '../formats/file-kind';
import { CAMERA_FORBIDDEN } from './photos';
import { isForbidden, scanQrCode } from './pickers';
import { REPORT_FOLDER, Transfers } from './transfers';

/** Tells whether a file lies on the phone. */
export type FileLookup = (file: string) => Promise<boolean>;

const NO_EMAIL = 'This phone has no account from which it could send emails.';

/**
 * Everything that the application asks of the device. On a phone, photos and PDF files lie in folders until a
 * synchronisation sends them. A browser has no folders: files go to the server at once, and downloads are saved as
 * those of any page.
 *
 * The classes below it add one subject each: `DeviceFolders`, `Photos`, `Transfers`. Here are the files that lie on the
 * phone, and whatever other applications open. For the connection alone, or the kind of device, there is `DeviceFacts`.
 */
@Injectable({ providedIn: 'root' })
export class NativeApiProvider extends Transfers {
  readonly b64toBlob = b64toBlob;
  readonly arrayBufferToBase64 = arrayBufferToBase64;
  readonly getImageSize = getImageSize;

  isPlatformBrowser(): boolean {
    return this.facts.isPlatformBrowser();
  }

  isInternetAvaliable(): boolean {
    return this.facts.isInternetAvaliable();
  }

  getDeviceInformation(): Promise<void> {
    return this.facts.getDeviceInformation();
  }

  /** Completes with the code's text, "" when none was scanned. */
  async scanQrCode(): Promise<string> {
    return scanQrCode().catch((failure: unknown) => {
      if (isForbidden(failure)) this.appManager.showFailure(CAMERA_FORBIDDEN);
      return '';
    });
  }

  /** Whether a folder below the root holds a file of this name. */
  async checkFile(name: string, folder = REPORT_FOLDER): Promise<boolean> {
    return this.fileExists(await this.addressOf(folder + name));
  }

  async fileExists(file: string): Promise<boolean> {
    const files = await this.files();
    return (await files.find(file)) === 'file';
  }

  /**
   * Answers like `fileExists`, for many files: the phone lists each folder once, when a file in it is first looked for. What
   * comes later isn't in that list.
   */
  fileLookup(): FileLookup {
    const lists = new Map<string, Promise<ReadonlySet<string>>>();
    return async (file) => {
      const folder = file.slice(0, file.lastIndexOf('/'));
      const list = lists.get(folder) ?? this.namesIn(folder);
      lists.set(folder, list);
      const names = await list;
      return names.size ? names.has(fileName(file)) : this.fileExists(file);
    };
  }

  /** An address under which the web view shows the phone's file, "" when there is none. It needs no release. */
  async webAddress(file: string): Promise<string> {
    const files = await this.files();
    return files.webAddress(file).catch(() => '');
  }

  /** The same for a thumbnail, given its name. */
  async thumbnailAddress(name: string): Promise<string> {
    await this.files();
    return this.webAddress(`${this.appThumbimagesDirpath}/${name.replaceAll(' ', '_')}`);
  }

  /** Shows a file in another application; the path begins below the root. */
  async openDocuments(path: string): Promise<void> {
    await this.openFileFromFileOpner(await this.addressOf(path));
  }

  async openFileFromFileOpner(file: string): Promise<void> {
    const { PDF_NOTAVAILBLE, IMG_NOTAVAILBLE } = AppConstants.ErrorMessage;
    const files = await this.files();
    try {
      await FileOpener.open({ filePath: await files.uri(file), contentType: contentType(file) });
    } catch {
      this.appManager.presentToast(isPdf(file) ? PDF_NOTAVAILBLE : IMG_NOTAVAILBLE);
    }
  }

  /** Leaves the application for the phone's own browser; in a browser it opens another tab. */
  async openURL(address: string): Promise<void> {
    if (!this.facts.isPlatformBrowser()) await AppLauncher.openUrl({ url: address }).catch(() => undefined);
    else if (!this.openTab(address)) await this.offerToOpen(address);
  }

  /** Browsers open a window for a press alone: what is ready long after one needs another. */
  private async offerToOpen(address: string): Promise<void> {
    const open = 'Open';
    const { TXT_CANCEL } = AppConstants.ALERT_TXT;
    if ((await this.appManager.ask('', 'The document is ready.', [TXT_CANCEL, open])) === open) this.openTab(address);
  }

  /**
   * Opens another tab of a browser while the dialog or menu is still there in which somebody has pressed: Safari opens one
   * within the press alone. Tells whether it has opened; on a phone it never does, and `openURL` has its turn afterwards.
   */
  openAtOnce(address = ''): boolean {
    return address !== '' && this.facts.isPlatformBrowser() && this.openTab(address);
  }

  /** Tells whether the browser has let it happen. The other page learns nothing of this one. */
  private openTab(address: string): boolean {
    const tab = window.open('', '_blank');
    if (!tab) return false;
    // The second press of a double tap would open another one.
    void this.overlays.holdBackDoubleTap();
    tab.opener = null;
    tab.location.href = address;
    return true;
  }

  openWithSystemBrowser(address: string): Promise<void> {
    return this.openURL(address);
  }

  /** Begins a message with a file of the phone attached. */
  async composeEmail(attachment: string, subject: string): Promise<void> {
    const files = await this.files();
    try {
      const { EmailComposer } = await import('capacitor-email-composer');
      // Without an account, an iPhone would end the application.
      if (!(await EmailComposer.hasAccount()).hasAccount) return this.appManager.showFailure(NO_EMAIL);
      const file = { type: 'absolute', path: await files.path(attachment), name: fileName(attachment) } as const;
      await EmailComposer.open({ subject, body: '', isHtml: true, attachments: [file] });
    } catch {
      this.reportFailure();
    }
  }

  /** Begins a message to the address; completes with false when the device can't send any. */
  async composeEmailTo(recipient: string): Promise<boolean> {
    if (this.facts.isPlatformBrowser()) {
      window.open(`mailto:${recipient}`, '_self');
      return true;
    }
    try {
      const { EmailComposer } = await import('capacitor-email-composer');
      const { hasAccount } = await EmailComposer.hasAccount();
      if (hasAccount) await EmailComposer.open({ to: [recipient], isHtml: true });
      return hasAccount;
    } catch {
      return false;
    }
  }

  /** None also when the phone can't read the folder: some phones then say themselves that it is empty. */
  private async namesIn(folder: string): Promise<ReadonlySet<string>> {
    const files = await this.files();
    return files.namesIn(folder).catch(() => new Set<string>());
  }
}
