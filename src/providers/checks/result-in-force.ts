import { LabResultsData } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { RiskAssessmentModel } from '../../models/checks/risk-assessment-model';
import type { Check } from './check-versions';

/** An asbestos risk as it was assessed. */
export interface AssessedRisk {
  readonly assessment: RiskAssessmentModel | null | undefined;
  readonly fibreTypes: string;
}

/** What the result in force says of a material that is there, or may be. */
interface FoundMaterial extends AssessedRisk {
  readonly result: LabResultsData;
  readonly unit: string;
}

const { CONTAINED, PCHM } = LabResultsData;

/** The unit that the next quantities keep; empty when they are free. `labResult` is that of the check's sample. */
export function unitInForce(check: Check | undefined, labResult: LabResultModel | undefined): string {
  return foundBy(check, labResult)?.unit ?? '';
}

/** The risk that a modification takes over; nothing when there is none to show. */
export function riskInForce(check: Check | undefined, labResult: LabResultModel | undefined): AssessedRisk | undefined {
  const found = foundBy(check, labResult);
  const isAssessed = found && (found.result === PCHM || found.unit !== '');
  return isAssessed && found.assessment?.accessibility ? found : undefined;
}

function foundBy(check: Check | undefined, labResult: LabResultModel | undefined): FoundMaterial | undefined {
  if (!check) return undefined;
  const found = check.type === DocumentType.VISUAL_CHECK ? foundOnBoard(check) : foundByLaboratory(labResult);
  return found.result === CONTAINED || found.result === PCHM ? found : undefined;
}

function foundOnBoard(check: Extract<Check, { check_result?: unknown }>): FoundMaterial {
  return {
    result: Number(check.check_result),
    unit: check.contained_pchm?.q_unit ?? '',
    assessment: check.riskAssessment,
    fibreTypes: check.fibre_type ?? '',
  };
}

function foundByLaboratory(labResult: LabResultModel | undefined): FoundMaterial {
  const conclusion = labResult?.contained_conclusion;
  return {
    result: Number(labResult?.check_result),
    unit: conclusion?.qty_component_unit ?? '',
    assessment: labResult?.risk_assessment,
    fibreTypes: conclusion?.fibre_type ?? '',
  };
}
