import type { FormControl, FormGroup } from '@angular/forms';

type Fields = Record<string, FormControl>;
type Values<F extends Fields> = { [Name in keyof F]: F[Name]['value'] };

/**
 * The fields that the user has changed, disabled ones included. A save writes these and no others, so that everything
 * else stays as a synchronisation has brought it. A field that code fills counts after `markAsDirty()`.
 */
export function changedFields<F extends Fields>(form: FormGroup<F>): Partial<Values<F>> {
  const changed = Object.entries(form.controls).filter(([, control]) => control.dirty);
  return Object.fromEntries(changed.map(([name, control]) => [name, control.value])) as Partial<Values<F>>;
}
