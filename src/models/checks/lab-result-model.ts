import { AppConstants } from '../app-constants';
import { DocumentType } from '../app-constants/document-types';
import type { Status } from '../app-constants/status';
import type { LabResultsData } from '../app-constants/check-results';
import { RiskAssessmentModel } from './risk-assessment-model';

/** What the laboratory found. */
export class ContainedConclusionModel {
  qty_component = '';
  qty_component_unit = '';
  qty_hazard_material = '';
  qty_hazard_material_unit = '';
  paint_color = '';
  /** With ", " between, like the remarks and the documents. */
  fibre_type = '';
  remarks = '';
  recommended_action = '';
  supportingDocs = '';
  cdt = '';

  /** The recommended action in older documents. */
  declare recommend_action?: string;
}

/** The laboratory's result for a sample. */
export class LabResultModel {
  uid = '';
  _rev = '';
  type = DocumentType.LAB_RESULT;
  user_id = AppConstants.USERNAME;
  device_id = AppConstants.DEVICE_ID;
  sample_check_id = '';
  s_mdt = '';
  cdt = '';
  contained_conclusion = new ContainedConclusionModel();
  /** None unless the material is contained. */
  risk_assessment: RiskAssessmentModel | null = new RiskAssessmentModel();
  remark_notcontained = '';

  declare status?: Status;
  declare check_result?: LabResultsData;
}
