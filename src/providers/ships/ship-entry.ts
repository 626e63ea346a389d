import type { ShipClientModel } from '../../models/ships/ship-client-model';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import type { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import { ShipViewModel } from '../../models/ships/ship-view-model';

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
    const ship = parse<ShipCreationModel>(entry.shipCreationModel);
    const details = parse<ShipGeneralDetailsModel>(entry.shipGeneralDetailsModel);
    const client = parse<ShipClientModel>(entry.shipClientModel);
    return Object.assign(new ShipViewModel(), {
      shipCreationModel: ship ?? '',
      id: ship?.uid ?? '',
      timestamp: ship?.cdt ?? '',
      shipGeneralDetailsModel: details ?? '',
      shipName: details?.ship_name ?? '',
      shipRegno: details?.ship_reg_no ?? '',
      shipIMONo: details?.ship_imo_no ?? '',
      flag: details?.flag?.toUpperCase() ?? '',
      shipClientModel: client ?? '',
      client: client?.uid ?? '',
      shipAssignmentModels: entry.shipAssignmentModels ?? [],
    });
  } catch {
    return undefined;
  }
}

function parse<T>(text?: string): Partial<T> | undefined {
  return text ? ((JSON.parse(text) as Partial<T> | null) ?? undefined) : undefined;
}
