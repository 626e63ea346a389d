import { MODIFICATION_HISTORY, Status } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';

const {
  DECLINED,
  DEFAULT,
  DELETED,
  DRAFT,
  PENDING_EXPERT,
  PENDING_LAB_RESULT_BY_CLIENT,
  READY_FOR_ZL_SURVEY,
  READY_TO_SEND_BACK_TO_CLIENT,
  REQUESTING_PENDING_EXPERT,
  VALIDATED,
} = MODIFICATION_HISTORY;

/** An expert takes the sample, or has taken it and yet to hand over what came of it. */
export const WITH_EXPERT: readonly MODIFICATION_HISTORY[] = [PENDING_EXPERT, READY_TO_SEND_BACK_TO_CLIENT];

/** Whether a modification is under way: otherwise the next check of the material begins one. */
export function isUnderway(status: MODIFICATION_HISTORY | undefined): boolean {
  return ![DEFAULT, DRAFT, DECLINED, VALIDATED, DELETED].includes(Number(status ?? DEFAULT));
}

/** Whether an IHM expert has been asked to sample the material, or is about to be. */
export function awaitsExpert(status: MODIFICATION_HISTORY): boolean {
  return [...WITH_EXPERT, REQUESTING_PENDING_EXPERT].includes(Number(status));
}

/** Where a modification stands once its lab result is in; `undefined` when a user of these roles can't move it on. */
export function statusAfterLabResult(
  status: MODIFICATION_HISTORY,
  roles: readonly UserRole[],
): MODIFICATION_HISTORY | undefined {
  const isAwaited = awaitsExpert(status) || Number(status) === PENDING_LAB_RESULT_BY_CLIENT;
  if (!isAwaited && !roles.includes(UserRole.CLIENT)) return undefined;
  const isExperts = WITH_EXPERT.includes(Number(status)) && roles.includes(UserRole.EXPERT);
  return isExperts ? READY_TO_SEND_BACK_TO_CLIENT : READY_FOR_ZL_SURVEY;
}

/** Whether users of these roles may say of a sampled material, without a lab result, that it isn't contained. */
export function mayRuleOut(
  { status, last_modification_status }: Pick<ExpectedHazardMaterialModel, 'status' | 'last_modification_status'>,
  roles: readonly UserRole[],
): boolean {
  const isSettled = [READY_TO_SEND_BACK_TO_CLIENT, VALIDATED, DECLINED].includes(Number(last_modification_status));
  if (isSettled || Number(status) !== Status.COMPLETED) return false;
  return (
    roles.includes(UserRole.EXPERT) || (roles.includes(UserRole.CLIENT) && !awaitsExpert(last_modification_status))
  );
}
