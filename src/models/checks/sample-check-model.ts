import { AppConstants } from '../app-constants';
import { DocumentType } from '../app-constants/document-types';

/** A sample taken of an expected material, or asked for. */
export class SampleCheckModel {
  _id = '';
  uid = '';
  _rev = '';
  type = DocumentType.SAMPLE_CHECK;
  user_id = AppConstants.USERNAME;
  device_id = AppConstants.DEVICE_ID;
  /** The sample number. */
  display_uid = '';
  hazard_id = '';
  cdt = '';
  /** Id of one of the inspection's laboratories. */
  laboratory = '';
  /** Ids of image documents. */
  photos: string[] = [];
  qrcode = '';
  /** Id of an image document of the ship's library. */
  library_photo = '';
  qty_component = '';
  qty_component_unit = '';
  comments_sample = '';
  /** The client asks for an expert to take the sample. */
  required_expert = false;
  port_request = '';
  /** DD/MM/YYYY. */
  survey_date = '';
  email_requester = '';
  phone_requester = '';
  /** Saved after the initial inspection. */
  is_from_modified = false;
}
