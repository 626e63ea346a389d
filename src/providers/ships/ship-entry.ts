import { DocumentType } from '../../models/app-constants/document-types';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';
import { ShipViewModel } from '../../models/ships/ship-view-model';
import { readable } from '../documents/readable';
import type { StoreDocument } from '../store/document-copy';

/** A ship in an answer of the server, its documents as JSON texts. Any of it may be missing. */
export interface ShipEntry {
  readonly shipCreationModel?: string;
  readonly shipGeneralDetailsModel?: string;
  readonly shipClientModel?: string;
  readonly shipAssignmentModels?: string[];
  /** Address of its picture. */
  readonly shipPhotoUrl?: string;
}

/** The ship's card, yet without a picture; `undefined` for an entry that can't be read. */
export function cardOfEntry(entry: ShipEntry): ShipViewModel | undefined {
  try {
    const ship = parse(DocumentType.SHIP, entry.shipCreationModel);
    const details = parse(DocumentType.I_GENERAL_DETAILS, entry.shipGeneralDetailsModel);
    const client = parse(DocumentType.I_CLIENT, entry.shipClientModel);
    return Object.assign(new ShipViewModel(), {
      shipCreationModel: ship ?? '',
      id: ship?.uid ?? '',
      timestamp: ship?.cdt ?? '',
      shipGeneralDetailsModel: details ?? '',
      shipName: details?.ship_name ?? '',
      shipRegno: details?.ship_reg_no ?? '',
      shipIMONo: details?.ship_imo_no ?? '',
      flag: details?.flag.toUpperCase() ?? '',
      shipClientModel: client ?? '',
      client: client?.uid ?? '',
      shipAssignmentModels: entry.shipAssignmentModels ?? [],
    });
  } catch {
    return undefined;
  }
}

function parse<T extends KnownType>(type: T, text?: string): DocumentsByType[T] | undefined {
  const document = text ? (JSON.parse(text) as StoreDocument | null) : null;
  if (!document) return undefined;
  // The server sends a ship's inspections in the place of their ids.
  const { inspections } = document;
  const record = { ...readable({ ...document, type }), ...(Array.isArray(inspections) && { inspections }) };
  return record as object as DocumentsByType[T];
}
