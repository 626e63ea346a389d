import { Component, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { addIcons } from 'ionicons';
import { AppConstants } from '../../models/app-constants';
import { AppUpdateProvider } from '../../providers/app-update/app-update';
import { Refusal } from '../../providers/session/refusal';
import { StorageProvider } from '../../providers/storage/storage';
import { Sync1Provider } from '../../providers/sync1/sync1';
import { padlock, person } from '../../theme/icons';
import { LoginForm } from './login-form';

addIcons({ padlock, person });

/** Where users sign in. */
@Component({
  selector: 'login-page',
  imports: [IonButton, IonCheckbox, IonContent, IonIcon, IonInput],
  templateUrl: './login-page.html',
  styleUrl: './login-page.scss',
})
export class LoginPage extends LoginForm implements ViewWillEnter {
  private readonly appUpdate = inject(AppUpdateProvider);
  private readonly storage = inject(StorageProvider);
  private readonly sync = inject(Sync1Provider);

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
    this.appManager.showLoader(AppConstants.BUTTON_NAMES.TXT_AUTH_USER);
    const outcome = await this.session.doLogin(credentials, this.rememberMeState());
    if (!(outcome instanceof Refusal)) await this.openNextPage();
    this.appManager.hideLoader();
    if (outcome instanceof Refusal) await this.tell(outcome);
    else if (outcome.greeting) this.appManager.showToast(outcome.greeting, 'top');
  }

  protected ContactUsClicked(): void {
    void this.navigation.openModal('ContactUsPage');
  }

  private async openNextPage(): Promise<void> {
    this.sync.initialSyncDone = false;
    if (await this.storage.get<boolean>('isTermsAccepted')) await this.navigation.setRoot('DashboardPage');
    else await this.navigation.push('TermsNConditnPage', { name: 'terms', frompage: 'login' });
  }
}
