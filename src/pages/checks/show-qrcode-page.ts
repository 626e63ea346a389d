import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { QrCode } from '../../components/checks/qr-code';
import { PageHeader } from '../../components/screen/page-header';

/** The label of a sample, to be scanned from the screen. */
@Component({
  selector: 'show-qrcode-page',
  imports: [IonContent, PageHeader, QrCode],
  template: `
    <page-header heading="QR Code" />
    <ion-content>
      <div class="page"><qr-code [text]="qrcode()" /></div>
    </ion-content>
  `,
  styles: `
    qr-code {
      width: min(300px, 100%);
      margin: 0 auto;
    }
  `,
})
export class ShowQrcodePage {
  readonly qrcode = input.required<string>();
}
