import { MODIFICATION_HISTORY, Status } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { STATUS_MEANINGS, type StatusMeaning } from '../../models/maintenance/status-meanings';

const { DEFAULT, READY_FOR_ZL_SURVEY, READY_TO_SEND_BACK_TO_CLIENT } = MODIFICATION_HISTORY;

/** The statuses with such a meaning. */
export function statusesOf(isMeant: (meaning: StatusMeaning) => boolean): readonly MODIFICATION_HISTORY[] {
  return Object.entries(STATUS_MEANINGS).flatMap(([code, meaning]) =>
    meaning && isMeant(meaning) ? Number(code) : [],
  );
}

/** An expert takes the sample, or has taken it and yet to hand over what came of it. */
export const WITH_EXPERT = statusesOf((meaning) => meaning.with === 'expert');

/** Whether a modification is under way: otherwise the next check of the material begins one. */
export function isUnderway(status: MODIFICATION_HISTORY | undefined): boolean {
  const meaning = STATUS_MEANINGS[Number(status ?? DEFAULT)];
  return !meaning || meaning.progress === 'under way';
}

/** Whether its owner has to go on with the modification: only then can it be changed and taken back. */
export function isWithOwner(status: MODIFICATION_HISTORY): boolean {
  return STATUS_MEANINGS[Number(status)]?.with === 'owner';
}

export function isValidated(status: MODIFICATION_HISTORY | undefined): boolean {
  return STATUS_MEANINGS[Number(status)]?.progress === 'validated';
}

/** Whether nothing comes of the modification any more. */
export function isWithdrawn(status: MODIFICATION_HISTORY): boolean {
  const progress = STATUS_MEANINGS[Number(status)]?.progress;
  return progress === 'denied' || progress === 'deleted';
}

/** Whether a surveyor has denied or validated the modification. */
export function isAnswered(status: MODIFICATION_HISTORY): boolean {
  return isValidated(status) || STATUS_MEANINGS[Number(status)]?.progress === 'denied';
}

/** Whether a lab result is to come, from whomever. */
export function awaitsLabResult(status: MODIFICATION_HISTORY | undefined): boolean {
  return (STATUS_MEANINGS[Number(status)]?.awaitsResultOf ?? 'nobody') !== 'nobody';
}

/** Whether an IHM expert has been asked to sample the material, or is about to be. */
export function awaitsExpert(status: MODIFICATION_HISTORY): boolean {
  const meaning = STATUS_MEANINGS[Number(status)];
  return meaning?.with === 'expert' || meaning?.awaitsResultOf === 'expert';
}

/** Where a modification stands once its lab result is in; `undefined` when a user of these roles can't move it on. */
export function statusAfterLabResult(
  status: MODIFICATION_HISTORY,
  roles: readonly UserRole[],
): MODIFICATION_HISTORY | undefined {
  const isAwaited = awaitsExpert(status) || awaitsLabResult(status);
  if (!isAwaited && !roles.includes(UserRole.CLIENT)) return undefined;
  const isExperts = WITH_EXPERT.includes(Number(status)) && roles.includes(UserRole.EXPERT);
  return isExperts ? READY_TO_SEND_BACK_TO_CLIENT : READY_FOR_ZL_SURVEY;
}

/** Whether users of these roles may say of a sampled material, without a lab result, that it isn't contained. */
export function mayRuleOut(
  { status, last_modification_status }: Pick<ExpectedHazardMaterialModel, 'status' | 'last_modification_status'>,
  roles: readonly UserRole[],
): boolean {
  const isSettled =
    isAnswered(last_modification_status) || Number(last_modification_status) === READY_TO_SEND_BACK_TO_CLIENT;
  if (isSettled || Number(status) !== Status.COMPLETED) return false;
  return (
    roles.includes(UserRole.EXPERT) || (roles.includes(UserRole.CLIENT) && !awaitsExpert(last_modification_status))
  );
}
