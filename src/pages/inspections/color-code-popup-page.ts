import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { thisPage } from '../../providers/screen/this-page';

/** Explains the colours of the materials in the inventory. */
@Component({
  selector: 'color-code-popup-page',
  imports: [DialogFrame, IonButton],
  template: `
    <dialog-frame heading="Color code description" [canBeLeft]="false">
      <p class="status-band is-contained">Red : Contained & PCHM items</p>
      <p class="status-band is-pending">
        Orange : Ongoing modifications that are not yet validated by a Zelmar surveyor
      </p>
      <p class="status-band is-not-contained">Grey : Not contained & Contained below threshold value items</p>
      <p class="status-band">White : Deleted & Denied items newly added during the IHM Maintenance</p>
      <ion-button (click)="page.close('CANCEL')">Close</ion-button>
    </dialog-frame>
  `,
  styles: `
    p {
      margin: 0 0 12px;
      padding: 8px 12px;
      box-shadow: inset 0 0 0 1px var(--ion-border-color);
    }
  `,
})
export class ColorCodePopupPage {
  protected readonly page = thisPage<'ColorCodePopupPage'>();
}
