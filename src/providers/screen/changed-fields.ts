import { FormGroup, type AbstractControl } from '@angular/forms';

export type Fields = Record<string, AbstractControl>;
type Value<C> =
  C extends FormGroup<infer F extends Fields> ? Values<F> : C extends AbstractControl ? C['value'] : never;
export type Values<F extends Fields> = { [Name in keyof F]?: Value<F[Name]> };

/**
 * The fields that the user has changed, disabled ones included. A save writes these and no others, so that everything
 * else stays as a synchronisation has brought it. What code fills in counts by `fillIn`.
 */
export function changedFields<F extends Fields>(form: FormGroup<F>): Values<F> {
  const changed = Object.entries(form.controls).filter(([, control]) => control.dirty);
  return Object.fromEntries(
    changed.map(([name, control]) => [name, control instanceof FormGroup ? changedFields(control) : control.value]),
  ) as Values<F>;
}

/** Enters the values for the user. */
export function fillIn<F extends Fields>(form: FormGroup<F>, values: Values<F>): void {
  for (const [name, value] of Object.entries(values)) {
    const control = form.controls[name];
    if (control instanceof FormGroup) fillIn(control, value as object);
    else control?.setValue(value);
    control?.markAsDirty();
  }
}
