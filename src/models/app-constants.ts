import { DocumentType, channel_type, NON_ZL_SHIP } from './app-constants/document-types';
import { UserRole, UserType, LDAP_USER_TYPE } from './app-constants/users';
import {
  Status,
  MODIFICATION_HISTORY,
  MODIFICATION_HISTORY_NAME,
  STATUS_HISTORY,
  STATUS_HISTORY_NAME,
  PRIORITY_STATUS,
  COMMENT_STATUS,
  EMAIL_STATUS,
  UPLOAD_STATUS,
} from './app-constants/status';
import {
  LabResultsData,
  LAB_RESULT,
  PENDING_RESULT_TEXT,
  LocationCheckProcedures,
  RISK_LEVEL_ASSESMENT_TYPE,
  NA,
} from './app-constants/check-results';
import { report_case, Reports, REPORT_KEY, REPORT, ReportMessage } from './app-constants/reports';
import { ErrorMessage, WARNINGS } from './app-constants/error-messages';
import { ALERT_TXT } from './app-constants/alert-texts';
import { SuccessMessage, LoaderMessage } from './app-constants/notices';
import { BUTTON_NAMES } from './app-constants/button-names';
import { PageTitle, PAGINATION_SECTION_NM } from './app-constants/page-titles';
import { LOGIN } from './app-constants/login-texts';
import {
  ShipPage,
  DASHBOARD_TXT,
  SHIP_CREATION,
  SHIP_CONTENT,
  SHIP_ASSIGN,
  COPY_VSCP_TXT,
} from './app-constants/ship-texts';
import {
  InspectionPage,
  INSPECTION_CREATION,
  INSPECTION_HISTORY,
  INSPECTION_CONTENT,
  ONBOARDCHECK_TXT,
  LAB_RESULT_FILL_MSG,
} from './app-constants/inspection-texts';
import {
  IHMINVENTORY_PAGES_NAMES,
  MODIFICATION_RECORD_PAGE_INFO,
  MODIFICATION_SELECTED_FILTER,
  MODIFICATION_SELECTED_FILTER_TEXT,
  IHM_LIBRARY_POPOVER,
} from './app-constants/maintenance-texts';
import { ACTION_SHEET_LOC, IMAGE_TEXTS } from './app-constants/image-texts';
import { LEGALS_DATA } from './app-constants/legal-texts';
import { PLATFORM, FOLDERS, IMAGE_PATH, IMAGE_SIZES } from './app-constants/device';
import { ENDPOINTS, TIMEOUTS, ApiSuccessMessage } from './app-constants/endpoints';
import { FORMATS } from './app-constants/formats';
import { overSignals } from './app-constants/over-signals';
import { SESSION_VALUES } from './app-constants/session-values';
import { SETTINGS } from './app-constants/settings';

/**
 * The one table of codes, settings and texts. Settings and session values are writable, and whatever shows them
 * redraws; everything else is fixed.
 */
export const AppConstants = Object.assign(overSignals({ ...SETTINGS, ...SESSION_VALUES }), {
  DocumentType,
  channel_type,
  NON_ZL_SHIP,

  UserRole,
  UserType,
  LDAP_USER_TYPE,

  Status,
  MODIFICATION_HISTORY,
  MODIFICATION_HISTORY_NAME,
  STATUS_HISTORY,
  STATUS_HISTORY_NAME,
  PRIORITY_STATUS,
  COMMENT_STATUS,
  EMAIL_STATUS,
  UPLOAD_STATUS,

  LabResultsData,
  LAB_RESULT,
  PENDING_RESULT_TEXT,
  LocationCheckProcedures,
  RISK_LEVEL_ASSESMENT_TYPE,
  NA,

  report_case,
  Reports,
  REPORT_KEY,
  REPORT,
  ReportMessage,

  ErrorMessage,
  WARNINGS,

  ALERT_TXT,

  SuccessMessage,
  LoaderMessage,

  BUTTON_NAMES,

  PageTitle,
  PAGINATION_SECTION_NM,

  LOGIN,

  ShipPage,
  DASHBOARD_TXT,
  SHIP_CREATION,
  SHIP_CONTENT,
  SHIP_ASSIGN,
  COPY_VSCP_TXT,

  InspectionPage,
  INSPECTION_CREATION,
  INSPECTION_HISTORY,
  INSPECTION_CONTENT,
  ONBOARDCHECK_TXT,
  LAB_RESULT_FILL_MSG,

  IHMINVENTORY_PAGES_NAMES,
  MODIFICATION_RECORD_PAGE_INFO,
  MODIFICATION_SELECTED_FILTER,
  MODIFICATION_SELECTED_FILTER_TEXT,
  IHM_LIBRARY_POPOVER,

  ACTION_SHEET_LOC,
  ...IMAGE_TEXTS,

  LEGALS_DATA,

  PLATFORM,
  ...FOLDERS,
  IMAGE_PATH,
  ...IMAGE_SIZES,

  ...ENDPOINTS,
  ...TIMEOUTS,
  ApiSuccessMessage,

  ...FORMATS,
} as const);
