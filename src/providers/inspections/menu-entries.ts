import { INSPECTION_CONTENT } from '../../models/app-constants/inspection-texts';

interface MenuState {
  /** Whether the user works on the inspection itself. */
  readonly isEditable: boolean;
  readonly isOngoing: boolean;
  readonly canDeleteLocations: boolean;
  readonly mayReopen: boolean;
}

const TEXTS = INSPECTION_CONTENT;

/** What the menu of an inspection's working screen offers. */
export function menuEntries({ isEditable, isOngoing, canDeleteLocations, mayReopen }: MenuState): string[] {
  if (!isEditable) return mayReopen ? [TEXTS.TXT_REOPEN_INSP, TEXTS.TXT_VIEW_INSP] : [TEXTS.TXT_VIEW_INSP];
  return [
    TEXTS.TXT_EDIT_INSP,
    TEXTS.TXT_CLOSE_INSP,
    ...(canDeleteLocations ? [TEXTS.TXT_DELETE_LOC] : []),
    ...(isOngoing ? [TEXTS.CREATE_VSCP] : []),
  ];
}
