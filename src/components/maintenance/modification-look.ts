import {
  checkmarkCircleOutline,
  closeCircleOutline,
  closeOutline,
  createOutline,
  flaskOutline,
  hourglassOutline,
  ribbonOutline,
} from 'ionicons/icons';
import { type MODIFICATION_HISTORY, MODIFICATION_HISTORY_NAME as NAMES } from '../../models/app-constants/status';
import { STATUS_MEANINGS, type StatusMeaning } from '../../models/maintenance/status-meanings';

export interface ModificationLook {
  readonly icon: string;
  readonly look: string;
  readonly name: string;
}

/** How the place of a modification looks wherever it shows. Orange waits for the ship, grey for somebody else. */
const LOOKS: Readonly<Record<StatusMeaning['name'], Omit<ModificationLook, 'name'>>> = {
  [NAMES.DRAFT]: { icon: createOutline, look: 'is-pending' },
  [NAMES.REQUESTING_PENDING_EXPERT]: { icon: flaskOutline, look: 'is-pending' },
  [NAMES.READY_FOR_ZL_SURVEY]: { icon: ribbonOutline, look: 'is-pending' },
  [NAMES.PENDING_EXPERT]: { icon: flaskOutline, look: 'is-elsewhere' },
  [NAMES.PENDING_REVIEW]: { icon: hourglassOutline, look: 'is-elsewhere' },
  [NAMES.DECLINED]: { icon: closeCircleOutline, look: 'is-refused' },
  [NAMES.VALIDATED]: { icon: checkmarkCircleOutline, look: 'is-done' },
  [NAMES.DELETED]: { icon: closeOutline, look: '' },
  '': { icon: createOutline, look: 'is-elsewhere' },
};

/** Of some the user knows only that somebody has yet to look at them. */
export function modificationLook(status: MODIFICATION_HISTORY): ModificationLook {
  const name = STATUS_MEANINGS[status]?.name ?? '';
  return { ...LOOKS[name], name: name || NAMES.PENDING_REVIEW };
}
