import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../components/screen/page-header';
import { NativeApiProvider } from '../../providers/files/native-api';
import { thisPage } from '../../providers/screen/this-page';

/** Stands behind the phone's scanner, and closes with it. */
@Component({
  selector: 'scan-qrcode-page',
  imports: [IonContent, PageHeader],
  template: `
    <page-header heading="Scan QR Code" />
    <ion-content />
  `,
})
export class ScanQrcodePage {
  private readonly device = inject(NativeApiProvider);
  private readonly page = thisPage<'ScanQrcodePage'>();

  /** Not sooner: a scanner that ends at once would close a page that nobody waits for yet. */
  async ionViewDidEnter(): Promise<void> {
    const code = await this.device.scanQrCode();
    await this.page.close(code || undefined);
  }
}
