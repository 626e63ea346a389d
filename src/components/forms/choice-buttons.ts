import { Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FieldFrame, FormField } from './form-field';

/**
 * One entry out of a few, each a button of its own: a single tap answers. A stored entry that the list doesn't hold is
 * offered as well. For more than nine take `choice-field`.
 */
@Component({
  selector: 'choice-buttons',
  imports: [FieldFrame, ReactiveFormsModule],
  template: `
    <field-frame [field]="this">
      <div
        class="choices"
        [class]="size()"
        role="radiogroup"
        tabindex="-1"
        [attr.aria-label]="label()"
        [attr.aria-required]="isRequired()"
        [attr.aria-invalid]="isMistaken()"
        [attr.aria-describedby]="id + '-message'"
      >
        @for (choice of offered(); track choice) {
          <label class="choice">
            <input type="radio" [name]="id" [attr.name]="id" [value]="choice" [formControl]="control()" />{{ choice }}
          </label>
        }
      </div>
    </field-frame>
  `,
})
export class ChoiceButtons<T extends string | number = string> extends FormField<T | ''> {
  readonly choices = input.required<readonly T[]>();
  /** Of the texts: `short` ones share a line, two `medium` ones do, each of the `long` ones has its own. */
  readonly size = input<'short' | 'medium' | 'long' | ''>('');

  protected readonly offered = computed(() => {
    const [choices, value] = [this.choices(), this.value()];
    return value === '' || choices.includes(value) ? choices : [value, ...choices];
  });
}
