import { AppConstants } from '../app-constants';
import { Status } from '../app-constants/status';
import { DocumentType } from '../app-constants/document-types';

/** A ship: its identity, and the ids of what belongs to it. */
export class ShipCreationModel {
  _id = '';
  uid = '';
  _rev = '';
  type = DocumentType.SHIP;
  user_id = AppConstants.USERNAME;
  user_type = [...AppConstants.LOGGED_IN_USER_ROLE];
  device_id = AppConstants.DEVICE_ID;
  status = Status.PENDING;
  cdt = '';
  ship_reg_no = '';
  ship_imo_no = '';
  /** Id of the ship's `ShipGeneralDetailsModel`. */
  general_details = '';
  /** Id of the ship's `ShipClientModel`; empty until a client has been saved. */
  client = '';
  /** Ids, the oldest first. */
  inspections: string[] = [];
  pendingRequestCount = 0;
  pendingRequestInspectionId = '';
  /** Of the last completed synchronisation: ISO 8601 with the UTC offset. */
  last_sync = '';
}
