import { Component, computed, inject, input } from '@angular/core';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import type { PageParameters } from '../../models/page-parameters';
import { Sync1Provider } from '../../providers/synchronisation/sync1';

/** Shows how far a synchronisation is; whoever opened it closes it. */
@Component({
  selector: 'progress-popup',
  imports: [IonProgressBar],
  template: `
    @if (type() === 'LOGOUT') {
      <h2>Logout</h2>
    }
    <p>{{ message() }}</p>
    @if (type()) {
      <ion-progress-bar aria-label="Progress" [value]="share()" />
      <p>{{ sync.syncpercentage }}</p>
    }
  `,
  styleUrl: './progress-popup-page.scss',
})
export class ProgressPopupPage {
  readonly message = input('');
  readonly type = input<PageParameters['ProgressPopupPage']['type'] | ''>('');

  protected readonly sync = inject(Sync1Provider);
  protected readonly share = computed(() => (parseInt(this.sync.syncpercentage) || 0) / 100);
}
