import { Component, booleanAttribute, computed, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ChoiceButtons } from './choice-buttons';
import { FieldFrame, FormField, lastEventOf } from './form-field';

/** A quantity, typed on the number pad, and its unit by one tap. A unit that can't be changed stands as text. */
@Component({
  selector: 'quantity-field',
  imports: [ChoiceButtons, FieldFrame, ReactiveFormsModule],
  template: `
    <field-frame [field]="this">
      <div class="quantity">
        <input
          autocomplete="off"
          placeholder="Quantity"
          [id]="id"
          [formControl]="control()"
          [attr.inputmode]="takesText() ? null : 'decimal'"
          [attr.maxlength]="maxlength()"
          [attr.aria-required]="isRequired()"
          [attr.aria-invalid]="isMistaken()"
          [attr.aria-describedby]="id + '-message'"
          (input)="replaceComma($event)"
        />
        @if (isUnitFixed()) {
          <span class="unit">{{ unit().value }}</span>
        } @else {
          <choice-buttons class="units" label="Unit" [control]="unit()" [choices]="units()" [message]="unitMessage()" />
        }
      </div>
    </field-frame>
  `,
})
export class QuantityField extends FormField {
  readonly unit = input.required<FormControl<string>>();
  readonly units = input.required<readonly string[]>();
  readonly unitMessage = input('');
  /** Whether a text such as "<0.1" is a quantity too. */
  readonly takesText = input(false, { transform: booleanAttribute });

  private readonly lastUnitEvent = lastEventOf(this.unit);
  protected readonly isUnitFixed = computed(() => {
    this.lastUnitEvent();
    return this.unit().disabled;
  });

  /** Some number pads have no point. */
  protected replaceComma({ target }: Event): void {
    const field = target as HTMLInputElement;
    if (this.takesText() || !field.value.includes(',')) return;
    const { selectionStart } = field;
    this.control().setValue(field.value.replaceAll(',', '.'));
    field.setSelectionRange(selectionStart, selectionStart);
  }
}
