import { AppConstants } from '../../models/app-constants';
import type { InspectionRights } from '../rights/inspection-rights';

const { INSPECTION_CONTENT: TEXTS } = AppConstants;

/** What the menu of an inspection's working screen offers. */
export function menuEntries(may: InspectionRights, hasLocations: boolean, mayReopen: boolean): string[] {
  if (!may.changeInspection) return mayReopen ? [TEXTS.TXT_REOPEN_INSP, TEXTS.TXT_VIEW_INSP] : [TEXTS.TXT_VIEW_INSP];
  return [
    TEXTS.TXT_EDIT_INSP,
    TEXTS.TXT_CLOSE_INSP,
    ...(may.deleteLocations && hasLocations ? [TEXTS.TXT_DELETE_LOC] : []),
    ...(may.copyLocations ? [TEXTS.CREATE_VSCP] : []),
  ];
}
