import { LAB_RESULT, LabResultsData } from '../../models/app-constants/check-results';
import { Status } from '../../models/app-constants/status';
import { ContainedConclusionModel, type LabResultModel } from '../../models/checks/lab-result-model';
import { type RiskAnswers, RiskAssessmentModel } from '../../models/checks/risk-assessment-model';
import { assessmentOf } from './risk-assessment';

const CODES: Readonly<Record<string, LabResultsData>> = {
  [LAB_RESULT.PENDING]: LabResultsData.PENDING,
  [LAB_RESULT.CONTAINED]: LabResultsData.CONTAINED,
  [LAB_RESULT.NOT_CONTAINED]: LabResultsData.NON_CONTAINED,
  [LAB_RESULT.CONTAINED_BELOW_THRESHOLD]: LabResultsData.CONTAINED_BELOW_THRESHOLD,
};

/** What somebody enters about the result of a laboratory. */
export interface LabResultEntries {
  readonly result: string;
  /** Of the component. */
  readonly quantity: string;
  readonly unit: string;
  /** Of the hazardous material in it: also a text such as "<0.1". */
  readonly content: string;
  readonly contentUnit: string;
  readonly paint: string;
  /** With ", " between, like the remarks and the documents. */
  readonly fibreTypes: string;
  readonly remark: string;
  readonly action: string;
  readonly documents: string;
  readonly notContainedRemark: string;
}

type Result = Pick<
  LabResultModel,
  'check_result' | 'status' | 'contained_conclusion' | 'risk_assessment' | 'remark_notcontained'
>;

export function entriesOf({
  status,
  check_result,
  contained_conclusion,
  remark_notcontained,
}: Partial<LabResultModel>): LabResultEntries {
  const conclusion: Partial<ContainedConclusionModel> = contained_conclusion ?? {};
  // While a result is awaited, remarks and documents are those of an earlier one, which no longer counts.
  const settled = Number(status) === Status.COMPLETED ? conclusion : undefined;
  return {
    result: nameOf(check_result),
    quantity: conclusion.qty_component ?? '',
    unit: conclusion.qty_component_unit ?? '',
    content: conclusion.qty_hazard_material ?? '',
    contentUnit: conclusion.qty_hazard_material_unit ?? '',
    paint: conclusion.paint_color ?? '',
    fibreTypes: conclusion.fibre_type ?? '',
    remark: (settled?.remarks ?? '').replace(/,\s*$/, ''),
    action: conclusion.recommend_action || conclusion.recommended_action || '',
    documents: settled?.supportingDocs ?? '',
    notContainedRemark: remark_notcontained ?? '',
  };
}

/** What is stored of the entries. `risk` is absent for every material but asbestos. */
export function resultOf(entries: LabResultEntries, risk: RiskAnswers | undefined, cdt: string): Result {
  const { result, quantity: qty_component, unit: qty_component_unit, notContainedRemark } = entries;
  const settled = {
    check_result: CODES[result] ?? LabResultsData.PENDING,
    status: Status.COMPLETED,
    remark_notcontained: notContainedRemark,
  };
  if (result !== LAB_RESULT.CONTAINED) {
    const contained_conclusion = Object.assign(new ContainedConclusionModel(), { qty_component, qty_component_unit });
    return { ...settled, contained_conclusion, risk_assessment: null };
  }
  return {
    ...settled,
    contained_conclusion: {
      qty_component,
      qty_component_unit,
      qty_hazard_material: entries.content,
      qty_hazard_material_unit: entries.contentUnit,
      paint_color: entries.paint,
      fibre_type: entries.fibreTypes,
      remarks: entries.remark,
      recommended_action: entries.action,
      supportingDocs: entries.documents,
      cdt,
    },
    risk_assessment: risk ? { ...assessmentOf(risk), cdt } : new RiskAssessmentModel(),
  };
}

/** What isn't a laboratory's result counts as pending. */
function nameOf(result: LabResultsData | undefined): string {
  return Object.keys(CODES).find((name) => CODES[name] === Number(result)) ?? LAB_RESULT.PENDING;
}
