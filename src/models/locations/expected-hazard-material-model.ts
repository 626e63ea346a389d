import { Status, MODIFICATION_HISTORY, STATUS_HISTORY, COMMENT_STATUS } from '../app-constants/status';
import { DocumentType } from '../app-constants/document-types';
import type { LocationCheckProcedures } from '../app-constants/check-results';

/** A hazardous material expected at a location. */
export class ExpectedHazardMaterialModel {
  _id = '';
  _rev = '';
  uid = '';
  type = DocumentType.EXPECTED_HAZARD;
  display_uid = '';
  inspection_id = '';
  location_id = '';
  /** The material's place at its location, from 1 on; a number where a template brought it. */
  serial_no: string | number = '';
  status = Status.PENDING;
  s_mdt = '';
  material_name = '';
  /** What the documents say: "Contained", "Not Contained" or "Unknown". */
  doc_analysis_result = '';
  check_procedures: LocationCheckProcedures | '' = '';
  risk_assessment = '';
  /** Names of reference documents, with ", " between. */
  doc_ref = '';
  cdt = '';
  /** Added or sent to an expert after the initial inspection. */
  is_modification = false;
  /** Of the material's newest history record, like `last_history_status`. */
  last_modification_status = MODIFICATION_HISTORY.DEFAULT;
  last_history_status = STATUS_HISTORY.PENDING;
  created_by_client = false;
  /** The client's; it stays here when deleted. */
  comment = '';
  comment_status = COMMENT_STATUS.EMPTY;
  comment_date = '';
  sample_no_ref = '';
  /** The latest manual holds the validated modification. */
  report_generated = false;

  /** Id of the survey's newest check. By it, merging finds out that two surveyors have checked the material apart. */
  declare last_check?: string;
  /** Of the newest history record too. By it, merging finds out which of two modifications that were begun apart counts. */
  declare last_modification_cdt?: string;
}
