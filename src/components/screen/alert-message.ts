import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { AppConstants } from '../../models/app-constants';
import { NoticeBox } from './notice-box';

/** A question over the page, with two answers. */
@Component({
  selector: 'alert-message',
  imports: [IonButton, NoticeBox],
  template: `
    <notice-box [heading]="alerttitle() ?? ''">
      <p>{{ message() }}</p>
      <ion-button fill="clear" (click)="cancelClicked.emit()">{{ app.ALERT_TXT.TXT_CANCEL }}</ion-button>
      <ion-button (click)="submitClicked.emit()">{{ app.BUTTON_NAMES.TXT_OK }}</ion-button>
    </notice-box>
  `,
})
export class AlertMessageComponent {
  readonly alerttitle = input<string>();
  readonly message = input<string>();
  readonly cancelClicked = output();
  readonly submitClicked = output();

  protected readonly app = AppConstants;
}
