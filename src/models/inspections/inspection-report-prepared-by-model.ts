import { DocumentType } from '../app-constants/document-types';

/** Who prepared an inspection's report. */
export class InspectionReportPreparedByModel {
  _id = '';
  _rev = '';
  uid = '';
  /** Done by an external company. */
  external_inspection = false;
  ship_owner_inspection = false;
  inspection_id = '';
  old_inspection = false;
  type = DocumentType.I_REPORT_BY;
  full_name = '';
  /** The person's title, "Mr" or "Mrs". */
  initials = '';
  company = '';
  address = '';
  position = '';
  /** DD/MM/YYYY. */
  date_report = '';
  /** The survey centre: four characters, with which the inspection number begins. */
  connecting_dist = '';
  cdt = '';
}
