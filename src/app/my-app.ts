import { AfterViewInit, Component, ElementRef, computed, inject, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonNav } from '@ionic/angular/ion-nav';
import { ManageCookiesComponent } from '../components/information/manage-cookies';
import { AppConstants } from '../models/app-constants';
import { AppManagerProvider } from '../providers/screen/app-manager';
import { Announcer } from '../providers/screen/announcer';
import { InstalledAppProvider } from '../providers/device/installed-app';
import { LeavingProvider } from '../providers/screen/leaving';
import { NativeApiProvider } from '../providers/files/native-api';
import { NavigationProvider, PageStack } from '../providers/screen/navigation';
import { StorageProvider } from '../providers/device/storage';
import { addressedPage } from './addressed-page';
import { BrowserAddress } from './browser-address';
import { chooseFirstPage } from './first-page';
import { nameIconsUnderMouse } from './icon-names';
import { keepSignsPlain } from './plain-signs';
import { SideMenu } from './side-menu';

/** The frame of the whole application: the stack of pages, and the menu beside it. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonNav, ManageCookiesComponent, SideMenu],
  template: `
    <ion-app>
      @defer (when isPastLogin()) {
        <side-menu />
      }
      <div id="pages"><ion-nav #nav [swipeGesture]="false" /></div>
      <p class="spoken" role="status">{{ announcer.text() }}</p>
      @if (navigation.awaited()) {
        <div class="opening" role="progressbar" aria-label="Opening the page"></div>
      }
      @if (isBrowser) {
        <footer [class.light]="isOnLight()"><manage-cookies /></footer>
      }
    </ion-app>
  `,
  styles: `
    #pages {
      position: relative;
      flex: 1;
      background: var(--hull);
    }

    .spoken {
      position: fixed;
      overflow: hidden;
      width: 1px;
      height: 1px;
      clip-path: inset(50%);
    }

    /* Most pages are there before it shows. */
    .opening {
      position: fixed;
      z-index: 100;
      top: 0;
      left: 0;
      width: 30%;
      height: 4px;
      background: var(--ion-color-warning);
      animation: opening 1.2s 0.4s ease-in-out infinite alternate both;
    }

    @keyframes opening {
      from {
        translate: -100%;
      }
      to {
        translate: 333%;
      }
    }

    footer {
      background: var(--hull);

      &.light {
        background: var(--ground);
      }
    }
  `,
})
export class MyApp implements AfterViewInit {
  protected readonly announcer = inject(Announcer);
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly installedApp = inject(InstalledAppProvider);
  private readonly leaving = inject(LeavingProvider);
  protected readonly navigation = inject(NavigationProvider);
  private readonly storage = inject(StorageProvider);
  private readonly nav = viewChild.required('nav', { read: ElementRef<PageStack> });

  /** The login screen does without the menu's code. */
  protected readonly isPastLogin = computed(() => {
    const [root] = this.navigation.pages();
    return root !== undefined && root !== 'LoginPage';
  });

  /** Only the login screen is dark, not the terms that may follow it. */
  protected readonly isOnLight = computed(() => {
    const page = this.navigation.pages().at(-1);
    return page !== undefined && page !== 'LoginPage';
  });

  protected readonly isBrowser = this.device.isPlatformBrowser();

  constructor() {
    keepSignsPlain();
    if (!this.isBrowser) return;
    inject(BrowserAddress);
    nameIconsUnderMouse();
    this.endWithSession();
  }

  ngAfterViewInit(): void {
    this.navigation.useStack(this.nav().nativeElement as PageStack);
    void this.openFirstPage();
    void this.initializeApp();
  }

  /** Leaves no window behind in which the next one could go on. What was typed there waits for its user. */
  private endWithSession(): void {
    const end = () => this.navigation.pages().at(-1) !== 'LoginPage' && this.leaving.beginAnew();
    this.storage.followOthers('username', end);
    // A page that was left for another site may come back as it was, to somebody else.
    const check = async () => (await chooseFirstPage(this.storage)) === 'LoginPage' && end();
    window.addEventListener('pageshow', ({ persisted }) => persisted && void check());
  }

  private async openFirstPage(): Promise<void> {
    const { hash } = location;
    const page = await chooseFirstPage(this.storage);
    if (page === 'DashboardPage') AppConstants.SETOFFLINE = false;
    await this.navigation.setRoot(page);
    const asked = page === 'DashboardPage' && addressedPage(hash, await this.appManager.getCurrentUserRole());
    if (asked) await this.navigation.push(asked);
  }

  private async initializeApp(): Promise<void> {
    await this.installedApp.reveal();
    this.appManager.deviceBackClicked();
    await this.device.createDirectory();
  }
}
