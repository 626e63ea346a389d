import { Component, input } from '@angular/core';

/** A titled box over the dimmed page. */
@Component({
  selector: 'notice-box',
  template: `
    <div class="box">
      <h2>{{ heading() }}</h2>
      <ng-content />
    </div>
  `,
  styleUrl: './notice-box.scss',
  host: { role: 'alert' },
})
export class NoticeBox {
  readonly heading = input.required<string>();
}
