import { Component, ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { NavigationProvider } from '../../providers/screen/navigation';
import { StorageProvider } from '../../providers/device/storage';

const CHOICE_KEY = 'acceptAllCookies';

/** The cookie banner of the browser: a tab at the bottom of every page from which the panel slides up. */
@Component({
  selector: 'manage-cookies',
  imports: [IonButton, IonCheckbox],
  templateUrl: './manage-cookies.html',
  styleUrl: './manage-cookies.scss',
  host: { '(keydown.escape)': 'close()' },
})
export class ManageCookiesComponent {
  private readonly navigation = inject(NavigationProvider);
  private readonly storage = inject(StorageProvider);
  private readonly tab = viewChild.required<ElementRef<HTMLElement>>('tab');
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');

  protected readonly isAcceptAnalytics = signal(false);
  protected readonly isOpen = signal(false);
  protected readonly isSliding = signal(true);

  constructor() {
    void this.readChoice();
  }

  /** Opens the panel, or closes it when it stands open. */
  protected slidingButton(isAccepted = this.isAcceptAnalytics()): void {
    const standsOpen = this.isOpen() && this.panel().nativeElement.getAnimations().length === 0;
    this.isSliding.set(true);
    this.isOpen.set(!standsOpen);
    this.isAcceptChange(isAccepted);
  }

  /** As with every dialog. */
  protected close(): void {
    this.isOpen.set(false);
    this.tab().nativeElement.focus();
  }

  protected isAcceptChange(isAccepted: boolean): void {
    this.isAcceptAnalytics.set(isAccepted);
    void this.storage.set(CHOICE_KEY, isAccepted);
  }

  protected openCookiePolicy(): void {
    this.isSliding.set(false);
    this.isOpen.set(false);
    void this.navigation.push('TermsNConditnPage', { name: 'cookie' });
  }

  private async readChoice(): Promise<void> {
    this.isAcceptAnalytics.set((await this.storage.get(CHOICE_KEY)) ?? false);
  }
}
