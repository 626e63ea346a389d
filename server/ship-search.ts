import type { DocumentStore } from './document-store.ts';
import type { Revision } from './revisions.ts';

/** A ship as the online search tells of it: its documents as JSON texts. */
export interface ShipFound {
  shipCreationModel: string;
  shipGeneralDetailsModel: string;
  shipClientModel: string;
  shipAssignmentModels: string[];
  shipPhotoUrl: string;
}

/** The ships whose name, register number or IMO number holds the text. */
export function findShips(text: string, documents: DocumentStore): ShipFound[] {
  const wanted = text.trim().toLowerCase();
  if (!wanted) return [];
  const read = (id: unknown): Revision | undefined => {
    const revision = documents.get(String(id))?.leaves[0]?.revision;
    return revision?._deleted ? undefined : revision;
  };
  const assignments = documents.ofType('ship_assignment');
  return documents.ofType('ship').flatMap((ship) => {
    const details = read(ship['general_details']);
    const names = [details?.['ship_name'], ship['ship_reg_no'], ship['ship_imo_no']];
    if (
      !names.some((name) =>
        String(name ?? '')
          .toLowerCase()
          .includes(wanted),
      )
    )
      return [];
    const inspections = (ship['inspections'] as string[]).flatMap((id) => {
      const inspection = read(id);
      return inspection ? [{ ...inspection, timestamp: inspection['cdt'] }] : [];
    });
    return [
      {
        shipCreationModel: JSON.stringify({ ...ship, inspections }),
        shipGeneralDetailsModel: JSON.stringify(details ?? {}),
        shipClientModel: JSON.stringify(read(ship['client']) ?? {}),
        shipAssignmentModels: assignments
          .filter((assignment) => assignment['shipid'] === ship._id)
          .map((assignment) => JSON.stringify(assignment)),
        shipPhotoUrl: String(read(details?.['ship_photo'])?.['thumb_remote_url'] ?? ''),
      },
    ];
  });
}
