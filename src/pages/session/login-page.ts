import { Component, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { TextField } from '../../components/forms/text-field';
import { TickerComponent } from '../../components/information/ticker';
import { AppUpdateProvider } from '../../providers/session/app-update';
import { Refusal } from '../../providers/server/refusal';
import { PAGE_LOADER } from '../../providers/screen/navigation';
import { prepareStore } from '../../providers/store/open-store';
import { StorageProvider } from '../../providers/device/storage';
import { LoginForm } from './login-form';

/** Where users sign in. */
@Component({
  selector: 'login-page',
  imports: [IonButton, IonCheckbox, IonContent, ReactiveFormsModule, TextField, TickerComponent],
  templateUrl: './login-page.html',
  styleUrl: './login-page.scss',
})
export class LoginPage extends LoginForm implements ViewWillEnter {
  private readonly appUpdate = inject(AppUpdateProvider);
  private readonly loadPage = inject(PAGE_LOADER);
  private readonly storage = inject(StorageProvider);

  protected readonly rememberMeState = signal(true);

  constructor() {
    super();
    void this.device.getDeviceInformation();
  }

  ionViewWillEnter(): void {
    void this.appUpdate.checkForPlayStoreLatestVersion();
  }

  /** The line is free while the user types: the login's code comes first, then that of the pages behind it and the store's. */
  protected async loadWhatFollows(): Promise<void> {
    await this.loadSession();
    await this.loadPage('DashboardPage', 'ahead');
    prepareStore();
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
    if (await this.storage.get('isTermsAccepted')) await this.navigation.setRoot('DashboardPage');
    else await this.navigation.push('TermsNConditnPage', { name: 'terms', frompage: 'login' });
  }
}
