import { Component, input, output } from '@angular/core';
import { type Choice, ChoiceList } from './choice-list';
import { DialogFrame } from './dialog-frame';

/** What can be done with one entry of a list. */
@Component({
  selector: 'entry-actions',
  imports: [ChoiceList, DialogFrame],
  template: `
    <dialog-frame [heading]="heading()">
      <p>
        <strong>{{ name() }}</strong>
        @for (line of lines(); track $index) {
          <br />{{ line }}
        }
      </p>
      <choice-list [choices]="choices()" (chosen)="chosen.emit($event)" />
    </dialog-frame>
  `,
  styles: `
    p {
      margin: 0 0 8px;
      overflow-wrap: anywhere;
    }
  `,
})
export class EntryActions<C extends Choice> {
  readonly heading = input.required<string>();
  readonly name = input.required<string>();
  readonly lines = input<readonly string[]>([]);
  readonly choices = input.required<readonly C[]>();
  readonly chosen = output<C>();
}
