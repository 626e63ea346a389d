import { AppConstants } from '../app-constants';
import { type UserRole, UserType } from '../app-constants/users';

/** The trace of one login. */
export class userData {
  _id = '';
  uid = '';
  _rev = '';
  type = UserType.USER;
  channels = '';
  username = '';
  full_name = '';
  /** "true" or "false". */
  remember = '';
  /** Stays empty: the token isn't stored here. */
  auth_token = '';
  token_expiry = '';
  login_timestamp = '';
  /** "1" for a login. */
  active = '';
  terms_version = '';
  terms_accept_timestamp = '';
  device_id = AppConstants.DEVICE_ID;
  platform = AppConstants.DEVICE_PLATFORM;
  device_model = AppConstants.DEVICE_MODEL;
  device_version = AppConstants.DEVICE_VERSION;
  app_version_code = '';
  app_version_name = '';
  user_role: readonly UserRole[] | '' = '';
  app = 'vantor_v2';
  cdt = '';
}
