import type { LabResultsData } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import { type MODIFICATION_HISTORY, STATUS_HISTORY, STATUS_HISTORY_NAME } from '../../models/app-constants/status';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { CHANGE_NAMES } from '../checks/change-names';
import { type Check, initialCheck, recordedCheck } from '../checks/check-versions';
import type { MaterialHistory } from '../checks/material-checks';
import { awaitsExpert } from '../checks/modification-progress';
import { byCreation } from '../store/selector';

/** One version of a material: a modification, or what the first inspection has found. */
export interface MaterialVersion {
  readonly checkID: string;
  /** Absent for the first inspection. */
  readonly record?: Stored<HistoryClientModel>;
  /** What was changed, in words. */
  readonly change: string;
  /** Time stamp. */
  readonly date: string;
  /** Absent where there is none to show. */
  readonly result?: LabResultsData;
  /** An expert has yet to take the sample, or to send its result. */
  readonly awaitsExpert: boolean;
  /** Where the newest modification stands, unless that is what it says already. */
  readonly status?: MODIFICATION_HISTORY;
}

const WITHDRAWN: readonly number[] = [STATUS_HISTORY.DELETED, STATUS_HISTORY.DENIED];

/** The newest first, and last the first inspection. Nothing for a material that the inspection was to check and hasn't. */
export function versionsOf(
  { created_by_client }: Pick<ExpectedHazardMaterialModel, 'created_by_client'>,
  { checks, records }: MaterialHistory,
  labResultOf: (sample: Check) => LabResultModel | undefined,
): readonly MaterialVersion[] | undefined {
  const [newest, ...older] = byCreation(records, 'desc');
  const modifications = newest ? [newestVersion(newest), ...older.map(versionOf)] : [];
  if (created_by_client) return modifications;
  const initial = initialCheck(checks);
  return initial && [...modifications, ...initialVersion(initial, labResultOf)];
}

function newestVersion(record: Stored<HistoryClientModel>): MaterialVersion {
  const version = versionOf(record);
  if (WITHDRAWN.includes(Number(record.history_status))) return version;
  const status: MODIFICATION_HISTORY = Number(record.modification_status);
  return { ...version, status, change: version.awaitsExpert ? STATUS_HISTORY_NAME.PENDING : version.change };
}

function versionOf(record: Stored<HistoryClientModel>): MaterialVersion {
  const change = Number(record.history_status);
  const isWithdrawn = WITHDRAWN.includes(change);
  const { check_result } = record;
  return {
    checkID: recordedCheck(record) ?? '',
    record,
    change: CHANGE_NAMES[change] ?? STATUS_HISTORY_NAME.PENDING,
    date: record.cdt,
    result: isWithdrawn || check_result === '' ? undefined : check_result,
    awaitsExpert: !isWithdrawn && awaitsExpert(record.modification_status),
  };
}

/** Nothing while a sample has no lab result. */
function initialVersion(check: Check, labResultOf: (sample: Check) => LabResultModel | undefined): MaterialVersion[] {
  const found = check.type === DocumentType.SAMPLE_CHECK ? labResultOf(check) : check;
  if (!found) return [];
  const { cdt, check_result: result } = found;
  return [{ checkID: check._id, change: STATUS_HISTORY_NAME.INITIAL, date: cdt, result, awaitsExpert: false }];
}
