import { Directive } from '@angular/core';
import { FormField } from './form-field';

/** A text that is put together in a dialog: a tap on the field opens it. */
@Directive()
export abstract class PickerField extends FormField {
  /** Completes with the new text, also an empty one, or with nothing when the old one is to stay. */
  protected abstract pick(chosen: string): Promise<string | undefined>;

  protected async choose(): Promise<void> {
    const control = this.control();
    const chosen = await this.pick(control.value);
    if (chosen === undefined || chosen === control.value) return;
    control.setValue(chosen);
    control.markAsDirty();
  }
}
