/** Paths below `BASE_URL`; the version check alone stands below `MYNAVOREL_APP_UPDATE_URL`. */
export const ENDPOINTS = {
  LOGIN_ENDPOINT: 'api/login_v3',
  GET_SYNC_INFO: 'api/syncInfo',
  GET_SHIP_DETAILS_ENDPOINT: 'api/shipdetails/load/',
  SHIP_SEARCH_ENDPOINT: 'api/ship/fetchShipInfo',
  SHIP_ASGN_ENDPOINT: 'api/ship/assignShip',
  SHIP_ASGN_MULTI_SHIPS_ENDPOINT: 'api/ship/assignMultiShips',
  SHIP_ASGN_SHIP_TO_MULTI_USERS_ENDPOINT: 'api/ship/assignShipToMultiUsers',
  SHIP_UNASGN_ENDPOINT: 'api/ship/unassignShipFromUser',
  GET_ASSIGNED_SHIPS_INFO: 'api/ship/getUserShipsInfo',
  QUALIFUSER_READ_ENDPOINT: 'api/user_profile/getCBQualifUsers',
  QUALIFUSER_CREATE_ENDPOINT: 'api/user_profile/createUpdateCBQualifUserProfile',
  QUALIFUSER_DELETE_ENDPOINT: 'api/user_profile/deleteCBQualifUser',
  QUALIF_USER_ROLE_CHECK_ENDPOINT: 'api/qualif/qualifUserCheckV2',
  CLIENT_SHIP_LIST_ENDPOINT: 'api/shipdetails/loadShipsByLogin',
  USERNAME_FROM_EMAIL: 'api/util/getLoginByEmail',
  GET_EMAIL_TO_MANAGER_ENDPOINT: 'api/emailApi/sendEmail_v2',
  GENERATE_REPORTS: 'api/report_v1/generate-pdf',
  FILE_UPLOAD: 'filehandler/s3/upload/',
  FILE_DOWNLOAD: 'filehandler/s3/fetch',
  GET_PLAYSTORE_VERSION: '/appinfo/getLatestVersion.json',
} as const;

/** In milliseconds. */
export const TIMEOUTS = {
  REQUEST_TIMEOUT_COMMON: 60000,
  REQUEST_TIMEOUT_REPORT: 120000,
} as const;

/** The `response.status` of an answer that carries what was asked for. */
export const ApiSuccessMessage = {
  SUCCESS: 'SUCCESS',
} as const;
