import { inject, signal } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DeviceFacts } from './device-facts';
import { DeviceFiles } from './device-files';
import { FOLDER_KEYS } from '../formats/file-kind';

const { IMAGE_MAIN_DIRECTORY, IMAGE_DEFAULT_FOLDER, THUMBNAIL_DEFAULT_FOLDER, PDF_DEFAULT_FOLDER } = AppConstants;
const FOLDERS = [
  IMAGE_DEFAULT_FOLDER,
  THUMBNAIL_DEFAULT_FOLDER,
  PDF_DEFAULT_FOLDER,
  AppConstants.LOGGER_DEFAULT_FOLDER,
  AppConstants.REPORT_DIRECTORY,
];

/** The full address of a file on the phone. */
export type FileAddress = `${string}/${string}`;

/** Where files lie on the phone and on the server. Only the root's address ends with "/". */
export abstract class DeviceFolders {
  protected readonly facts = inject(DeviceFacts);
  private readonly root = signal('');
  private opening?: Promise<DeviceFiles>;

  constructor() {
    if (!this.facts.isPlatformBrowser()) void this.files();
  }

  /** Like the folders below, it is empty in a browser, and on a phone until `createDirectory` has completed. */
  get main_directory_root(): string {
    return this.root();
  }

  get appImagesDirpath(): string {
    return this.folder(IMAGE_DEFAULT_FOLDER);
  }

  get appThumbimagesDirpath(): string {
    return this.folder(THUMBNAIL_DEFAULT_FOLDER);
  }

  get appPDFDirpath(): string {
    return this.folder(PDF_DEFAULT_FOLDER);
  }

  get serverappImagesDirpath(): string {
    return AppConstants.s3url + FOLDER_KEYS.PHOTOS;
  }

  get serverappThumbimagesDirpath(): string {
    return AppConstants.s3url + FOLDER_KEYS.THUMBNAILS;
  }

  get serverappPDFDirpath(): string {
    return AppConstants.s3url + FOLDER_KEYS.PDFS;
  }

  /** Makes the phone's folders where they are missing. */
  async createDirectory(): Promise<void> {
    if (this.facts.isPlatformBrowser()) return;
    await this.createFolder(IMAGE_MAIN_DIRECTORY);
    await this.createSubDirectories();
  }

  async createSubDirectories(): Promise<void> {
    await Promise.all(FOLDERS.map((name) => this.createFolder(`${IMAGE_MAIN_DIRECTORY}/${name}`)));
  }

  protected files(): Promise<DeviceFiles> {
    this.opening ??= DeviceFiles.open().then((files) => {
      this.root.set(files.root);
      return files;
    });
    return this.opening;
  }

  /** The full address of what lies at a path below the root. */
  protected async addressOf(path: string): Promise<FileAddress> {
    const { root } = await this.files();
    return `${root}${path}`;
  }

  private folder(name: string): string {
    return this.root() && `${this.root()}${IMAGE_MAIN_DIRECTORY}/${name}`;
  }

  private async createFolder(path: string): Promise<void> {
    const files = await this.files();
    // A folder that exists already is refused.
    await files.createFolder(files.root + path).catch(() => undefined);
  }
}
