import { AppConstants } from '../app-constants';
import { DocumentType } from '../app-constants/document-types';

/** A PDF file: on the device and in the server's file store. */
export class PdfModel {
  _id = '';
  uid = '';
  _rev = '';
  type = DocumentType.PDF;
  device_id = AppConstants.DEVICE_ID;
  /** Id of the ship or inspection to which the file belongs; the ship's key for documents of its library. */
  parent_doc_id = '';
  serial_no = '';
  status = '';
  localpath = '';
  filename = '';
  display_name = '';
  /** Empty until the file has been uploaded. */
  remote_url = '';
  remote_file_key = '';
  cdt = '';
  /** Marks the files that a synchronisation moves. */
  is_gen_arrg = true;
  /** False for what came after the initial inspection. */
  is_from_initial = true;
}
