import { AppConstants } from '../../models/app-constants';
import { LabResultsData, LocationCheckProcedures } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import { ContainedConclusionModel, type LabResultModel } from '../../models/checks/lab-result-model';
import type { RiskAnswers, RiskAssessmentModel } from '../../models/checks/risk-assessment-model';
import { ContainedPchmModel, type VisualCheckModel } from '../../models/checks/visual-check-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { PCHM_QUANTITY } from '../checks/check-entries';
import type { Check } from '../checks/check-versions';
import { answersOf } from '../checks/risk-assessment';
import { isAsbestos } from '../value-lists/material-lists';

const { LAB_RESULT_FILL_MSG, ONBOARDCHECK_TXT: TEXTS } = AppConstants;

/** A caption and what stands under it. */
type Detail = readonly [caption: string, value: string];

/** One check of a material, as it is shown to be read. */
export interface ShownCheck {
  readonly procedure: LocationCheckProcedures;
  /** -1 for a sample without a lab result. */
  readonly result: LabResultsData | -1;
  /** In order, without what is empty. */
  readonly details: readonly Detail[];
  /** Of asbestos that the survey was to check. */
  readonly risk?: RiskAnswers;
}

/** What was found, as far as it shows with this result. */
interface Found {
  readonly result: LabResultsData | -1;
  readonly assessment?: RiskAssessmentModel | null;
  readonly quantity?: string;
  readonly hazardQuantity?: string;
  readonly paint?: string;
  readonly remarks?: string;
  readonly fibreTypes?: string;
  readonly documents?: string;
}

const { CONTAINED, NON_CONTAINED, PCHM } = LabResultsData;

/** `analysis` belongs to a sample. `comment` stands for the check's own where it has none. */
export function shownCheck(
  check: Check,
  { material_name, created_by_client }: Pick<ExpectedHazardMaterialModel, 'material_name' | 'created_by_client'>,
  analysis: { readonly labResult?: LabResultModel; readonly laboratory: string },
  comment: string,
): ShownCheck {
  const isSample = check.type === DocumentType.SAMPLE_CHECK;
  const found = isSample ? foundByLaboratory(analysis.labResult) : foundOnBoard(check);
  const isAssessed = isAsbestos(material_name) && !created_by_client;
  const risk = isAssessed && found.assessment?.product_type ? answersOf(found.assessment, '', true) : undefined;
  const details: [string, string | undefined | false][] = [
    [TEXTS.TXT_CLR_PAINT, found.paint],
    [TEXTS.TXT_QUNTITY_COMPONENT, found.quantity],
    [LAB_RESULT_FILL_MSG.QUANTITY_IHM_LAB, found.hazardQuantity],
    [TEXTS.TXT_LAB, found.result === CONTAINED && analysis.laboratory],
    [TEXTS.TXT_REMARK, found.remarks],
    [TEXTS.TXT_FIBRE_TYP, risk && found.fibreTypes],
    [LAB_RESULT_FILL_MSG.SUPPORT_DOC_REF, found.documents],
    ['Comment', (isSample ? check.comments_sample : check.comments_visual) || comment],
  ];
  return {
    procedure: isSample ? LocationCheckProcedures.SAMPLING : LocationCheckProcedures.VISUAL,
    result: found.result,
    details: details.flatMap(([caption, value]) => (value ? [[caption, value]] : [])),
    risk,
  };
}

function foundOnBoard(check: VisualCheckModel): Found {
  const result: LabResultsData = Number(check.check_result) || LabResultsData.PENDING;
  if (result === NON_CONTAINED) return { result, remarks: check.remark_notcontained };
  if (result !== CONTAINED && result !== PCHM) return { result };
  const found = { ...new ContainedPchmModel(), ...check.contained_pchm };
  const quantity = found.quantity === PCHM_QUANTITY ? '' : measured(found.quantity, found.q_unit);
  const seen = { result, quantity, assessment: check.riskAssessment };
  if (result === PCHM) return seen;
  return { ...seen, paint: check.paint_color, remarks: found.remarks, fibreTypes: found.fibretype };
}

function foundByLaboratory(labResult: LabResultModel | undefined): Found {
  if (!labResult) return { result: -1 };
  const result: LabResultsData = Number(labResult.check_result) || LabResultsData.PENDING;
  if (result === NON_CONTAINED) return { result, remarks: labResult.remark_notcontained };
  const assessed = { result, assessment: labResult.risk_assessment };
  if (result === PCHM) return assessed;
  if (result !== CONTAINED) return { result };
  const found = { ...new ContainedConclusionModel(), ...labResult.contained_conclusion };
  return {
    ...assessed,
    quantity: measured(found.qty_component, found.qty_component_unit),
    hazardQuantity: measured(found.qty_hazard_material, found.qty_hazard_material_unit),
    paint: found.paint_color,
    remarks: found.remarks,
    fibreTypes: found.fibre_type,
    documents: found.supportingDocs,
  };
}

function measured(quantity: string, unit: string): string {
  return quantity && `${quantity} ${unit}`;
}
