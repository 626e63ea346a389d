import { Component, computed, input } from '@angular/core';
import { Status } from '../../models/app-constants/status';
import { StateMark } from '../screen/state-mark';

/** Above a "Save" button: what is still missing, or whether everything is stored. */
@Component({
  selector: 'save-state',
  imports: [StateMark],
  template: `
    <state-mark aria-hidden="true" [status]="isSaved() ? Status.COMPLETED : Status.PENDING" />
    <span>{{ text() }}</span>
  `,
  styles: `
    :host {
      display: flex;
      gap: 8px;
      margin-bottom: 6px;
      line-height: 1.25;
    }

    /* Large letters must leave the fields their room. */
    span {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
    }

    state-mark {
      width: 22px;
      height: 22px;
      font-size: 16px;
    }
  `,
  host: { role: 'status' },
})
export class SaveState {
  readonly missing = input.required<readonly string[]>();
  readonly isSaved = input(false);

  protected readonly Status = Status;
  protected readonly text = computed(() => {
    if (this.isSaved()) return 'Saved';
    return this.missing().length ? `Missing: ${this.missing().join(', ')}` : 'Complete, not saved yet';
  });
}
