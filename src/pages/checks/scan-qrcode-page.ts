import { Component, OnInit, inject } from '@angular/core';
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
export class ScanQrcodePage implements OnInit {
  private readonly device = inject(NativeApiProvider);
  private readonly page = thisPage<'ScanQrcodePage'>();

  ngOnInit(): void {
    void this.scan();
  }

  private async scan(): Promise<void> {
    const code = await this.device.scanQrCode();
    await this.page.close(code || undefined);
  }
}
