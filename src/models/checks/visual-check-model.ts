import { AppConstants } from '../app-constants';
import { DocumentType } from '../app-constants/document-types';
import type { Status } from '../app-constants/status';
import type { LabResultsData } from '../app-constants/check-results';
import { RiskAssessmentModel } from './risk-assessment-model';

/** What was found of a material that is there, or may be. */
export class ContainedPchmModel {
  quantity = '';
  q_unit = '';
  /** With ", " between. */
  remarks = '';
  recommended_action = '';
  is_pchm = false;
  fibretype = '';
}

/** A visual check of an expected material. */
export class VisualCheckModel {
  _id = '';
  type = DocumentType.VISUAL_CHECK;
  user_id = AppConstants.USERNAME;
  device_id = AppConstants.DEVICE_ID;
  /** Formed like a sample number. */
  display_uid = '';
  hazard_id = '';
  cdt = '';
  paint_color = '';
  /** With ", " between. */
  fibre_type = '';
  /** Ids of image documents. */
  photos: string[] = [];
  /** Id of an image document of the ship's library. */
  library_photo = '';
  contained_pchm = new ContainedPchmModel();
  /** Stays empty: `riskAssessment` holds the scores. */
  risk_assessment = new RiskAssessmentModel();
  ref_doc_name = '';
  comments_visual = '';
  remark_notcontained = '';
  /** Saved after the initial inspection. */
  is_from_modified = false;

  declare check_result?: LabResultsData;
  declare riskAssessment?: RiskAssessmentModel;
  declare status?: Status;
}
