import { DocumentType } from '../../models/app-constants/document-types';
import { Injectable, inject } from '@angular/core';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { NativeApiProvider } from '../files/native-api';
import { PictureSource } from '../files/pickers';
import { toDataAddress } from '../files/pictures';
import { DbHelperProvider } from '../documents/db-helper';
import { inspectedShip } from '../ships/inspected-ship';
import { fetchFileUrl } from '../formats/file-address';
import { ChosenFiles } from '../pictures/chosen-files';

/** The general arrangement of a ship, as far as this device has its documents. */
interface GeneralArrangement {
  readonly pdf?: PdfModel;
  readonly image?: ImageModel;
}

/** Where the pictures come from on which locations are marked: from the ship's plan, or from the user. */
@Injectable({ providedIn: 'root' })
export class PicturesToMark {
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly files = inject(ChosenFiles);

  /** Of the ship that is inspected. */
  generalArrangement(inspectionId: string): GeneralArrangement {
    const { documents } = this.database;
    const ship = inspectedShip(documents, inspectionId);
    const [plan = ''] = ship?.ship_general_arrangements ?? [];
    return {
      pdf: documents.get(ship?.ship_general_arrangement_pdf ?? '', DocumentType.PDF),
      image: documents.get(plan, DocumentType.IMAGE),
    };
  }

  /** The plan's address: on the server, or that of a phone's thumbnail when there is no connection; "" without either. */
  async addressOfPlan({ remote_file_key, filename }: ImageModel): Promise<string> {
    if (this.device.isPlatformBrowser() || this.device.isInternetAvaliable()) return fetchFileUrl(remote_file_key);
    return this.device.thumbnailAddress(`thumb_${filename}`);
  }

  /** On a phone, as a data address; nothing when the user takes none. One from the album can be cut first. */
  async takePicture(source: PictureSource): Promise<string | undefined> {
    const content = await this.device.askForPicture(source, source === PictureSource.LIBRARY);
    return content && `data:image/jpeg;base64,${content}`;
  }

  /** In a browser, as a data address; a file that is no picture is refused aloud. */
  async readPicture(file: File): Promise<string | undefined> {
    return (await this.files.isPicture(file)) ? toDataAddress(file) : undefined;
  }
}
