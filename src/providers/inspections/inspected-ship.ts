import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import type { DocumentCopy } from '../documents/document-copy';

/** The particulars of the ship that is inspected, if this device has them. */
export function inspectedShip(
  documents: DocumentCopy,
  inspectionId: string,
): Stored<ShipGeneralDetailsModel> | undefined {
  const inspection = documents.get<InspectionCreationModel>(inspectionId);
  return documents.get<ShipGeneralDetailsModel>(inspection?.general_details ?? '');
}
