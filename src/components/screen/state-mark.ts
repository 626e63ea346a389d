import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmark, ellipsisHorizontal } from 'ionicons/icons';
import { Status } from '../../models/app-constants/status';

addIcons({ checkmark, ellipsisHorizontal });

/** Whether something is done or still pending, at the start of a row. */
@Component({
  selector: 'state-mark',
  imports: [IonIcon],
  template: `
    <ion-icon
      [name]="isDone() ? 'checkmark' : 'ellipsis-horizontal'"
      [attr.aria-label]="isDone() ? 'Done' : 'Pending'"
      role="img"
    />
  `,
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
  host: { '[class.is-done]': 'isDone()', '[class.is-pending]': '!isDone()' },
})
export class StateMark {
  /** Of a location or a material. */
  readonly status = input.required<Status>();
  protected readonly isDone = computed(() => Number(this.status()) === Status.COMPLETED);
}
