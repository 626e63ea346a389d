import { AbstractControl, FormControl, FormGroup, ValidatorFn, Validators } from '@angular/forms';
import { riskForm } from '../../components/checks/risk-form';
import { ascii } from '../../components/forms/ascii';
import { AppConstants } from '../../models/app-constants';
import { LAB_RESULT } from '../../models/app-constants/check-results';
import { GlobalValidators } from '../../models/global-validators';
import { isNumber } from '../../providers/formats/text-checks';
import type { OpenedLabResult } from '../../providers/inspections/lab-result-fillin';

const { ErrorMessage, WARNINGS } = AppConstants;
const { required } = Validators;
const english = Validators.pattern(GlobalValidators.Allow_All_Regex);
const positive = ({ value }: AbstractControl<string>) =>
  !value || (isNumber(value) && Number(value) > 0) ? null : { positive: true };

const text = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

type LabResultForm = ReturnType<typeof labResultForm>;

/** The entries of a lab result. Most of them count for a contained material only. */
export function labResultForm() {
  const fibreTypes = text(required);
  return new FormGroup({
    result: text(required),
    quantity: text(required, english, positive),
    unit: text(required),
    content: text(required, english),
    contentUnit: text(required),
    paint: text(required, english),
    fibreTypes,
    remark: text(),
    action: text(required, english),
    documents: text(),
    notContainedRemark: text(ascii),
    risk: riskForm(fibreTypes),
  });
}

/** Fills the form in. What isn't asked for, or can't be changed, is disabled and stored all the same. */
export function openForm(form: LabResultForm, { entries, risk, may }: OpenedLabResult, isPaint: boolean): void {
  const { unit, paint, fibreTypes, action, risk: scores } = form.controls;
  form.patchValue(entries);
  if (risk) scores.setValue(risk.answers);
  if (risk?.state !== 'open') [fibreTypes, scores].forEach((part) => part.disable());
  if (!isPaint) paint.disable();
  if (may.concludeFreely) return;
  action.disable();
  if (unit.value) unit.disable();
}

/** What the line above "Save" calls the entries of a contained material. */
const NAMES = {
  quantity: 'quantity',
  unit: 'unit',
  content: 'quantity of the HM',
  contentUnit: 'unit of the HM',
  fibreTypes: 'fibre type',
  paint: 'color of paint',
  action: 'recommended action',
  risk: 'risk assessment',
} as const;

export function missingIn({ controls }: LabResultForm): readonly string[] {
  const result = controls.result.value;
  if (result === LAB_RESULT.PENDING) return ['check result'];
  if (result !== LAB_RESULT.CONTAINED) return [];
  const fields = Object.keys(NAMES) as (keyof typeof NAMES)[];
  return fields.filter((field) => controls[field].invalid).map((field) => NAMES[field]);
}

/** Why the conclusion can't be stored; the scores of the risk are another matter. */
export function mistakeInConclusion({ controls }: LabResultForm): string | undefined {
  const { result, quantity, unit, content, contentUnit, paint, fibreTypes, action, notContainedRemark } = controls;
  if (result.value === LAB_RESULT.PENDING) return WARNINGS.CHK_RESULT_PENDING;
  if (result.value !== LAB_RESULT.CONTAINED) {
    return notContainedRemark.valid ? undefined : `${ErrorMessage.ONLY_ENGLISH_CHARA} in remark field`;
  }
  const mandatory = [quantity, unit, content, contentUnit, action];
  const isMissing = mandatory.some((field) => field.hasError('required'));
  if (isMissing || [...mandatory, paint].some((field) => field.hasError('pattern'))) {
    return WARNINGS.SELECT_ALL_MANDETORY;
  }
  if (fibreTypes.invalid) return WARNINGS.SELECT_FIBR_TYPE;
  if (quantity.invalid) return WARNINGS.NO_VALID_QUANTITY;
  return paint.invalid ? WARNINGS.NO_VALID_PAINT : undefined;
}
