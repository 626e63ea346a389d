import { Component, computed, input } from '@angular/core';
import { checkmark, timeOutline } from 'ionicons/icons';
import { Status } from '../../models/app-constants/status';
import { ListIcon } from './list-icon';

/** Whether something is done or still pending, at the start of a row. */
@Component({
  selector: 'state-mark',
  imports: [ListIcon],
  template: '<list-icon [icon]="isDone() ? done : pending" />',
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      width: 28px;
      height: 28px;
      border-radius: 50%;
      background: var(--status);
      color: var(--status-text);
      font-size: 20px;
    }
  `,
  host: {
    role: 'img',
    '[attr.aria-label]': 'isDone() ? "Done" : "Pending"',
    '[class.is-done]': 'isDone()',
    '[class.is-pending]': '!isDone()',
  },
})
export class StateMark {
  /** Of a location or a material. */
  readonly status = input.required<Status>();
  protected readonly isDone = computed(() => Number(this.status()) === Status.COMPLETED);
  protected readonly done = checkmark;
  protected readonly pending = timeOutline;
}
