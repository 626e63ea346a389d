import { DocumentType } from '../app-constants/document-types';

/** The hazmat expert company of an inspection. */
export class InspectionHazmatExpertModel {
  _id = '';
  _rev = '';
  uid = '';
  inspection_id = '';
  type = DocumentType.I_IHM_HAZMAT_EXPERT_COMPANY;
  name = '';
  address = '';
  /** As typed. */
  telephone_number: string | number = 0;
  survey_period = '';
  project_coordinator = '';
  hazmat_experts = '';
  cdt = '';
}
