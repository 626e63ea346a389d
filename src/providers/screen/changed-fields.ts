import type { AbstractControl, FormGroup } from '@angular/forms';

export type Fields = Record<string, AbstractControl>;
export type Values<F extends Fields> = { [Name in keyof F]: F[Name]['value'] };

/**
 * The fields that the user has changed, disabled ones included. A save writes these and no others, so that everything
 * else stays as a synchronisation has brought it. What code fills in counts by `fillIn`.
 */
export function changedFields<F extends Fields>(form: FormGroup<F>): Partial<Values<F>> {
  const changed = Object.entries(form.controls).filter(([, control]) => control.dirty);
  return Object.fromEntries(changed.map(([name, control]) => [name, control.value])) as Partial<Values<F>>;
}

/** Enters the values for the user. */
export function fillIn<F extends Fields>(form: FormGroup<F>, values: Partial<Values<F>>): void {
  for (const [name, value] of Object.entries(values)) {
    form.controls[name]?.setValue(value);
    form.controls[name]?.markAsDirty();
  }
}
