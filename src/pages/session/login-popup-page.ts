import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { TextField } from '../../components/forms/text-field';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';
import { stayOpenWith, thisPage } from '../../providers/screen/this-page';
import { Refusal } from '../../providers/server/refusal';
import { LoginForm } from './login-form';

/**
 * Renews the login of a session that the server no longer accepts. Hands back true when that went well, false when the
 * server let the user in without a session, and nothing when the user gave up.
 */
@Component({
  selector: 'login-popup-page',
  imports: [DialogFrame, IonButton, ReactiveFormsModule, TextField],
  templateUrl: './login-popup-page.html',
  styleUrl: './login-popup-page.scss',
})
export class LoginPopupPage extends LoginForm {
  private readonly page = thisPage<'LoginPopupPage'>();

  constructor() {
    super();
    this.fields.username.setValue(AppConstants.USERNAME);
    this.fields.username.disable();
    stayOpenWith(() => this.form.dirty);
  }

  protected async doLogin(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      await this.page.close();
      return this.tellThatOffline();
    }
    const credentials = this.takeCredentials();
    const outcome = await this.authenticate((session) => session.renewToken(credentials));
    this.appManager.hideLoader();
    if (outcome instanceof Refusal) await this.tell(outcome);
    else await this.page.close(outcome);
  }
}
