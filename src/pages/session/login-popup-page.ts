import { Component, ElementRef, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { Refusal } from '../../providers/server/refusal';
import { LoginForm } from './login-form';

addIcons({ close });

/**
 * Renews the login of a session that the server no longer accepts. Hands back true when that went well, false when the
 * server let the user in without a session, and nothing when the user gave up.
 */
@Component({
  selector: 'login-popup-page',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonInput, IonTitle, IonToolbar],
  templateUrl: './login-popup-page.html',
  styleUrl: './login-popup-page.scss',
})
export class LoginPopupPage extends LoginForm {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  constructor() {
    super();
    this.username.set(AppConstants.USERNAME);
  }

  protected async doLogin(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      await this.cancelClicked();
      return this.tellThatOffline();
    }
    const credentials = this.takeCredentials();
    const outcome = await this.authenticate((session) => session.renewToken(credentials));
    this.appManager.hideLoader();
    if (outcome instanceof Refusal) await this.tell(outcome);
    else await this.navigation.close(this.host, outcome);
  }

  protected cancelClicked(): Promise<void> {
    return this.navigation.close(this.host);
  }
}
