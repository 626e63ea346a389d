import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { FOLDERS } from '../../models/app-constants/device';
import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import { IhmLibraryModel } from '../../models/ships/ihm-library-model';
import { DbHelperProvider } from '../documents/db-helper';
import { fetchFileUrl } from '../formats/file-address';
import { ChosenFiles } from '../pictures/chosen-files';
import type { RemoteFile } from '../pictures/remote-files';
import { Refusal } from '../server/refusal';
import { ShipCreationService } from '../ships/ship-creation-service';
import { type Refused, isRefused } from '../store/refusals';
import { byCreation } from '../store/selector';
import type { Written } from '../store/writes';
import { SyncRequests } from '../synchronisation/sync-requests';
import { shipKey } from '../synchronisation/sync-times';
import type { LibraryEntries } from './library-entries';

const { ErrorMessage } = AppConstants;

export type LibraryDocument = Stored<IhmLibraryModel>;

const { IMAGE_MAIN_DIRECTORY, PDF_DEFAULT_FOLDER, THUMBNAIL_DEFAULT_FOLDER } = FOLDERS;
const NO_PDF = new Refusal(ErrorMessage.UPLOAD_PDF_ERROR, 'Error');
const NO_IMAGE = new Refusal(ErrorMessage.UPLOAD_IMAGE_ERROR, 'Error');

/** The documents that a ship's owner keeps for the inventory. */
@Injectable({ providedIn: 'root' })
export class ShipLibrary {
  private readonly database = inject(DbHelperProvider);
  private readonly files = inject(ChosenFiles);
  private readonly ships = inject(ShipCreationService);
  private readonly syncRequests = inject(SyncRequests);

  /** The newest first, without deleted ones; nothing when the store can't be read. */
  async documentsOf(shipId: string): Promise<readonly LibraryDocument[] | undefined> {
    if (!(await this.database.bringCopyUpToDate())) return undefined;
    const { docs } = await this.ships.gethmLibraryData(shipId);
    return byCreation(
      docs.filter(({ is_deleted }) => !is_deleted),
      'desc',
    );
  }

  /** Stores the document with its files, and has the ship synchronised. */
  async add(shipId: string, entries: LibraryEntries): Promise<readonly Written[] | Refused | Refusal> {
    const ship = this.database.documents.get(shipId, DocumentType.SHIP);
    const parent = ship && shipKey(ship);
    if (!parent) return new Refusal(ErrorMessage.SOME_THING_WRONG);
    const { ihmlib_pdf, ihmlib_image, ihmlib_pdf_screenshot, ...texts } = entries;
    const main = await this.files.file({ ihmlib_pdf, ihmlib_image }, { type: 'ship', parent, id: shipId });
    if (main instanceof Refusal) return ihmlib_pdf ? NO_PDF : NO_IMAGE;
    const screenshot = await this.files.file({ ihmlib_pdf_screenshot }, { type: 'ship', parent });
    if (screenshot instanceof Refusal) return NO_IMAGE;
    const fields: Partial<IhmLibraryModel> = { ship_id: shipId, ...texts, ...main.fields, ...screenshot.fields };
    const entry = Object.assign(new IhmLibraryModel(), fields);
    const made = await this.ships.SaveIhmLibraryDoc(entry, parent, [...main.added, ...screenshot.added]);
    if (!isRefused(made)) this.syncRequests.ofShip(shipId);
    return made;
  }

  /** Whether a check shows the document's picture. */
  isInUse({ ihmlib_image, ihmlib_pdf_screenshot }: LibraryDocument): boolean {
    const { documents } = this.database;
    const pictures = [ihmlib_image, ihmlib_pdf_screenshot].filter(Boolean);
    const type = { $in: [DocumentType.VISUAL_CHECK, DocumentType.SAMPLE_CHECK] };
    return documents.find({ type, library_photo: { $in: pictures } }).length > 0;
  }

  /** Its files stay, and the maintenance records still tell of it. */
  remove({ _id }: LibraryDocument): Promise<Written | Refused> {
    return this.database.changeDocument<IhmLibraryModel>(_id, { is_deleted: true });
  }

  /** The PDF file, or the picture; nothing when it isn't known on this device. */
  fileOf({ ihmlib_image, ihmlib_pdf }: LibraryDocument): RemoteFile | undefined {
    const { documents } = this.database;
    const pdf = documents.get(ihmlib_pdf, DocumentType.PDF);
    const record = pdf ?? documents.get(ihmlib_image, DocumentType.IMAGE);
    if (!record) return undefined;
    return {
      address: record.remote_url && fetchFileUrl(record.remote_file_key),
      folder: `${IMAGE_MAIN_DIRECTORY}/${pdf ? PDF_DEFAULT_FOLDER : THUMBNAIL_DEFAULT_FOLDER}/`,
      name: pdf ? record.localpath : `thumb_${record.localpath}`,
      savedAs: record.localpath,
      subject: 'Ihm Library',
    };
  }
}
