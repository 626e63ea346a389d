import { DocumentType } from '../app-constants/document-types';
import type { LabResultsData } from '../app-constants/check-results';
import { PRIORITY_STATUS, MODIFICATION_HISTORY, STATUS_HISTORY } from '../app-constants/status';

/** One version of a material that the client has changed. */
export class HistoryClientModel {
  _id = '';
  _rev = '';
  uid = '';
  type = DocumentType.HISTORY_CLIENT;
  hazard_id = '';
  hazard_name = '';
  inspection_id = '';
  location_id = '';
  cdt = '';
  /** Absent until the lab result of a sample is in. */
  check_result: LabResultsData | '' | undefined = '';
  /** Id of the check: one of these two. */
  visual_id = '';
  sample_id = '';
  READY_FOR_ZL_SURVEY_DATE = '';
  PENDING_REVIEW_DATE = '';
  DECLINED_DATE = '';
  VALIDATED_DATE = '';
  /** Empty until the lab result of a sample is in. */
  priority: PRIORITY_STATUS | '' = PRIORITY_STATUS.MAJOR;
  /** The survey job number, given by the server. */
  soc_id = '';
  is_visual_check = false;
  comments = '';
  reason_for_denial = '';
  modification_status = MODIFICATION_HISTORY.DEFAULT;
  history_status = STATUS_HISTORY.PENDING;
  /** A manual holds the validated change. */
  report_generated = false;

  /** Why the surveyor denied the change, given by the server. */
  declare reason?: string;
  /** When the survey job was submitted, given by the server. */
  declare job_submit_cdt?: string;
  /** Id of an image document: the picture on which the location was marked anew. */
  declare tag_image_id?: string;
}
