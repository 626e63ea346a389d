import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import type { DocumentCopy } from '../store/document-copy';

/** The particulars of the ship that is inspected, if this device has them. */
export function inspectedShip(
  documents: DocumentCopy,
  inspectionId: string,
): Stored<ShipGeneralDetailsModel> | undefined {
  const inspection = documents.get(inspectionId, DocumentType.INSPECTION);
  return documents.get(inspection?.general_details ?? '', DocumentType.I_GENERAL_DETAILS);
}
