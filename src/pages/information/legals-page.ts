import { Component, inject } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward, openOutline } from 'ionicons/icons';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { NativeApiProvider } from '../../providers/files/native-api';
import { NavigationProvider } from '../../providers/screen/navigation';

addIcons({ chevronForward, openOutline });

type LegalDocument = PageParameters['TermsNConditnPage']['name'];

/** Lists the legal documents and the addresses for questions of data protection. */
@Component({
  selector: 'legals-page',
  imports: [IonCard, IonContent, IonIcon, PageHeader],
  templateUrl: './legals-page.html',
  styleUrl: './legals-page.scss',
})
export class LegalsPage {
  private readonly device = inject(NativeApiProvider);
  private readonly navigation = inject(NavigationProvider);

  protected readonly isBrowser = this.device.isPlatformBrowser();

  protected cardClick(name: LegalDocument): void {
    void this.navigation.push('TermsNConditnPage', { name });
  }

  protected cardTapped(kind: 'gdpr' | 'policy'): void {
    const { GDPR_PORTAL_URL, ZL_PROTECTION_POLICY_URL } = AppConstants;
    void this.device.openWithSystemBrowser(kind === 'gdpr' ? GDPR_PORTAL_URL : ZL_PROTECTION_POLICY_URL);
  }
}
