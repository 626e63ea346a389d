import { AppConstants } from '../app-constants';
import { Status, PRIORITY_STATUS } from '../app-constants/status';
import { DocumentType } from '../app-constants/document-types';

/** Ids of the documents to which an inspection refers. */
export class DocRef {
  /** Of the fixed kinds. */
  org_docs_ref: string[] = [];
  /** Named by the user. */
  other_docs_ref: string[] = [];
}

/** One inspection of a ship: where it stands, and the ids of what belongs to it. */
export class InspectionCreationModel {
  _id = '';
  uid = '';
  _rev = '';
  type = DocumentType.INSPECTION;
  user_id = AppConstants.USERNAME;
  user_type = [...AppConstants.LOGGED_IN_USER_ROLE];
  device_id = AppConstants.DEVICE_ID;
  status = Status.PENDING;
  ship_id = '';
  cdt = '';
  general_details = '';
  report_prepared_by = '';
  responsible_persons: unknown[] = [];
  client = '';
  ihm_hazmat_expert_company = '';
  laboratories: string[] = [];
  /** One id for each slot, empty for an empty slot. */
  supporting_documents: string[] = [];
  /** How many lab results are in, of how many: "3/8". */
  lab_result_summary = '0';
  /** The same for the client's modifications. */
  lab_result_mod_summary = '0';
  /** The set-up has been finished. */
  is_completed = false;
  /** Survey centre, year, IMO number and three random characters, with "/" between. */
  inspection_number = '';
  total_sample_count = 0;
  total_sample_count_temp = 0;
  last_modification_priority = PRIORITY_STATUS.MAJOR;
  /** Revisions of the maintenance reports, counted by the server. */
  last_minor_revision_number = 0;
  last_inspection_Number_version = 0;
  /** The number of requests for expert sampling, "#", and the reports made for the latest one. */
  request_count = '0#0';
  /** False while a request for expert sampling is open. */
  request_completed_byexpert = true;
  /** The latest request's sample list has been generated. */
  request_report_generated = false;
  /** The highest running number of a sample: a number, or the digits of a sample number. */
  total_max_hazard_count: string | number = '';
  strategyReportComment = '';

  /** Added before the first write. */
  declare docs_ref?: DocRef;
}
