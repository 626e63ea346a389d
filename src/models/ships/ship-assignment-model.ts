import { AppConstants } from '../app-constants';
import { Status } from '../app-constants/status';
import { DocumentType } from '../app-constants/document-types';
import { type UserType, UserRole } from '../app-constants/users';

/** A ship's assignment to one user. */
export class ShipAssignmentModel {
  _id = '';
  _rev = '';
  type = DocumentType.SHIPASSIGNMENT;
  cdt = '';
  shipid = '';
  /** What the user is: the server writes one role or its word, the device the list of the creator's roles. */
  usertype: UserRole | UserRole[] | UserType = UserRole.EXPERT;
  /** The assigned user's login name. */
  user_id = AppConstants.USERNAME;
  firstname = '';
  lastname = '';
  emailid = '';
  position = '';
  phoneno = '';
  status = Status.ACTIVE;
}
