import { AppConstants } from '../app-constants';
import { EMAIL_STATUS } from '../app-constants/status';
import { DocumentType } from '../app-constants/document-types';
import { ResponsiblePerson } from '../ships/ship-client-model';

/** A client's request for sampling by an expert. */
export class EmailToManagerModel {
  _id = '';
  _rev = '';
  uid = '';
  cdt = '';
  type = DocumentType.EMAIL_TO_MANAGER;
  inspection_id = '';
  ship_id = '';
  hazard_id = '';
  status = EMAIL_STATUS.PENDING;
  ship_name = '';
  imo_number = '';
  ship_registration_number = '';
  portOfSurvey = '';
  /** YYYY-MM-DD. */
  proposedSurveyDate = '';
  emailRequester = '';
  phoneNumberRequester = '';
  responsible_person = new ResponsiblePerson();
  user_id = AppConstants.USERNAME;
}
