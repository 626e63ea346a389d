import { Component, effect, input, output, untracked } from '@angular/core';
import { FormControl } from '@angular/forms';
import { SuggestionField } from './suggestion-field';

/** A text field with suggestions outside a form: it takes its text, and tells what became of it. */
@Component({
  selector: 'search-input',
  imports: [SuggestionField],
  template: `
    <suggestion-field
      [control]="text"
      [label]="label() ?? ''"
      [choices]="data() ?? []"
      (settled)="onBlurEvent.emit({ value: $event })"
    />
  `,
})
export class SearchInputComponent {
  /** The text to start with; a new one replaces what the field holds. */
  readonly searchKey = input<string | null>();
  readonly data = input<readonly string[] | null>();
  /** Despite its name: true lets the user edit the field. */
  readonly isdisable = input<boolean | null>();
  /** The field's caption. */
  readonly label = input<string>();
  /** The field's text, sent when a suggestion is picked and when the field is left. */
  // eslint-disable-next-line @angular-eslint/no-output-on-prefix -- the name by which every form knows it
  readonly onBlurEvent = output<{ value: string }>();

  /** An empty text is marked once the field has been left. */
  protected readonly text = new FormControl('', {
    nonNullable: true,
    validators: ({ value }) => (value ? null : { blank: true }),
  });

  constructor() {
    effect(() => this.text.setValue(this.searchKey() ?? ''));
    effect(() => {
      const isEditable = this.isdisable();
      untracked(() => (isEditable ? this.text.enable() : this.text.disable()));
    });
  }
}
