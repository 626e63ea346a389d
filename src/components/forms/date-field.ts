import { Component, computed, input } from '@angular/core';
import { fromIsoDate, inWords, toIsoDate } from './date-text';
import { FieldFrame, FormField } from './form-field';

/** A day. The control holds it as documents do: "DD/MM/YYYY", or nothing. */
@Component({
  selector: 'date-field',
  imports: [FieldFrame],
  template: `
    <field-frame [field]="this">
      <input
        type="date"
        [id]="id"
        [value]="iso()"
        [min]="min()"
        max="2100-12-31"
        [disabled]="isDisabled()"
        [attr.aria-required]="isRequired()"
        [attr.aria-invalid]="isMistaken()"
        [attr.aria-describedby]="id + '-message'"
        (change)="choose($event)"
        (blur)="control().markAsTouched()"
      />
      @if (isMonthFirst && iso()) {
        <small>{{ inWords(iso()) }}</small>
      }
    </field-frame>
  `,
  styles: `
    small {
      color: var(--quiet-text);
      font-size: 0.9rem;
    }
  `,
})
export class DateField extends FormField {
  readonly min = input('1970-01-01');
  protected readonly iso = computed(() => toIsoDate(this.value()));
  /** Browsers write days in their own language's way: "02/11/2007" may be the 11th of February. */
  protected readonly isMonthFirst = new Intl.DateTimeFormat().formatToParts()[0]?.type === 'month';
  protected readonly inWords = inWords;

  protected choose(event: Event): void {
    const control = this.control();
    control.setValue(fromIsoDate((event.target as HTMLInputElement).value));
    control.markAsDirty();
  }
}
