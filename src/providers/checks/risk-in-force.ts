import { LabResultsData } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { RiskAssessmentModel } from '../../models/checks/risk-assessment-model';
import type { VisualCheckModel } from '../../models/checks/visual-check-model';
import type { Check } from './check-versions';

export interface RiskInForce {
  readonly assessment: RiskAssessmentModel;
  /** With ", " between. */
  readonly fibreTypes: string;
}

/**
 * The asbestos risk that goes with the check in force: whoever keeps an inventory up takes it over. Absent where the
 * material wasn't found, or its risk never rated. `labResult` is that of the check's sample, if it has one.
 */
export function riskInForce(check: Check | undefined, labResult: LabResultModel | undefined): RiskInForce | undefined {
  if (!check) return undefined;
  const found = check.type === DocumentType.VISUAL_CHECK ? foundVisually(check) : foundByLaboratory(labResult);
  const isFound = found.result === LabResultsData.PCHM || (found.result === LabResultsData.CONTAINED && found.unit);
  const { assessment, fibreTypes = '' } = found;
  return isFound && Number(assessment?.accessibility) > 0 && assessment ? { assessment, fibreTypes } : undefined;
}

function foundVisually({ check_result, contained_pchm, riskAssessment, fibre_type }: VisualCheckModel) {
  const [result, unit] = [Number(check_result), contained_pchm?.q_unit];
  return { result, unit, assessment: riskAssessment, fibreTypes: fibre_type };
}

function foundByLaboratory({ check_result, contained_conclusion, risk_assessment }: Partial<LabResultModel> = {}) {
  const [result, unit] = [Number(check_result), contained_conclusion?.qty_component_unit];
  return { result, unit, assessment: risk_assessment, fibreTypes: contained_conclusion?.fibre_type };
}
