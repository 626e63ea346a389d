import { AppConstants } from '../app-constants';
import { Status } from '../app-constants/status';
import { DocumentType } from '../app-constants/document-types';

/** Where a location stands in the inventory. */
export class IHMInventoryModel {
  main_section = '';
  sub_section = '';
}

/** The deck of a location that lies on none, such as the hull's coating. */
export const NO_DECK = 'N/A';

/** Where a location lies on board. */
export class GeneralDetailsModel {
  deck = '';
  location_zone = '';
  compartment_equipment = '';
  compartment_equipment_details = '';
  components = '';
}

/** The picture on which a location is marked. */
export class TagImageModel {
  uid = '';
  /** Id of an image document; empty for a location without a mark. */
  image_id = '';
  tag_type = '';
  x_center = '';
  y_center = '';
  cdt = '';
}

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
