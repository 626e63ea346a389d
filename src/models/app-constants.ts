import { ErrorMessage, WARNINGS } from './app-constants/error-messages';
import { ALERT_TXT, LEAVING_QUESTIONS } from './app-constants/alert-texts';
import { SuccessMessage, LoaderMessage } from './app-constants/notices';
import { BUTTON_NAMES } from './app-constants/button-names';
import { PageTitle, PAGINATION_SECTION_NM } from './app-constants/page-titles';
import { LOGIN } from './app-constants/login-texts';
import { ShipPage, SHIP_ASSIGN, COPY_VSCP_TXT } from './app-constants/ship-texts';
import { INSPECTION_CONTENT, ONBOARDCHECK_TXT, LAB_RESULT_FILL_MSG } from './app-constants/inspection-texts';
import {
  IHMINVENTORY_PAGES_NAMES,
  MODIFICATION_RECORD_PAGE_INFO,
  MODIFICATION_SELECTED_FILTER,
  MODIFICATION_SELECTED_FILTER_TEXT,
  IHM_LIBRARY_POPOVER,
} from './app-constants/maintenance-texts';
import { ACTION_SHEET_LOC, IMAGE_TEXTS } from './app-constants/image-texts';
import { LEGALS_DATA } from './app-constants/legal-texts';
import { FOLDERS, IMAGE_PATH, IMAGE_SIZES } from './app-constants/device';
import { ENDPOINTS, TIMEOUTS, ApiSuccessMessage } from './app-constants/endpoints';
import { FORMATS } from './app-constants/formats';
import { overSignals } from './app-constants/over-signals';
import { SESSION_VALUES } from './app-constants/session-values';
import { SETTINGS } from './app-constants/settings';

/**
 * Settings, session values, and the texts that several places share. Settings and session values are writable, and whatever
 * shows them redraws. Codes come from their own files, and a text that is used once stands where it shows.
 */
export const AppConstants = Object.assign(overSignals({ ...SETTINGS, ...SESSION_VALUES }), {
  ErrorMessage,
  WARNINGS,

  ALERT_TXT,
  LEAVING_QUESTIONS,

  SuccessMessage,
  LoaderMessage,

  BUTTON_NAMES,

  PageTitle,
  PAGINATION_SECTION_NM,

  LOGIN,

  ShipPage,
  SHIP_ASSIGN,
  COPY_VSCP_TXT,

  INSPECTION_CONTENT,
  ONBOARDCHECK_TXT,
  LAB_RESULT_FILL_MSG,

  IHMINVENTORY_PAGES_NAMES,
  MODIFICATION_RECORD_PAGE_INFO,
  MODIFICATION_SELECTED_FILTER,
  MODIFICATION_SELECTED_FILTER_TEXT,
  IHM_LIBRARY_POPOVER,

  ACTION_SHEET_LOC,
  IMAGE_TEXTS,

  LEGALS_DATA,

  ...FOLDERS,
  IMAGE_PATH,
  ...IMAGE_SIZES,

  ...ENDPOINTS,
  ...TIMEOUTS,
  ApiSuccessMessage,

  ...FORMATS,
} as const);
