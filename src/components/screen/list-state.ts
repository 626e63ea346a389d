import { Component, booleanAttribute, effect, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { Announcer } from '../../providers/screen/announcer';

/**
 * What stands in place of a list without entries: that they are on their way, why there are none, or that there are
 * none, with the button that makes one where it exists.
 */
@Component({
  selector: 'list-state',
  imports: [IonIcon, IonSpinner],
  template: `
    @if (isLoading()) {
      <div class="empty-state"><ion-spinner aria-hidden="true" /> {{ loading() }}</div>
    } @else {
      <div class="empty-state">
        @if (icon()) {
          <ion-icon [name]="icon()" aria-hidden="true" />
        }
        <p>{{ failure() || empty() }}</p>
        <ng-content />
      </div>
    }
  `,
})
export class ListState {
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly loading = input('');
  /** Why the entries couldn't be read; says more than that there are none. */
  readonly failure = input('');
  readonly empty = input.required<string>();
  readonly icon = input<string>();

  constructor() {
    const announcer = inject(Announcer);
    effect(() => announcer.say(this.isLoading() ? this.loading() : this.failure() || this.empty()));
  }
}
