import { LAB_RESULT, LabResultsData } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import type { CheckModel } from '../../models/checks/check-model';
import type { RiskAnswers } from '../../models/checks/risk-assessment-model';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { ContainedPchmModel, VisualCheckModel } from '../../models/checks/visual-check-model';
import type { FileEntry } from '../../models/pictures/chosen-file';
import { answersOf, assessmentOf } from './risk-assessment';

/** Stands for the quantity of a material that may be there, until somebody gives one. */
export const PCHM_QUANTITY = 'PCHM - Quantity to be determined';

const CODES = {
  [LAB_RESULT.CONTAINED]: LabResultsData.CONTAINED,
  [LAB_RESULT.NOT_CONTAINED]: LabResultsData.NON_CONTAINED,
  [LAB_RESULT.PCHM]: LabResultsData.PCHM,
} as const;

type VisualResult = keyof typeof CODES;

const RESULTS = Object.keys(CODES) as VisualResult[];

interface Entries {
  /** With "*" at its end while it is provisional, with "XXX" while it is still to be typed. */
  readonly sampleNumber: string;
  readonly photo1: FileEntry;
  /** Of a picture of the ship's library, the id of its image document. */
  readonly photo2: FileEntry;
  readonly quantity: string;
  readonly unit: string;
  readonly comment: string;
}

/** What somebody enters in a visual check. */
export interface VisualEntries extends Entries {
  readonly result: VisualResult | '';
  readonly notContainedRemark: string;
  readonly paint: string;
  /** With ", " between, like the remarks and the documents. */
  readonly fibreTypes: string;
  readonly documents: string;
  readonly remark: string;
  readonly action: string;
  readonly risk: RiskAnswers;
}

/** What somebody enters about a sample. */
export interface SampleEntries extends Entries {
  readonly qrCode: string;
  /** The laboratory's text, not its id. */
  readonly laboratory: string;
  /** A client leaves the sample to an expert. */
  readonly isExpertAsked: boolean;
}

/** What the quantity becomes when this result is chosen: `former` is what "Contained" brings back. */
export function quantityAfter(result: VisualResult | '', quantity: string, former: string): string {
  if (result === LAB_RESULT.PCHM) return quantity || PCHM_QUANTITY;
  if (result !== LAB_RESULT.CONTAINED) return quantity;
  return former === PCHM_QUANTITY ? '' : former;
}

/** The entries of a stored check, or of one that has yet to be made. */
export function visualEntriesOf(check: Partial<VisualCheckModel> | undefined, doc_ref: string): VisualEntries {
  const found: Partial<ContainedPchmModel> = check?.contained_pchm ?? {};
  const fibreTypes = textOf(check?.riskAssessment ? check.fibre_type : found.fibretype);
  return {
    ...commonEntriesOf(check),
    result: RESULTS.find((result) => CODES[result] === Number(check?.check_result)) ?? '',
    quantity: textOf(found.quantity),
    unit: textOf(found.q_unit),
    comment: textOf(check?.comments_visual),
    notContainedRemark: textOf(check?.remark_notcontained),
    paint: textOf(check?.paint_color),
    fibreTypes,
    documents: textOf(doc_ref),
    remark: textOf(found.remarks),
    action: textOf(found.recommended_action),
    risk: answersOf(check?.riskAssessment, fibreTypes, true),
  };
}

/** `laboratory` is the text of the check's laboratory. */
export function sampleEntriesOf(check: Partial<SampleCheckModel> | undefined, laboratory = ''): SampleEntries {
  return {
    ...commonEntriesOf(check),
    quantity: textOf(check?.qty_component),
    unit: textOf(check?.qty_component_unit),
    comment: textOf(check?.comments_sample),
    qrCode: textOf(check?.qrcode),
    laboratory,
    isExpertAsked: check?.required_expert === true,
  };
}

/** In a few words, what somebody has found or taken. */
export function summaryOf(check: CheckModel): string {
  const entries = check.type === DocumentType.VISUAL_CHECK ? visualEntriesOf(check, '') : sampleEntriesOf(check);
  const found = 'result' in entries ? entries.result : `Sample ${check.display_uid}`;
  return [found, entries.quantity && `${entries.quantity} ${entries.unit}`].filter(Boolean).join(', ');
}

/**
 * The fields of a visual check that hold the entries. What was entered of a material that then isn't there stays as it
 * was, for whoever changes the result back.
 */
export function visualFieldsOf(entries: VisualEntries, isAsbestos: boolean): Partial<VisualCheckModel> {
  const { result, fibreTypes } = entries;
  const isFound = result === LAB_RESULT.CONTAINED || result === LAB_RESULT.PCHM;
  return {
    display_uid: entries.sampleNumber,
    ...(result && { check_result: CODES[result] }),
    comments_visual: entries.comment,
    remark_notcontained: entries.notContainedRemark,
    paint_color: entries.paint,
    fibre_type: fibreTypes,
    ref_doc_name: entries.documents,
    ...(isFound && {
      contained_pchm: {
        quantity: entries.quantity,
        q_unit: entries.unit,
        remarks: entries.remark,
        recommended_action: entries.action,
        is_pchm: result === LAB_RESULT.PCHM,
        fibretype: fibreTypes,
      },
    }),
    ...(isFound && isAsbestos && { riskAssessment: assessmentOf(entries.risk) }),
  };
}

/** The fields of a sample check that hold the entries. An empty quantity, unit or laboratory doesn't replace a stored one. */
export function sampleFieldsOf(entries: SampleEntries, laboratory: string): Partial<SampleCheckModel> {
  return {
    display_uid: entries.sampleNumber,
    comments_sample: entries.comment,
    qrcode: entries.qrCode,
    required_expert: entries.isExpertAsked,
    ...(entries.quantity && { qty_component: entries.quantity }),
    ...(entries.unit && { qty_component_unit: entries.unit }),
    ...(laboratory && { laboratory }),
  };
}

function commonEntriesOf(check: Partial<VisualCheckModel | SampleCheckModel> | undefined) {
  const [photo1 = '', photo2 = ''] = check?.photos ?? [];
  return { sampleNumber: textOf(check?.display_uid), photo1, photo2 };
}

/** Older records lack fields, or hold numbers in them. */
function textOf(value: string | number | null | undefined): string {
  return String(value ?? '');
}
