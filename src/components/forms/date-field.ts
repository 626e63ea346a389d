import { Component, ElementRef, afterRenderEffect, computed, input, viewChild } from '@angular/core';
import { fromIsoDate, inWords, toIsoDate } from './date-text';
import { FieldFrame, FormField } from './form-field';

/** A day. The control holds it as documents do: "DD/MM/YYYY", or nothing. */
@Component({
  selector: 'date-field',
  imports: [FieldFrame],
  template: `
    <field-frame [field]="this">
      <input
        #day
        type="date"
        [id]="id"
        [min]="min()"
        max="2100-12-31"
        [disabled]="isDisabled()"
        [attr.aria-required]="isRequired()"
        [attr.aria-invalid]="isMistaken()"
        [attr.aria-describedby]="id + '-message'"
        (change)="choose()"
        (blur)="leave()"
        (keydown.enter)="leave()"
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
  private readonly day = viewChild.required<ElementRef<HTMLInputElement>>('day');

  constructor() {
    super();
    afterRenderEffect(() => {
      const { nativeElement: day } = this.day();
      // While a day is typed, it has no value: to write that back would clear the parts that stand already.
      if (day.value !== this.iso()) day.value = this.iso();
    });
  }

  protected choose(): void {
    this.control().setValue(fromIsoDate(this.day().nativeElement.value));
    this.control().markAsDirty();
    this.check();
  }

  protected leave(): void {
    this.control().markAsTouched();
    this.check();
  }

  /**
   * What is half typed is no day, nor is one of the year 7: somebody has typed "07". There are ships that are older than
   * the first day that the picker offers.
   */
  private check(): void {
    const { validity, value } = this.day().nativeElement;
    const isDay = value ? value >= '1900' && !validity.rangeOverflow : !validity.badInput;
    this.control().updateValueAndValidity();
    if (!isDay) this.control().setErrors({ date: true });
  }
}
