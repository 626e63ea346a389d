import { TitleCasePipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonMenu } from '@ionic/angular/ion-menu';
import { MenuController } from '@ionic/angular/menu-controller';
import { addIcons } from 'ionicons';
import {
  boatOutline,
  documentTextOutline,
  globeOutline,
  homeOutline,
  imagesOutline,
  logOutOutline,
  mailOutline,
  personAddOutline,
  qrCodeOutline,
  scanOutline,
  searchOutline,
  swapHorizontalOutline,
} from 'ionicons/icons';
import { AppConstants } from '../models/app-constants';
import { AppManagerProvider } from '../providers/screen/app-manager';
import { NativeApiProvider } from '../providers/files/native-api';
import { Focus } from '../providers/screen/focus';
import { NavigationProvider } from '../providers/screen/navigation';
import { QrJumpProvider } from '../providers/overview/qr-jump';
import { Roles, isDigitalOffice, isShipOwner, isStaff, takesPhotos } from '../providers/rights/rights';
import { LogOutProvider } from '../providers/session/log-out';

addIcons({
  boatOutline,
  documentTextOutline,
  globeOutline,
  homeOutline,
  imagesOutline,
  logOutOutline,
  mailOutline,
  personAddOutline,
  qrCodeOutline,
  scanOutline,
  searchOutline,
  swapHorizontalOutline,
});

interface MenuEntry {
  readonly title: string;
  readonly icon: string;
  readonly open: () => unknown;
  /** Of another site. */
  readonly address?: string;
  /** Absent for an entry that everybody sees. */
  readonly isFor?: (roles: Roles) => boolean;
}

/** The way to the application's main pages, as far as the user's roles open them. */
@Component({
  selector: 'side-menu',
  imports: [IonContent, IonFooter, IonIcon, IonItem, IonLabel, IonList, IonMenu, TitleCasePipe],
  templateUrl: './side-menu.html',
  styleUrl: './side-menu.scss',
})
export class SideMenu {
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly focus = inject(Focus);
  private readonly logOut = inject(LogOutProvider);
  private readonly menu = inject(MenuController);
  protected readonly navigation = inject(NavigationProvider);
  private readonly qrJump = inject(QrJumpProvider);

  protected readonly app = AppConstants;
  /** Nobody has a menu on the login screen, nor on what lies over it. */
  protected readonly isDisabled = computed(() => this.navigation.pages()[0] === 'LoginPage');

  /** Elsewhere there is no menu button either: a swipe would end what the user is doing. */
  protected readonly isOnFirstPage = computed(() => this.navigation.pages().length === 1);

  private readonly pages1: readonly MenuEntry[] = [
    { title: 'Dashboard', icon: 'home-outline', open: () => this.navigation.setRoot('DashboardPage') },
    { title: 'Scan QR Code', icon: 'scan-outline', isFor: isShipOwner, open: () => this.scanQrCode() },
    {
      title: 'Search all ships',
      icon: 'search-outline',
      isFor: isStaff,
      open: () => this.navigation.setRoot('ShipSearchPage'),
    },
    {
      title: 'Reassign ships',
      icon: 'swap-horizontal-outline',
      isFor: isStaff,
      open: () => this.navigation.push('AssignShipsPage'),
    },
    {
      title: 'Generate QR Code',
      icon: 'qr-code-outline',
      isFor: isStaff,
      open: () => this.navigation.push('GenerateQrcodePage'),
    },
    {
      title: 'Synchronize missing images',
      icon: 'images-outline',
      isFor: takesPhotos,
      open: () => this.navigation.push('ImageSyncStatusPage', { data: { page: 'dashboard' } }),
    },
    {
      title: 'Add a non-qualified User',
      icon: 'person-add-outline',
      isFor: isDigitalOffice,
      open: () => this.navigation.push('AddNonQualifUserPage'),
    },
  ];
  private readonly pages2: readonly MenuEntry[] = [
    this.site(AppConstants.MARINE_SITE_NAME, 'boat-outline', AppConstants.ZL_MARINE_OFFSHORE_URL),
    this.site(AppConstants.NAVOREL_SITE_NAME, 'globe-outline', AppConstants.NAVOREL_URL),
    { title: 'Contact IHM Support', icon: 'mail-outline', open: () => this.navigation.openModal('ContactUsPage') },
    { title: 'Legals', icon: 'document-text-outline', open: () => this.navigation.setRoot('LegalsPage') },
    { title: 'Logout', icon: 'log-out-outline', open: () => this.confirmLogOut() },
  ];

  protected readonly groups = computed(() =>
    [this.pages1, this.pages2].map((entries) =>
      entries.filter(({ isFor }) => isFor?.(AppConstants.LOGGED_IN_USER_ROLE) ?? true),
    ),
  );

  protected closed(): void {
    this.navigation.isMenuOpen.set(false);
    // Until it has told of its end, the menu holds the focus.
    setTimeout(() => this.focus.comeBack());
  }

  protected async openPage(entry: MenuEntry): Promise<void> {
    const isOpen = this.device.openAtOnce(entry.address);
    // A quick tap comes while the menu is still opening, and it would refuse to close.
    while (await this.menu.isAnimating()) await new Promise(requestAnimationFrame);
    await this.menu.close();
    if (!isOpen) await entry.open();
  }

  private site(title: string, icon: string, address: string): MenuEntry {
    return { title, icon, address, open: () => this.device.openWithSystemBrowser(address) };
  }

  private async scanQrCode(): Promise<void> {
    if (!this.device.isPlatformBrowser()) await this.qrJump.barCodeScan();
    else this.appManager.presentToast('Scan QR Code functionality is only available in mobile device');
  }

  private async confirmLogOut(): Promise<void> {
    const { TIT_CONFIRMATION, TXT_CANCEL, TXT_CONFIRM } = AppConstants.ALERT_TXT;
    const buttons = [TXT_CANCEL, TXT_CONFIRM];
    const answer = await this.appManager.ask(TIT_CONFIRMATION, 'Are you sure you want to exit?', buttons);
    if (answer === TXT_CONFIRM) await this.logOut.logOutClicked();
  }
}
