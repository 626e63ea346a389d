import { Component, inject } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronForward, openOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { NativeApiProvider } from '../../providers/device/native-api';
import { NavigationProvider } from '../../providers/screen/navigation';
import { zlMenu } from '../../theme/icons';

addIcons({ chevronForward, openOutline, 'zl-menu': zlMenu });

type LegalDocument = PageParameters['TermsNConditnPage']['name'];

/** Lists the legal documents and the addresses for questions of data protection. */
@Component({
  selector: 'legals-page',
  imports: [IonButtons, IonCard, IonContent, IonHeader, IonIcon, IonMenuButton, IonTitle, IonToolbar],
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
