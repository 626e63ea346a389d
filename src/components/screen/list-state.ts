import { Component, booleanAttribute, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/** Screen readers say what changes in a place that they know: the text follows a moment later, while nothing shows yet. */
const PAUSE = 100;

/**
 * What stands in place of a list without entries: that they are on their way, why there are none, or that there are
 * none, with the button that makes one where it exists.
 */
@Component({
  selector: 'list-state',
  imports: [IonIcon, IonSpinner],
  template: `
    <div class="empty-state">
      <div role="status">
        @if (isKnown()) {
          @if (isLoading()) {
            <ion-spinner aria-hidden="true" /> {{ loading() }}
          } @else {
            @if (icon()) {
              <ion-icon [name]="icon()" aria-hidden="true" />
            }
            <p>{{ failure() || empty() }}</p>
          }
        }
      </div>
      @if (!isLoading()) {
        <ng-content />
      }
    </div>
  `,
})
export class ListState {
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly loading = input('');
  /** Why the entries couldn't be read; says more than that there are none. */
  readonly failure = input('');
  readonly empty = input.required<string>();
  readonly icon = input<string>();
  protected readonly isKnown = signal(false);

  constructor() {
    setTimeout(() => this.isKnown.set(true), PAUSE);
  }
}
