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
