import type { AbstractControl, ValidationErrors } from '@angular/forms';
import { isASCII } from '../../providers/formats/text-checks';

/** A validator for texts that travel into reports: their mistake is told like that of a pattern. */
export function ascii({ value }: AbstractControl<string>): ValidationErrors | null {
  return isASCII(value) ? null : { pattern: true };
}
