import { Component, input } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { NoticeBox } from './notice-box';

/** Confirms what was done, in two lines; the page shows it for as long as it likes. */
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
