import { AppConstants } from '../app-constants';
import { DocumentType } from '../app-constants/document-types';

/** The ship on which a user worked last. */
export class LastAccessedShipModel {
  _id = '';
  uid = '';
  _rev = '';
  type = DocumentType.LAST_ACCESSED_SHIP;
  device_id = AppConstants.DEVICE_ID;
  cdt = '';
  mdt = '';
  /** That ship's channel, as the only entry. */
  last_accessed_ships: string[] = [];
  username = '';
}
