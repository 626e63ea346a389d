import { Component, OnInit, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';
import { StorageProvider } from '../../providers/device/storage';
import { SyncParametersProvider } from '../../providers/synchronisation/sync-parameters';
import { CookiePolicy } from './cookie-policy';

type Parameters = PageParameters['TermsNConditnPage'];

const { LEGALS_DATA } = AppConstants;
const DOCUMENTS: Record<Parameters['name'], { readonly title: string; readonly body?: string }> = {
  info: { title: LEGALS_DATA.HEADER_INFORMATION, body: LEGALS_DATA.DATA_INFORMATION },
  terms: { title: LEGALS_DATA.HEADER_TERMS, body: LEGALS_DATA.DATA_TERMS },
  legal: { title: LEGALS_DATA.HEADER_LEGAL_NOTICE, body: LEGALS_DATA.DATA_LEGAL_NOTICE },
  cookie: { title: LEGALS_DATA.HEADER_COOKIE_NOTICE },
};

/** Shows one legal text. Opened by the login, it has the terms accepted before the dashboard shows. */
@Component({
  selector: 'terms-n-conditn-page',
  imports: [CookiePolicy, IonButton, IonContent],
  templateUrl: './terms-n-conditn-page.html',
  styleUrl: './terms-n-conditn-page.scss',
})
export class TermsNConditnPage implements OnInit {
  readonly name = input.required<Parameters['name']>();
  readonly frompage = input<Parameters['frompage']>();

  private readonly navigation = inject(NavigationProvider);
  private readonly parameters = inject(SyncParametersProvider);
  private readonly storage = inject(StorageProvider);
  private readonly page = thisPage<'TermsNConditnPage'>();

  protected readonly document = computed(() => DOCUMENTS[this.name()]);
  protected readonly ButtonName = computed(() => (this.frompage() === 'login' ? 'Accept' : 'Close'));

  /** The first synchronisation finds its parameters ready when the user has read the terms. */
  ngOnInit(): void {
    if (this.frompage() === 'login') void this.parameters.callSyncGatewayInfoApiFromServer();
  }

  protected async okCLicked(): Promise<void> {
    if (this.frompage() !== 'login') return this.page.close();
    await this.storage.set('isTermsAccepted', true);
    await this.navigation.setRoot('DashboardPage');
  }
}
