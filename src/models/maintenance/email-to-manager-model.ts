import { AppConstants } from '../app-constants';
import { ResponsiblePerson } from '../ships/ship-client-model';

/** A client's request for sampling by an expert. */
export class EmailToManagerModel {
  _id = '';
  _rev = '';
  uid = '';
  cdt = '';
  type = AppConstants.DocumentType.EMAIL_TO_MANAGER;
  inspection_id = '';
  ship_id = '';
  hazard_id = '';
  status = AppConstants.EMAIL_STATUS.PENDING;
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
