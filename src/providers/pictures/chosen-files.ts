import { Injectable, inject } from '@angular/core';
import { ChosenFile } from '../../models/pictures/chosen-file';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import type { PictureSource } from '../files/pickers';
import { NativeApiProvider } from '../files/native-api';
import { arrangementOf, thumbnailOf } from '../files/pictures';
import { isPdf } from '../formats/file-kind';
import { newDocumentId } from '../store/new-document';
import type { Creation, Write } from '../store/writes';
import { AppManagerProvider } from '../screen/app-manager';
import { Refusal } from '../server/refusal';
import { imageRecord, pdfRecord } from './file-records';
import { FileUploads } from './file-uploads';

/** What a file belongs to. */
interface FileOwner {
  readonly type: 'ship' | 'inspection';
  /** The ship's key, or the inspection's id. */
  readonly parent: string;
  /** Of the ship's document, for its own pictures and plans. */
  readonly id?: string;
}

/** A form's fields, ready to be stored, and what belongs into the same write. */
export interface FiledFields<Fields> {
  /** Files are named by their documents' ids. */
  readonly fields: { [Name in keyof Fields]: Exclude<Fields[Name], ChosenFile> };
  /** The new files' documents: they come before the record that names them. */
  readonly added: readonly Creation[];
  /** The removal of those whose place they take: it comes after the record. */
  readonly replaced: readonly Write[];
}

const NO_PICTURE = 'Please select an image file.';
const PICTURE = /\.(png|jpg|jpeg|PNG|JPG|JPEG)/;

/** Takes pictures and PDF files from the user, on phones and in browsers alike, and stores them when they are saved. */
@Injectable({ providedIn: 'root' })
export class ChosenFiles {
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly uploads = inject(FileUploads);
  /** By chosen file: however often a write is refused, it is the same document that is to be stored. */
  private readonly documents = new WeakMap<ChosenFile, ImageModel | PdfModel>();
  /** By content, what describes a file that has been uploaded: none travels twice. */
  private readonly uploaded = new WeakMap<Blob, ImageModel | PdfModel>();

  /** On a phone; nothing when the user takes none. */
  async takePicture(source: PictureSource, isArrangement: boolean): Promise<ChosenFile | undefined> {
    const name = await this.device.takePicture(source, isArrangement);
    return name === 'fail' ? undefined : new ChosenFile(name);
  }

  /** By its name; a file that is no picture is refused aloud. */
  async isPicture(file: File): Promise<boolean> {
    const isPicture = PICTURE.test(file.name);
    if (!isPicture) await this.refuse(NO_PICTURE);
    return isPicture;
  }

  /** In a browser; a file that is no picture is refused aloud. */
  async readPicture(file: File, isArrangement: boolean): Promise<ChosenFile | undefined> {
    if (!(await this.isPicture(file))) return undefined;
    try {
      const thumbnail = await thumbnailOf(file);
      const content = isArrangement ? await arrangementOf(file) : file;
      return new ChosenFile(this.appManager.removeSpecialCharacters(file.name), content, thumbnail);
    } catch {
      return this.refuse(NO_PICTURE);
    }
  }

  /** On a phone. */
  async pickPdf(): Promise<ChosenFile | undefined> {
    const name = await this.device.selectPDFFileFromAndroid();
    return name ? new ChosenFile(name) : undefined;
  }

  /** In a browser. */
  async readPdf(file: File): Promise<ChosenFile | undefined> {
    if (!isPdf(file.name)) return this.refuse('Please select a valid PDF file.');
    return new ChosenFile(this.appManager.removeSpecialCharacters(file.name), file);
  }

  /**
   * Makes a form's fields ready for their record: uploads the chosen files in a browser, while on a phone the next
   * synchronisation does. `former` are the fields as the record has them. `Saving` tells of an upload that failed.
   */
  async file<Fields extends object>(
    fields: Fields,
    owner: FileOwner,
    former: Partial<Record<keyof Fields, unknown>> = {},
  ): Promise<FiledFields<Fields> | Refusal> {
    const named = { ...fields } as Record<string, unknown>;
    const added: Creation[] = [];
    const replaced: Write[] = [];
    for (const [name, entry] of Object.entries(fields)) {
      if (!(entry instanceof ChosenFile)) continue;
      const creation = await this.upload(entry, owner);
      if (creation instanceof Refusal) return creation;
      added.push(creation);
      named[name] = creation.create._id;
      const remove = former[name as keyof Fields];
      if (typeof remove === 'string' && remove) replaced.push({ remove });
    }
    return { fields: named as FiledFields<Fields>['fields'], added, replaced };
  }

  /**
   * The same for a single file: completes with the creation of its document, which belongs into the same write as the
   * record that names it. A PDF file can have further fields.
   */
  async upload(file: ChosenFile, owner: FileOwner, further: Partial<PdfModel> = {}): Promise<Creation | Refusal> {
    const document = this.documents.get(file) ?? (await this.describe(file));
    if (document instanceof Refusal) return document;
    this.documents.set(file, document);
    Object.assign(document, further, { parent_doc_id: owner.id ?? owner.parent });
    return { create: document, parent: owner.parent, owner: owner.type };
  }

  /** On a phone, the file is uploaded by a synchronisation. */
  private async describe(file: ChosenFile): Promise<ImageModel | PdfModel | Refusal> {
    const document = file.content ? await this.uploadContent(file, file.content) : recordOf(file);
    return document instanceof Refusal ? document : { ...document, _id: newDocumentId() };
  }

  private async uploadContent(
    { name, thumbnail }: ChosenFile,
    content: Blob,
  ): Promise<ImageModel | PdfModel | Refusal> {
    const document =
      this.uploaded.get(content) ??
      (isPdf(name)
        ? await this.uploads.uploadPdf(name, content)
        : await this.uploads.uploadImage(name, content, thumbnail ?? content));
    if (!(document instanceof Refusal)) this.uploaded.set(content, document);
    return document;
  }

  private async refuse(message: string): Promise<undefined> {
    await this.appManager.showAlert('Error', message);
  }
}

function recordOf({ name }: ChosenFile): ImageModel | PdfModel {
  return isPdf(name) ? pdfRecord(name) : imageRecord(name);
}
