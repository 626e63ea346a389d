import { Component, input } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { NoticeBox } from './notice-box';

/** How long pages show it. */
export const CONFIRMATION_DURATION = 3000;

/** Confirms what was done, in two lines. */
@Component({
  selector: 'generate-message',
  imports: [NoticeBox],
  template: ` <notice-box [heading]="heading"> {{ message() }}<br />{{ message2() }} </notice-box> `,
})
export class GenerateMessageComponent {
  readonly message = input<string>();
  readonly message2 = input<string>();

  protected readonly heading = AppConstants.ALERT_TXT.TIT_CONFIRMATION;
}
