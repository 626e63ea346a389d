import type { DocumentStore } from './document-store.ts';
import type { Revision } from './revisions.ts';
import { ShipAssignments } from './ship-assignments.ts';

/** A ship as the online search tells of it: its documents as JSON texts. */
export interface ShipFound {
  shipCreationModel: string;
  shipGeneralDetailsModel: string;
  shipClientModel: string;
  /** Those in force. */
  shipAssignmentModels: string[];
  shipPhotoUrl: string;
}

/** The ships whose name, register number or IMO number holds the text. */
export function findShips(text: string, documents: DocumentStore): Revision[] {
  const wanted = text.trim().toLowerCase();
  if (!wanted) return [];
  return documents.ofType('ship').filter((ship) => {
    const details = documents.read(String(ship['general_details']));
    const names = [details?.['ship_name'], ship['ship_reg_no'], ship['ship_imo_no']];
    return names.some((name) => typeof name === 'string' && name.toLowerCase().includes(wanted));
  });
}

/** Of the documents that the ship names, those in channels that the asker may read. */
export function describeShip(
  ship: Revision,
  documents: DocumentStore,
  mayRead: (channel: string) => boolean = () => true,
): ShipFound {
  const read = (id: unknown): Revision | undefined => {
    const document = documents.read(String(id));
    return document && mayRead(document.channels ?? '') ? document : undefined;
  };
  const details = read(ship['general_details']);
  const inspections = [ship['inspections'] ?? []].flat().flatMap((id) => {
    const inspection = read(id);
    return inspection ? [{ ...inspection, timestamp: inspection['cdt'] }] : [];
  });
  return {
    shipCreationModel: JSON.stringify({ ...ship, inspections }),
    shipGeneralDetailsModel: JSON.stringify(details ?? {}),
    shipClientModel: JSON.stringify(read(ship['client']) ?? {}),
    shipAssignmentModels: new ShipAssignments(documents).of(ship._id).map((assignment) => JSON.stringify(assignment)),
    shipPhotoUrl: String(read(details?.['ship_photo'])?.['thumb_remote_url'] ?? ''),
  };
}
