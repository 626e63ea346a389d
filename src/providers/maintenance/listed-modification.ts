import { differenceInCalendarDays, parseISO } from 'date-fns';
import { AppConstants } from '../../models/app-constants';
import { MODIFICATION_HISTORY, PRIORITY_STATUS } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import { GeneralDetailsModel } from '../../models/locations/location-sections';
import type { BucketType } from '../../models/maintenance/bucket-type';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { STATUS_MEANINGS } from '../../models/maintenance/status-meanings';
import { awaitsLabResult } from '../checks/modification-progress';
import { groupedBy, sortDatawithKey } from '../formats/lists';

const { MODIFICATION_RECORD_PAGE_INFO: INFO } = AppConstants;

const { DECLINED, DRAFT, PENDING_EXPERT, READY_FOR_ZL_SURVEY, REQUESTING_PENDING_EXPERT, VALIDATED } =
  MODIFICATION_HISTORY;

type Material = Stored<ExpectedHazardMaterialModel>;

/** Where a material is. */
export interface Place {
  readonly locname: string;
  readonly sublocname: string;
}

/** A material that its owner has changed, as lists show it. */
export interface ListedModification extends Place {
  readonly material: Material;
  readonly isMajor: boolean;
  /** When a major modification was made; otherwise when the material was added. Empty where nothing tells it. */
  readonly date: string;
  /** Why it was denied, or what it lacks. */
  readonly note: string;
}

export interface ModificationGroup {
  /** Empty where groups only give the order. */
  readonly title: string;
  readonly records: readonly ListedModification[];
}

/** Places of older versions may lack their details. */
export function placeOf({ general_details }: LocationCreateModel): Place {
  const details = { ...new GeneralDetailsModel(), ...general_details };
  return { locname: details.location_zone, sublocname: details.compartment_equipment };
}

export function listedModification(
  material: Material,
  location: LocationCreateModel,
  newest: Stored<HistoryClientModel> | undefined,
): ListedModification {
  // A sample has no priority until its result is in.
  const isMajor = newest !== undefined && Number(newest.priority) === PRIORITY_STATUS.MAJOR;
  const date = (isMajor ? newest.cdt : material.cdt) ?? '';
  return { ...placeOf(location), material, isMajor, date, note: noteOf(material, newest) };
}

function noteOf({ last_modification_status: status }: Material, newest: HistoryClientModel | undefined): string {
  const meaning = STATUS_MEANINGS[Number(status)];
  if (meaning?.progress === 'denied') return reasonForDenial(newest);
  if (meaning?.bucket !== DRAFT) return '';
  return awaitsLabResult(status) ? 'Pending lab results' : 'Additional data required';
}

export function reasonForDenial(denied: HistoryClientModel | undefined): string {
  return denied?.reason || denied?.reason_for_denial || '';
}

/** What waits for somebody on board is listed by day; the rest by what it means for the inventory. */
const BY_DAY: readonly BucketType[] = [DRAFT, PENDING_EXPERT, REQUESTING_PENDING_EXPERT];

/** The newest first. The groups follow each other as their first records do. */
export function groupModifications(type: BucketType, records: readonly ListedModification[]): ModificationGroup[] {
  const sorted = sortDatawithKey(records, 'date');
  if (!BY_DAY.includes(type)) {
    const groups = groupedBy(({ isMajor }) => (isMajor ? 'Major Modifications' : 'Minor Modifications'), sorted);
    return Array.from(groups, ([title, records]) => ({ title, records }));
  }
  const days = groupedBy(({ material }) => checkDay(material.cdt), sorted);
  return sorted.length ? [{ title: '', records: [...days.values()].flat() }] : [];
}

/** Days to come, of a device whose clock runs ahead, count with those long past; so do unknown ones. */
function checkDay(time: string | undefined): 'Today' | 'Yesterday' | 'Last Week' {
  const days = differenceInCalendarDays(new Date(), parseISO(time ?? ''));
  if (days === 0) return 'Today';
  return days === 1 ? 'Yesterday' : 'Last Week';
}

const COUNTED: Partial<Record<BucketType, readonly [one: string, several: string]>> = {
  [DRAFT]: [INFO.DRAFT_1, INFO.DRAFT],
  [READY_FOR_ZL_SURVEY]: [INFO.READY_FOR_ZL_SURVEY_1, INFO.READY_FOR_ZL_SURVEY],
  [DECLINED]: [INFO.DECLINED_1, INFO.DECLINED],
  [VALIDATED]: [INFO.VALIDATED_1, INFO.VALIDATED],
};

/** How many there are, in words; nothing for none, nor where nobody has to act on them. */
export function countInWords(type: BucketType, count: number): string {
  const [one, several] = COUNTED[type] ?? [];
  return one && count ? `${count} ${count === 1 ? one : several}` : '';
}
