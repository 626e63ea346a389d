import { Component, inject, signal } from '@angular/core';
import { FormControl } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, cloudDownloadOutline } from 'ionicons/icons';
import { QrCode } from '../../components/checks/qr-code';
import { ChoiceField } from '../../components/forms/choice-field';
import { PageHeader } from '../../components/screen/page-header';
import { DeviceFacts } from '../../providers/device/device-facts';
import { AppManagerProvider } from '../../providers/screen/app-manager';

addIcons({ add, cloudDownloadOutline });

const CODE_LENGTH = 20;

/** Labels for samples, two of each: one for the sample, one for the place that it came from. */
@Component({
  selector: 'generate-qrcode-page',
  imports: [ChoiceField, IonButton, IonContent, IonIcon, PageHeader, QrCode],
  templateUrl: './generate-qrcode-page.html',
  styleUrl: './generate-qrcode-page.scss',
})
export class GenerateQrcodePage {
  private readonly appManager = inject(AppManagerProvider);
  protected readonly isBrowser = inject(DeviceFacts).isPlatformBrowser();
  protected readonly noOption = ['10', '20', '30', '40', '50', '60', '70', '80', '100'];
  protected readonly selectedNo = new FormControl('', { nonNullable: true });
  protected readonly qrCodeData = signal<readonly string[]>([]);

  protected generateQrCode(): void {
    const count = Number(this.selectedNo.value);
    if (count) this.qrCodeData.set(this.generateNnumbersOfQrCode(count));
    else this.appManager.showToast('Please select the number of QR Codes to generate', 'top');
  }

  generateNnumbersOfQrCode(count: number): string[] {
    return Array.from({ length: count }, () => this.appManager.randomStr(CODE_LENGTH));
  }

  /** By the browser's printing, which also saves a PDF file. */
  protected export(): void {
    window.print();
  }
}
