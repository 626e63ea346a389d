import { Component, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { addIcons } from 'ionicons';
import { TickerComponent } from '../../components/information/ticker';
import { AppUpdateProvider } from '../../providers/device/app-update';
import { Refusal } from '../../providers/server/refusal';
import { StorageProvider } from '../../providers/device/storage';
import { padlock, person } from '../../theme/icons';
import { LoginForm } from './login-form';

addIcons({ padlock, person });

/** Where users sign in. */
@Component({
  selector: 'login-page',
  imports: [IonButton, IonCheckbox, IonContent, IonIcon, IonInput, TickerComponent],
  templateUrl: './login-page.html',
  styleUrl: './login-page.scss',
})
export class LoginPage extends LoginForm implements ViewWillEnter {
  private readonly appUpdate = inject(AppUpdateProvider);
  private readonly storage = inject(StorageProvider);

  protected readonly rememberMeState = signal(true);

  constructor() {
    super();
    void this.device.getDeviceInformation();
  }

  ionViewWillEnter(): void {
    void this.appUpdate.checkForPlayStoreLatestVersion();
  }

  protected async doLogin(): Promise<void> {
    if (!this.device.isInternetAvaliable()) return this.tellThatOffline();
    const credentials = this.takeCredentials();
    const remember = this.rememberMeState();
    const outcome = await this.authenticate((session) => session.doLogin(credentials, remember));
    if (!(outcome instanceof Refusal)) await this.openNextPage();
    this.appManager.hideLoader();
    if (outcome instanceof Refusal) await this.tell(outcome);
    else if (outcome.greeting) this.appManager.showToast(outcome.greeting, 'top');
  }

  protected ContactUsClicked(): void {
    void this.navigation.openModal('ContactUsPage');
  }

  private async openNextPage(): Promise<void> {
    if (await this.storage.get<boolean>('isTermsAccepted')) await this.navigation.setRoot('DashboardPage');
    else await this.navigation.push('TermsNConditnPage', { name: 'terms', frompage: 'login' });
  }
}
