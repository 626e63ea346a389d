import {
  checkmarkCircleOutline,
  closeCircleOutline,
  closeOutline,
  createOutline,
  flaskOutline,
  hourglassOutline,
  ribbonOutline,
} from 'ionicons/icons';
import { MODIFICATION_HISTORY, MODIFICATION_HISTORY_NAME } from '../../models/app-constants/status';

export interface ModificationLook {
  readonly icon: string;
  readonly look: string;
  readonly name: string;
}

const DRAFT = { icon: createOutline, look: 'is-pending', name: MODIFICATION_HISTORY_NAME.DRAFT };

/** Of some the user knows only that somebody has yet to look at them. */
const OTHERWISE = { icon: createOutline, look: 'is-elsewhere', name: MODIFICATION_HISTORY_NAME.PENDING_REVIEW };

/** How the place of a modification looks wherever it shows. Orange waits for the ship, grey for somebody else. */
const LOOKS: Partial<Record<number, ModificationLook>> = {
  [MODIFICATION_HISTORY.DEFAULT]: OTHERWISE,
  [MODIFICATION_HISTORY.ALL]: OTHERWISE,
  [MODIFICATION_HISTORY.READY_TO_SEND_BACK_TO_CLIENT]: OTHERWISE,
  [MODIFICATION_HISTORY.DRAFT]: DRAFT,
  [MODIFICATION_HISTORY.PENDING_LAB_RESULT_BY_CLIENT]: DRAFT,
  [MODIFICATION_HISTORY.REQUESTING_PENDING_EXPERT]: {
    icon: flaskOutline,
    look: 'is-pending',
    name: MODIFICATION_HISTORY_NAME.REQUESTING_PENDING_EXPERT,
  },
  [MODIFICATION_HISTORY.READY_FOR_ZL_SURVEY]: {
    icon: ribbonOutline,
    look: 'is-pending',
    name: MODIFICATION_HISTORY_NAME.READY_FOR_ZL_SURVEY,
  },
  [MODIFICATION_HISTORY.PENDING_EXPERT]: {
    icon: flaskOutline,
    look: 'is-elsewhere',
    name: MODIFICATION_HISTORY_NAME.PENDING_EXPERT,
  },
  [MODIFICATION_HISTORY.PENDING_REVIEW]: {
    icon: hourglassOutline,
    look: 'is-elsewhere',
    name: MODIFICATION_HISTORY_NAME.PENDING_REVIEW,
  },
  [MODIFICATION_HISTORY.DECLINED]: {
    icon: closeCircleOutline,
    look: 'is-refused',
    name: MODIFICATION_HISTORY_NAME.DECLINED,
  },
  [MODIFICATION_HISTORY.VALIDATED]: {
    icon: checkmarkCircleOutline,
    look: 'is-done',
    name: MODIFICATION_HISTORY_NAME.VALIDATED,
  },
  [MODIFICATION_HISTORY.DELETED]: { icon: closeOutline, look: '', name: MODIFICATION_HISTORY_NAME.DELETED },
} satisfies Record<MODIFICATION_HISTORY, ModificationLook>;

export function modificationLook(status: MODIFICATION_HISTORY): ModificationLook {
  return LOOKS[status] ?? OTHERWISE;
}
