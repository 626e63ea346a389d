import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { thisPage } from '../../providers/screen/this-page';

/** What it means that an external company does the inspection. */
@Component({
  selector: 'external-inspection-info-popup-page',
  imports: [DialogFrame, IonButton],
  templateUrl: './external-inspection-info-popup-page.html',
})
export class ExternalInspectionInfoPopupPage {
  protected readonly page = thisPage<'ExternalInspectionInfoPopupPage'>();
}
