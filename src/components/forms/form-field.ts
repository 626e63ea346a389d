import { AppConstants } from '../../models/app-constants';
import { Component, Directive, Signal, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { AbstractControl, FormControl, Validators } from '@angular/forms';
import { switchMap } from 'rxjs';
import { isASCII } from '../../providers/formats/text-checks';

const { ErrorMessage } = AppConstants;

let fields = 0;

/** Controls aren't signals: whatever is computed from one depends on this. */
export function lastEventOf(control: Signal<AbstractControl>): Signal<unknown> {
  return toSignal(toObservable(control).pipe(switchMap(({ events }) => events)));
}

/** What every field of a form has: a control, a caption above it and a message below. */
@Directive({ host: { class: 'field' } })
export abstract class FormField<T = string> {
  readonly control = input.required<FormControl<T>>();
  readonly label = input.required<string>();
  /** Shown while the entry isn't valid, from the first change or the first "Next" on; the usual mistakes have their own. */
  readonly message = input('');
  readonly placeholder = input('');
  /** More characters than this can't be typed. */
  readonly maxlength = input<number>();

  readonly id = `field-${++fields}`;
  private readonly lastEvent = lastEventOf(this.control);
  readonly isRequired = this.follow((control) => control.enabled && control.hasValidator(Validators.required));
  readonly isMistaken = this.follow(({ invalid, touched, dirty }) => invalid && (touched || dirty));
  readonly mistake = this.follow(({ errors, value }) => {
    if (errors?.['pattern'] && !isASCII(String(value))) return ErrorMessage.ONLY_ENGLISH_CHARA;
    if (this.message()) return this.message();
    if (errors?.['required']) return 'Please fill in this field.';
    return errors?.['pattern'] ? ErrorMessage.ONLY_ENGLISH_CHARA : '';
  });
  readonly isDisabled = this.follow(({ disabled }) => disabled);
  protected readonly value = this.follow(({ value }) => value);

  protected follow<V>(read: (control: FormControl<T>) => V): Signal<V> {
    return computed(() => {
      this.lastEvent();
      return read(this.control());
    });
  }
}

/** Caption and message around a field's control. */
@Component({
  selector: 'field-frame',
  template: `
    @let field = this.field();
    <label [attr.for]="field.id">
      {{ field.label() }}
      @if (field.isRequired()) {
        <span class="star" aria-hidden="true">*</span>
      }
    </label>
    <ng-content />
    @if (field.isMistaken() && field.mistake()) {
      <p class="message" [id]="field.id + '-message'">{{ field.mistake() }}</p>
    }
  `,
  host: { style: 'display: contents' },
})
export class FieldFrame {
  readonly field = input.required<Pick<FormField, 'id' | 'label' | 'isRequired' | 'isMistaken' | 'mistake'>>();
}
