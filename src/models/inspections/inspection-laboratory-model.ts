import { DocumentType } from '../app-constants/document-types';

/** A laboratory of an inspection. */
export class InspectionLaboratoryModel {
  _id = '';
  uid = '';
  _rev = '';
  inspection_id = '';
  type = DocumentType.I_LABORATORY;
  serial_no = '';
  /** Name and address, with " - " between. */
  laboratory = '';
  cdt = '';
  /** A sample check named it first. */
  is_created_from_inventory = false;
}
