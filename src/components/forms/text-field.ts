import { Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FieldFrame, FormField } from './form-field';

/** One line of text, or several with `rows`. */
@Component({
  selector: 'text-field',
  imports: [FieldFrame, ReactiveFormsModule],
  template: `
    <field-frame [field]="this">
      <!-- Nobody can move through a text that is fixed: it takes as many lines as it needs. -->
      @if (rows() || isDisabled()) {
        <textarea
          [id]="id"
          [rows]="rows() ?? 1"
          [formControl]="control()"
          [placeholder]="placeholder()"
          [attr.maxlength]="maxlength()"
          [attr.aria-required]="isRequired()"
          [attr.aria-invalid]="isMistaken()"
          [attr.aria-describedby]="id + '-message'"
        ></textarea>
      } @else {
        <input
          [id]="id"
          [type]="type()"
          [attr.inputmode]="inputmode()"
          [attr.autocomplete]="autocomplete()"
          [attr.autocapitalize]="autocomplete() === 'off' ? null : 'off'"
          [formControl]="control()"
          [placeholder]="placeholder()"
          [attr.maxlength]="maxlength()"
          [attr.aria-required]="isRequired()"
          [attr.aria-invalid]="isMistaken()"
          [attr.aria-describedby]="id + '-message'"
        />
      }
    </field-frame>
  `,
})
export class TextField extends FormField {
  readonly type = input<'text' | 'password'>('text');
  /** The keyboard that a phone offers. */
  readonly inputmode = input<'email' | 'tel' | 'decimal' | 'numeric'>();
  readonly autocomplete = input<'off' | 'username' | 'current-password'>('off');
  readonly rows = input<number>();
}
