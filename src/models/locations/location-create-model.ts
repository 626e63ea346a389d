import { AppConstants } from '../app-constants';
import { Status } from '../app-constants/status';
import { DocumentType } from '../app-constants/document-types';
import { GeneralDetailsModel, IHMInventoryModel, TagImageModel } from './location-sections';

/** A location of the check plan. */
export class LocationCreateModel {
  _id = '';
  uid = '';
  _rev = '';
  type = DocumentType.LOCATION;
  user_id = AppConstants.USERNAME;
  device_id = AppConstants.DEVICE_ID;
  display_uid = '';
  inspection_id = '';
  /** Completed when each of its materials is. */
  status = Status.PENDING;
  cdt = '';
  ihm_inventory = new IHMInventoryModel();
  tag = new TagImageModel();
  general_details = new GeneralDetailsModel();
  /** Ids, in the order of display. */
  expected_hazard_materials: string[] = [];
  shade = new TagImageModel();

  /** The first mark, kept when the client marks the location anew. */
  declare oldtag?: TagImageModel;
}
