import { FormControl, FormGroup, Validators } from '@angular/forms';
import type { RiskAnswers, RiskQuestion } from '../../models/checks/risk-assessment-model';
import { NO_ANSWERS, fibreScore } from '../../providers/checks/risk-assessment';

export type RiskForm = FormGroup<Record<RiskQuestion, FormControl<number | ''>>>;

/** The scores of the asbestos risk. Nobody enters that of the fibre types: it follows from them while one is known. */
export function riskForm(fibreTypes: FormControl<string>, answers: RiskAnswers = NO_ANSWERS): RiskForm {
  const score = (name: RiskQuestion) =>
    new FormControl(answers[name], { nonNullable: true, validators: Validators.required });
  const fibre_type = score('fibre_type');
  fibre_type.disable();
  fibreTypes.valueChanges.subscribe((types) => fibre_type.setValue(fibreScore(types) || fibre_type.value));
  return new FormGroup({
    product_type: score('product_type'),
    condition: score('condition'),
    surface_treatment: score('surface_treatment'),
    fibre_type,
    accessibility: score('accessibility'),
  });
}
