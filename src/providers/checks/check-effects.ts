import { LabResultsData, LocationCheckProcedures } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import { type MODIFICATION_HISTORY, Status } from '../../models/app-constants/status';
import type { CheckModel } from '../../models/checks/check-model';
import { ContainedConclusionModel, LabResultModel } from '../../models/checks/lab-result-model';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { awaitsLabResult } from './modification-progress';

/** Whether the client leaves the sample to an expert, so that the material remains to be checked. */
function isLeftToExpert(check: CheckModel, isOwner: boolean): boolean {
  return isOwner && check.type === DocumentType.SAMPLE_CHECK && check.required_expert;
}

/** What a check changes of its material. `record` is that of the modification: only the client's own show on materials. */
export function materialAfter(
  check: CheckModel,
  record: Partial<HistoryClientModel> | undefined,
  isOwner: boolean,
): Partial<ExpectedHazardMaterialModel> {
  const isOpen = isLeftToExpert(check, isOwner);
  const isVisual = check.type === DocumentType.VISUAL_CHECK;
  return {
    status: isOpen ? Status.PENDING : Status.COMPLETED,
    ...(isOpen && { is_modification: true }),
    check_procedures: isVisual ? LocationCheckProcedures.VISUAL : LocationCheckProcedures.SAMPLING,
    report_generated: false,
    ...(isOwner &&
      record && {
        last_history_status: record.history_status,
        last_modification_status: record.modification_status,
        last_modification_cdt: record.cdt,
      }),
  };
}

/** How far a location is once one of its materials has been checked; nothing when it stays as it was. */
export function locationStatusAfter(
  check: CheckModel,
  others: readonly Pick<ExpectedHazardMaterialModel, 'status'>[],
  isOwner: boolean,
): Status | undefined {
  if (others.every(({ status }) => Number(status) === Status.COMPLETED)) return Status.COMPLETED;
  return isOwner && check.type === DocumentType.SAMPLE_CHECK ? Status.PENDING : undefined;
}

/** The lab result that a new sample waits for. */
export function awaitedLabResult(sample: SampleCheckModel): LabResultModel {
  const { qty_component, qty_component_unit } = sample;
  return Object.assign(new LabResultModel(), {
    sample_check_id: sample._id,
    status: Status.PENDING,
    contained_conclusion: Object.assign(new ContainedConclusionModel(), { qty_component, qty_component_unit }),
  });
}

/** What a sample that is saved again changes of its lab result: one that a client waits for is to be entered anew. */
export function labResultAfter(
  { qty_component, qty_component_unit }: SampleCheckModel,
  labResult: LabResultModel,
  status: MODIFICATION_HISTORY | undefined,
): Partial<LabResultModel> {
  const isAwaited = awaitsLabResult(status);
  if (!isAwaited && Number(labResult.check_result ?? LabResultsData.PENDING) !== LabResultsData.PENDING) return {};
  return {
    contained_conclusion: { ...labResult.contained_conclusion, qty_component, qty_component_unit },
    ...(isAwaited && { check_result: LabResultsData.PENDING, status: Status.PENDING }),
  };
}

/** What a check changes of its inspection. `newNumber` is a sample number that was drawn for it. */
export function inspectionAfter(
  inspection: InspectionCreationModel,
  newNumber: string | undefined,
  beginsMaintenance: boolean,
): Partial<InspectionCreationModel> {
  return {
    total_sample_count: (Number(inspection.total_sample_count) || 0) + 1,
    ...(newNumber && { total_max_hazard_count: newNumber.split('/').at(-1) }),
    ...(beginsMaintenance && Number(inspection.status) === Status.COMPLETED && { status: Status.MAINTENANCE_STARTED }),
  };
}
