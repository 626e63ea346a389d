import type { ShipClientModel } from './ship-client-model';
import type { ShipCreationModel } from './ship-creation-model';
import type { ShipGeneralDetailsModel } from './ship-general-details-model';

/** Card of one ship in a list; never stored. */
export class ShipViewModel {
  /** When the ship was created. */
  timestamp = '';
  /** Id of the ship's client document. */
  client = '';
  /** The tick in lists from which several ships are chosen. */
  isEditable = true;
  inspections_arr: string[] = [];
  /** The server's copies of the ship's documents, for a ship that the online search found. */
  shipCreationModel: ShipCreationModel | '' = '';
  shipGeneralDetailsModel: ShipGeneralDetailsModel | '' = '';
  shipClientModel: ShipClientModel | '' = '';
  /** Each one a JSON text. */
  shipAssignmentModels: string[] = [];
  /** When this device last synchronised the ship, in ISO 8601; empty for never. */
  last_sync = '';

  /** The ship document's id. */
  id = '';
  shipName = '';
  shipRegno = '';
  shipIMONo = '';
  /** In upper case. */
  flag = '';
  /** Address of the picture. */
  shipImage = '';
  shipChannel = '';
}
