import { MODIFICATION_HISTORY, STATUS_HISTORY } from '../../models/app-constants/status';
import { getValidDataValue, recordedCheck } from '../checks/check-versions';
import { statusesOf } from '../checks/modification-progress';
import { byCreation } from '../store/selector';

/** A visual or sample check. */
interface Check {
  readonly _id: string;
  readonly cdt?: string;
  /** Saved during maintenance; a check of the initial inspection may lack it. */
  readonly is_from_modified?: boolean;
}

/** One version of a modification, and the check that it records. */
interface Version {
  readonly is_visual_check?: boolean;
  readonly visual_id?: string;
  readonly sample_id?: string;
  readonly modification_status: MODIFICATION_HISTORY;
  readonly history_status?: STATUS_HISTORY;
}

/** Modifications that stand there are told by every report. */
export const ACCEPTED = statusesOf(({ told }) => told === 'by every report');

/** Live previews tell these, too. */
export const ACCEPTED_IN_PREVIEW = statusesOf(({ told }) => told !== 'by no report');

/** What live previews show of a ship: also materials that nobody has changed. */
export const SHOWN_IN_PREVIEW = [...ACCEPTED_IN_PREVIEW, MODIFICATION_HISTORY.DEFAULT];

/**
 * Which checks of a material a report shows: the newest with an accepted modification beside that of the initial
 * inspection, or the oldest if it had none; without an accepted one that of the inspection, twice. Or none.
 */
export function reportChecks<C extends Check>(
  checks: readonly C[],
  versions: readonly Version[],
  isPreview: boolean,
): C[] {
  const newestFirst = byCreation(checks, 'desc');
  const ofInspection = getValidDataValue(newestFirst);
  const [accepted] = acceptedChecks(newestFirst, versions, isPreview);
  if (!accepted) return firstTwice(ofInspection);
  return [accepted, ofInspection[0] ?? newestFirst.at(-1) ?? accepted];
}

/** Which check of a material the reports of additional sampling show: the newest made during maintenance, twice. */
export function additionalSamplingChecks<C extends Check>(checks: readonly C[]): C[] {
  return firstTwice(byCreation(checks, 'desc').filter(({ is_from_modified }) => is_from_modified === true));
}

/**
 * Those that an accepted version of a modification records; in a preview also one without a status of its own, unless
 * that has been taken back.
 */
function acceptedChecks<C extends Check>(checks: readonly C[], versions: readonly Version[], isPreview: boolean): C[] {
  const statuses = isPreview ? SHOWN_IN_PREVIEW : ACCEPTED;
  const accepted = versions.filter(
    ({ history_status, modification_status }) =>
      statuses.includes(Number(modification_status)) && Number(history_status) !== STATUS_HISTORY.DELETED,
  );
  const recorded = new Set(accepted.map(recordedCheck));
  return checks.filter(({ _id }) => recorded.has(_id));
}

function firstTwice<C>([first]: readonly C[]): C[] {
  return first ? [first, first] : [];
}
