import { Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FieldFrame, FormField } from './form-field';

/** One text out of a list. A stored text that the list doesn't hold is offered as well. */
@Component({
  selector: 'choice-field',
  imports: [FieldFrame, ReactiveFormsModule],
  template: `
    <field-frame [field]="this">
      <select
        [id]="id"
        [formControl]="control()"
        [class.empty]="!value()"
        [attr.aria-required]="isRequired()"
        [attr.aria-invalid]="isMistaken()"
        [attr.aria-describedby]="id + '-message'"
      >
        <option value="">{{ placeholder() }}</option>
        @for (choice of offered(); track choice) {
          <option [value]="choice">{{ choice }}</option>
        }
      </select>
    </field-frame>
  `,
})
export class ChoiceField extends FormField {
  readonly choices = input.required<readonly string[]>();

  protected readonly offered = computed(() => {
    const [choices, value] = [this.choices(), this.value()];
    return !value || choices.includes(value) ? choices : [value, ...choices];
  });
}
