import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { AppConstants } from '../../models/app-constants';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NativeApiProvider } from '../../providers/files/native-api';
import { thisPage } from '../../providers/screen/this-page';

/** How to reach the support. */
@Component({
  selector: 'contact-us-page',
  imports: [IonButton],
  template: `
    <img src="assets/imgs/Zelmar-logo_white.svg" width="100" height="110" alt="" />
    <h1>Contact us</h1>
    <p>Please reach us by sending us an email to :</p>
    <ion-button fill="clear" (click)="emailClicked()">{{ address }}</ion-button>
    <ion-button (click)="okCLicked()">OK</ion-button>
  `,
  styleUrl: './contact-us-page.scss',
})
export class ContactUsPage {
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly page = thisPage<'ContactUsPage'>();

  protected readonly address = AppConstants.SUPPORT_EMAIL_ADDRESS;

  protected async emailClicked(): Promise<void> {
    if (!(await this.device.composeEmailTo(this.address)))
      await this.appManager.showAlert('', 'EMail is not available');
  }

  protected okCLicked(): void {
    void this.page.close();
  }
}
