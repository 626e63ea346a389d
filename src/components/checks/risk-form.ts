import { FormControl, FormGroup, Validators } from '@angular/forms';
import type { RiskQuestion } from '../../models/checks/risk-assessment-model';
import { fibreScore } from '../../providers/checks/risk-assessment';

export type RiskForm = FormGroup<Record<RiskQuestion, FormControl<number | ''>>>;

/** The scores of the asbestos risk. Nobody enters that of the fibre types: it follows from them while one is known. */
export function riskForm(fibreTypes: FormControl<string>): RiskForm {
  const score = () => new FormControl<number | ''>('', { nonNullable: true, validators: Validators.required });
  const fibre_type = score();
  fibre_type.disable();
  fibreTypes.valueChanges.subscribe((types) => fibre_type.setValue(fibreScore(types) || fibre_type.value));
  return new FormGroup({
    product_type: score(),
    condition: score(),
    surface_treatment: score(),
    fibre_type,
    accessibility: score(),
  });
}
