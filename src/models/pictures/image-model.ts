import { AppConstants } from '../app-constants';
import { DocumentType } from '../app-constants/document-types';

/** A photo: its file on the device and in the server's file store. */
export class ImageModel {
  _id = '';
  uid = '';
  _rev = '';
  type = DocumentType.IMAGE;
  device_id = AppConstants.DEVICE_ID;
  /** Id of the ship or inspection to which the photo belongs; the ship's key for pictures of its library. */
  parent_doc_id = '';
  localpath = '';
  thumb_localpath = '';
  filename = '';
  /** Empty until the photo has been uploaded. */
  remote_url = '';
  thumb_remote_url = '';
  remote_file_key = '';
  thumb_remote_file_key = '';
  cdt = '';
  mdt = '';
}
