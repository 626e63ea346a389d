import { Component, inject, signal } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DeviceFacts } from '../../providers/device/device-facts';
import { TickerMessage, WebServiceHelperProvider } from '../../providers/server/web-service-helper';
import { NoticeBox } from '../screen/notice-box';

/** Announces maintenance of the server, as it stood when the page was built: on a moving strip or over the whole page. */
@Component({
  selector: 'ticker',
  imports: [NoticeBox],
  template: `
    @if (notice()?.isTickerEnable) {
      <div class="strip" role="status">
        <span [style.--characters]="notice()?.ticker_message?.length">{{ notice()?.ticker_message }}</span>
      </div>
    } @else if (notice()?.isPlanned) {
      <notice-box class="centred" [heading]="heading">{{ notice()?.planned_message }}</notice-box>
    }
  `,
  styleUrl: './ticker.scss',
})
export class TickerComponent {
  private readonly device = inject(DeviceFacts);
  private readonly server = inject(WebServiceHelperProvider);
  protected readonly heading = AppConstants.ErrorMessage.INFORMATION;
  protected readonly notice = signal<TickerMessage | undefined>(undefined);

  constructor() {
    void this.readNotice();
  }

  private async readNotice(): Promise<void> {
    if (!this.device.isInternetAvaliable()) return;
    const result = await this.server.getJsonFromS3(AppConstants.MAINTENANCE_URL);
    if (result.status) this.notice.set(result.message);
  }
}
