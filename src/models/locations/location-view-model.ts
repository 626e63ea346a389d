import { Status } from '../app-constants/status';
import type { ExpectedHazardMaterialModel } from './expected-hazard-material-model';

/** Row of one location in a list; never stored. */
export class LocationViewModel {
  /** The location document's id. */
  locid = '';
  displayId = '';
  locName = '';
  is_editable = false;
  compartmentEquipment = '';
  compartmentEquipmentdesc = '';
  components = '';
  deck = '';
  locStatus = Status.PENDING;
  /** Id of the location's picture; lists put the address of its thumbnail here. */
  taggedImageId = '';
  /** Address of the whole picture. */
  imagepath = '';
  mainSectionName = '';
  subSectionName = '';
  materialArrayList: ExpectedHazardMaterialModel[] = [];
  /** Ids of all the materials, also of those that the list leaves out. */
  materialIsdArrayList: string[] = [];
}
