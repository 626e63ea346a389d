import { AppConstants } from '../app-constants';
import { DocumentType } from '../app-constants/document-types';

/** The ships on which a user works. */
export class UserProfileModel {
  _id = '';
  uid = '';
  _rev = '';
  type = DocumentType.USER_PROFILE;
  device_id = AppConstants.DEVICE_ID;
  cdt = '';
  mdt = '';
  /** The ships' channels. */
  user_channels: string[] = [];
  username = '';
}
