import { Injectable, inject } from '@angular/core';
import type { PictureSource } from '../device/pickers';
import { NativeApiProvider } from '../device/native-api';
import { arrangementOf, thumbnailOf } from '../device/pictures';
import { isPdf } from '../device/file-kind';
import { DbHelperProvider } from '../documents/db-helper';
import { AppManagerProvider } from '../screen/app-manager';

/** A picture or PDF file that the user has chosen and that no document describes yet. */
export interface ChosenFile {
  /** The name under which it is stored. */
  readonly name: string;
  /** In a browser, what is to be uploaded; on a phone the files lie in the device's folders already. */
  readonly content?: Blob;
  readonly thumbnail?: Blob;
}

/** What a picture or PDF field of a form holds: the id of a stored document, a chosen file, or "" for nothing. */
export type FileEntry = string | ChosenFile;

/** What the file belongs to: the ship's key, or the inspection's id. */
export interface FileOwner {
  readonly type: 'ship' | 'inspection';
  readonly parent: string;
}

const PICTURE = /\.(png|jpg|jpeg|PNG|JPG|JPEG)/;

/** Takes pictures and PDF files from the user, on phones and in browsers alike, and stores them when they are saved. */
@Injectable({ providedIn: 'root' })
export class ChosenFiles {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);

  /** On a phone; nothing when the user takes none. */
  async takePicture(source: PictureSource, isArrangement: boolean): Promise<ChosenFile | undefined> {
    const name = await this.device.takePicture(source, isArrangement);
    return name === 'fail' ? undefined : { name };
  }

  /** In a browser; a file that is no picture is refused aloud. */
  async readPicture(file: File, isArrangement: boolean): Promise<ChosenFile | undefined> {
    if (!PICTURE.test(file.name)) return this.refuse('Please select an image file.');
    try {
      const thumbnail = await thumbnailOf(file);
      const content = isArrangement ? await arrangementOf(file) : file;
      return { name: this.appManager.removeSpecialCharacters(file.name), content, thumbnail };
    } catch {
      return this.refuse('Please select an image file.');
    }
  }

  /** On a phone. */
  async pickPdf(): Promise<ChosenFile | undefined> {
    const name = await this.device.selectPDFFileFromAndroid();
    return name ? { name } : undefined;
  }

  /** In a browser. */
  async readPdf(file: File): Promise<ChosenFile | undefined> {
    if (!isPdf(file.name)) return this.refuse('Please select a valid PDF file.');
    return { name: this.appManager.removeSpecialCharacters(file.name), content: file };
  }

  /** Completes with the id of the picture's document, which a stored one has already. */
  async storePicture(entry: FileEntry, { type, parent }: FileOwner): Promise<string | 'fail'> {
    if (typeof entry === 'string') return entry;
    const { name, content, thumbnail = content } = entry;
    const written =
      content && thumbnail
        ? await this.database.createImageDocForDesktop(name, content, `thumb_${name}`, thumbnail, parent, type)
        : await this.database.createImageDocForMobile(name, parent, type);
    return typeof written === 'object' ? written.id : 'fail';
  }

  /** The same for a PDF file. */
  async storePdf(
    entry: FileEntry,
    { type, parent }: FileOwner,
    title = '',
    isInitial = true,
  ): Promise<string | 'fail'> {
    if (typeof entry === 'string') return entry;
    const { name, content } = entry;
    const written = content
      ? await this.database.createPdfDocForDesktop(name, content, parent, type, title, isInitial)
      : await this.database.createPdfDocForMobile(name, parent, type, title, isInitial);
    return typeof written === 'object' ? written.id : 'fail';
  }

  private async refuse(message: string): Promise<undefined> {
    await this.appManager.showAlert('Error', message);
  }
}
