import { Component, effect, inject, input, signal, untracked } from '@angular/core';
import { AbstractControl, FormControl, ValidatorFn } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, trashOutline } from 'ionicons/icons';
import { Overlays } from '../../providers/screen/overlays';
import { FormField } from './form-field';
import { SuggestionField } from './suggestion-field';

addIcons({ addOutline, trashOutline });

/** For the control of a list: what is wrong with one of its texts, or nothing. */
type RowRule = (text: string, index: number, texts: readonly string[]) => string | undefined;

export function eachRow(mistakeIn: RowRule): ValidatorFn {
  return ({ value }: AbstractControl<readonly string[]>) => {
    const rows = value.map(mistakeIn);
    return rows.some(Boolean) ? { rows } : null;
  };
}

/** A list of texts, each in a row of its own, with suggestions. The first row always stays. */
@Component({
  selector: 'list-field',
  imports: [IonButton, IonIcon, SuggestionField],
  template: `
    <div role="group" [attr.aria-labelledby]="id">
      <p class="caption" [id]="id">
        {{ label() }}
        @if (isRequired()) {
          <span class="star" aria-hidden="true">*</span>
        }
      </p>
      <div class="rows">
        @for (row of rows(); track row; let index = $index) {
          <div class="row">
            <suggestion-field
              class="numbered"
              [control]="row"
              [label]="'' + (index + 1)"
              [placeholder]="placeholder()"
              [maxlength]="maxlength()"
              [choices]="choices()"
              [message]="mistakes()[index] ?? ''"
            />
            @if (index > 0 && !isDisabled()) {
              <ion-button fill="clear" color="danger" [attr.aria-label]="'Remove ' + (index + 1)" (click)="remove(row)">
                <ion-icon slot="icon-only" name="trash-outline" aria-hidden="true" />
              </ion-button>
            }
          </div>
        }
      </div>
      @if (!isDisabled()) {
        <ion-button fill="outline" (click)="add()">
          <ion-icon slot="start" name="add-outline" aria-hidden="true" />{{ addText() }}
        </ion-button>
      }
    </div>
  `,
  styleUrl: './list-field.scss',
})
export class ListField extends FormField<string[]> {
  readonly choices = input<readonly string[]>([]);
  readonly addText = input.required<string>();

  private readonly overlays = inject(Overlays);

  protected readonly rows = signal<readonly FormControl<string>[]>([]);
  protected readonly mistakes = this.follow(({ errors }): ReturnType<RowRule>[] => {
    return errors?.['required'] ? [this.mistake()] : (errors?.['rows'] ?? []);
  });
  private readonly isTouched = this.follow(({ touched }) => touched);

  constructor() {
    super();
    effect(() => {
      const texts = this.value();
      const rows = untracked(this.rows);
      const areShown =
        rows.length === Math.max(texts.length, 1) && rows.every(({ value }, index) => value === (texts[index] ?? ''));
      if (!areShown) this.rows.set((texts.length ? texts : ['']).map((text) => this.newRow(text)));
    });
    effect(() => this.rows().forEach((row, index) => this.mark(row, this.mistakes()[index])));
  }

  protected add(): void {
    this.change([...this.rows(), this.newRow('')]);
  }

  protected remove(row: FormControl<string>): void {
    void this.overlays.holdBackDoubleTap();
    this.change(this.rows().filter((other) => other !== row));
  }

  private newRow(text: string): FormControl<string> {
    const row = new FormControl(text, { nonNullable: true });
    row.valueChanges.subscribe(() => this.change(this.rows()));
    return row;
  }

  private change(rows: readonly FormControl<string>[]): void {
    this.rows.set(rows);
    this.control().setValue(rows.map(({ value }) => value));
    this.control().markAsDirty();
  }

  /** The list decides what is wrong with a row, and whether it can be edited. */
  private mark(row: FormControl<string>, mistake?: string): void {
    if (this.isDisabled() !== row.disabled) row[this.isDisabled() ? 'disable' : 'enable']({ emitEvent: false });
    if (row.enabled) row.setErrors(mistake ? { mistake } : null);
    if (this.isTouched()) row.markAsTouched();
  }
}
