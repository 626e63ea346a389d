import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addCircleOutline, removeCircleOutline } from 'ionicons/icons';
import type { ZoomPicture } from './zoom-picture';

addIcons({ addCircleOutline, removeCircleOutline });

/** For a page's header: make its picture smaller and larger. */
@Component({
  selector: 'zoom-buttons',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button aria-label="Zoom out" (click)="picture().zoomByStep(-1)">
      <ion-icon slot="icon-only" name="remove-circle-outline" aria-hidden="true" />
    </ion-button>
    <ion-button aria-label="Zoom in" (click)="picture().zoomByStep(1)">
      <ion-icon slot="icon-only" name="add-circle-outline" aria-hidden="true" />
    </ion-button>
  `,
})
export class ZoomButtons {
  readonly picture = input.required<ZoomPicture>();
}
