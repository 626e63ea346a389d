import type { UserRole } from './users';

/** What the application knows about this run, as it stands at the start. */
export const SESSION_VALUES = {
  /** The logged-in user's name; it stays after a log-out until the next user's dashboard shows. */
  USERNAME: '',
  LOGGED_IN_USER_ROLE: [] as readonly UserRole[],

  /** Empty in a browser. */
  DEVICE_ID: '',
  /** The platform's name as the device reports it, "3" in a browser. */
  DEVICE_PLATFORM: '',
  DEVICE_MODEL: '',
  DEVICE_VERSION: '',

  // The server hands these out before the first synchronisation, and a new `BASE_URL` with them.
  SYNC_GATEWAY_URL: '',
  SYNC_GATEWAY_USER: '',
  /** Kept in memory only. */
  SYNC_GATEWAY_USERPWD: '',
  /** Where the maintenance notice lies in its bucket. */
  MAINTENANCE_URL: '',

  /** The user chose to work without a connection. */
  SETOFFLINE: false,
};
