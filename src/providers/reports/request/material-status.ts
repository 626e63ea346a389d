import type { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import type { ExpectedHazardMaterialModel } from '../../../models/locations/expected-hazard-material-model';
import { WITH_EXPERT } from '../../checks/modification-progress';
import { SHOWN_IN_PREVIEW } from '../report-checks';
import { codeOf, getKeyValue } from './values';

export function hasStatus(material: ExpectedHazardMaterialModel, ...statuses: MODIFICATION_HISTORY[]): boolean {
  const status = codeOf(getKeyValue('last_modification_status', material));
  return status !== undefined && statuses.includes(status);
}

export function isAddedByClient(material: ExpectedHazardMaterialModel): boolean {
  return getKeyValue('created_by_client', material) === true;
}

/** The client has asked an expert for a sample of it. */
export function isWithExpert(material: ExpectedHazardMaterialModel): boolean {
  return hasStatus(material, ...WITH_EXPERT);
}

/** A preview shows it as it stands, validated or not. */
export function isLive(material: ExpectedHazardMaterialModel): boolean {
  return hasStatus(material, ...SHOWN_IN_PREVIEW);
}
