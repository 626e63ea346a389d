import { Status } from '../app-constants/status';
import type { UserRole } from '../app-constants/users';
import type { ShipClientModel } from '../ships/ship-client-model';
import type { ShipCreationModel } from '../ships/ship-creation-model';
import type { ShipGeneralDetailsModel } from '../ships/ship-general-details-model';

/** Card of one inspection, which pages hand on; never stored. */
export class InspectionViewModel {
  /** The inspection document's id. */
  id = '';
  flag = '';
  shipName = '';
  shipRegno = '';
  shipIMONo = '';
  /** Address of the ship's picture. */
  shipImage = '';
  inspectionNumber = '';
  /** The set-up has been finished. */
  isCompleted = false;
  status: Status = Status.PENDING;
  /** How many lab results are in, of how many: "3/8". */
  labResultCount = '0';
  /** The same for the client's modifications. */
  labResultModCount = '0';
  /** When the inspection was created. */
  timestamp = '';
  /** The server's copies of the ship's documents, for a ship that the online search found. */
  shipCreationModel: ShipCreationModel | '' = '';
  shipGeneralDetailsModel: ShipGeneralDetailsModel | '' = '';
  shipClientModel: ShipClientModel | '' = '';
  /** Each one a JSON text. */
  shipAssignmentModels: string[] = [];
  /** The roles of whoever created the inspection. */
  inspectionCreatedBy: readonly UserRole[] = [];
}
