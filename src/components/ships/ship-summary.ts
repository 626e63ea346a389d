import { Component, computed, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { boatOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { NON_ZL_SHIP } from '../../models/app-constants/document-types';
import type { ShipViewModel } from '../../models/ships/ship-view-model';

addIcons({ boatOutline });

const { DEFAULT_IMG_PATH } = AppConstants.IMAGE_PATH;

/** What tells a ship apart in a list: picture, name, numbers and flag, and below them what the list adds. */
@Component({
  selector: 'ship-summary',
  imports: [IonIcon],
  template: `
    @if (image() === defaultImage) {
      <ion-icon name="boat-outline" aria-hidden="true" />
    } @else {
      <img [src]="image()" loading="lazy" alt="" (error)="image.set(defaultImage)" />
    }
    <div>
      <h2>{{ ship().shipName }}</h2>
      <p class="numbers">
        <span>{{ ship().shipRegno }}</span>
        @if (ship().shipRegno === unclassed) {
          <span>IMO {{ ship().shipIMONo }}</span>
        }
        <span>{{ flag() }}</span>
      </p>
      <ng-content />
    </div>
  `,
  styleUrl: './ship-summary.scss',
})
export class ShipSummary {
  readonly ship = input.required<Pick<ShipViewModel, 'shipImage' | 'shipName' | 'shipRegno' | 'shipIMONo' | 'flag'>>();

  protected readonly defaultImage = DEFAULT_IMG_PATH;
  /** In one writing, whoever has typed it; codes such as "FR" stay. */
  protected readonly flag = computed(() => {
    const { flag } = this.ship();
    return flag.length > 3 ? flag.toLowerCase().replace(/(^|[\s-])\S/g, (first) => first.toUpperCase()) : flag;
  });
  protected readonly unclassed = NON_ZL_SHIP;
  protected readonly image = linkedSignal(() => this.ship().shipImage || DEFAULT_IMG_PATH);
}
