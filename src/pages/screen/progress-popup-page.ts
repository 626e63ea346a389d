import { Component, computed, inject, input } from '@angular/core';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { Sync1Provider } from '../../providers/synchronisation/sync1';

/** Shows how far a synchronisation or the copy of a VSCP is; whoever opened it closes it. */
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
      <p>{{ progress() }}</p>
    }
  `,
  styleUrl: './progress-popup-page.scss',
})
export class ProgressPopupPage {
  readonly message = input('');
  readonly type = input<PageParameters['ProgressPopupPage']['type'] | ''>('');

  private readonly sync = inject(Sync1Provider);
  protected readonly progress = computed(() =>
    this.type() === 'COPY_VSCP' ? AppConstants.VscpPercentage : this.sync.syncpercentage,
  );
  protected readonly share = computed(() => (parseInt(this.progress()) || 0) / 100);
}
