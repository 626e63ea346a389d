import { FormControl, FormGroup, Validators } from '@angular/forms';
import type { FileEntry } from '../../models/pictures/chosen-file';
import type { VisualEntries } from '../../providers/checks/check-entries';
import { riskForm } from '../../components/checks/risk-form';

// The forms of one material's two checks. Their controls are named like the entries that a save takes.

const entry = <T = string>(value: T) => new FormControl(value, { nonNullable: true });
const required = <T = string>(value: T) =>
  new FormControl(value, { nonNullable: true, validators: Validators.required });

export function visualForm() {
  const fibreTypes = required('');
  return new FormGroup({
    ...commonControls(),
    result: required<VisualEntries['result']>(''),
    notContainedRemark: entry(''),
    paint: required(''),
    fibreTypes,
    documents: entry(''),
    remark: required(''),
    action: required(''),
    // Behind the fibre types, on which a score depends.
    risk: riskForm(fibreTypes),
  });
}

export function sampleForm() {
  const form = new FormGroup({
    ...commonControls(),
    qrCode: entry(''),
    laboratory: required(''),
    isExpertAsked: entry(false),
  });
  const { comment, isExpertAsked } = form.controls;
  // Experts want to know what they are asked for.
  isExpertAsked.valueChanges.subscribe((isAsked) => {
    comment.setValidators(isAsked ? Validators.required : null);
    comment.updateValueAndValidity();
  });
  return form;
}

export type VisualForm = ReturnType<typeof visualForm>;
export type SampleForm = ReturnType<typeof sampleForm>;

function commonControls() {
  return {
    sampleNumber: entry(''),
    photo1: required<FileEntry>(''),
    photo2: required<FileEntry>(''),
    quantity: required(''),
    unit: required(''),
    comment: entry(''),
  };
}
