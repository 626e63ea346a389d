import { Component, ElementRef, booleanAttribute, effect, inject, input, linkedSignal, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { arrowBack, closeOutline, cloudOfflineOutline, homeOutline, searchOutline } from 'ionicons/icons';
import { DeviceFacts } from '../../providers/device/device-facts';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { zlMenu } from '../../theme/icons';
import { SearchToolbar } from './search-toolbar';

addIcons({ arrowBack, closeOutline, cloudOfflineOutline, homeOutline, searchOutline, 'zl-menu': zlMenu });

/**
 * The top of a page: the way back, or with `hasMenu` the side menu; the title; the buttons that stand in it, with `hasHome`
 * also one that leads to the dashboard. What is marked with `below` stays under the title while the page scrolls.
 *
 * With `searchFor`, which says what can be looked for, the page's list is searched from here: take `searchText` for a pipe.
 */
@Component({
  selector: 'page-header',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonMenuButton, IonToolbar, SearchToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          @if (hasMenu()) {
            <ion-menu-button><ion-icon name="zl-menu" aria-hidden="true" /></ion-menu-button>
          } @else {
            <ion-button aria-label="Back" (click)="appManager.backClicked()">
              <ion-icon slot="icon-only" name="arrow-back" aria-hidden="true" />
            </ion-button>
          }
        </ion-buttons>
        <h1 tabindex="-1">{{ heading() }}</h1>
        @if (subheading()) {
          <p>{{ subheading() }}</p>
        }
        <ion-buttons slot="end">
          @if (!device.isInternetAvaliable()) {
            <ion-icon class="offline" name="cloud-offline-outline" role="img" aria-label="No connection" />
          }
          @if (searchFor()) {
            <ion-button [attr.aria-label]="isSearching() ? 'Close search' : 'Search'" (click)="toggleSearch()">
              <ion-icon
                slot="icon-only"
                [name]="isSearching() ? 'close-outline' : 'search-outline'"
                aria-hidden="true"
              />
            </ion-button>
          }
          <ng-content />
          @if (hasHome()) {
            <ion-button aria-label="Dashboard" (click)="appManager.homeButtonClicked()">
              <ion-icon slot="icon-only" name="home-outline" aria-hidden="true" />
            </ion-button>
          }
        </ion-buttons>
      </ion-toolbar>
      @if (isSearching()) {
        <search-toolbar [placeholder]="searchFor()" [(text)]="searchText" (left)="toggleSearch()" />
      }
      <ng-content select="[below]" />
    </ion-header>
  `,
  styles: `
    :host {
      display: contents;
    }

    h1:has(+ p) {
      margin-top: 6px;
    }

    .offline {
      flex: none;
      padding: 0 8px;
      font-size: 24px;
    }

    p {
      margin: 0 8px 6px;
      overflow: hidden;
      font-size: min(0.9rem, 4.1vw);
      line-height: 1.2;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class PageHeader {
  readonly heading = input.required<string>();
  readonly subheading = input('');
  readonly hasMenu = input(false, { transform: booleanAttribute });
  readonly hasHome = input(false, { transform: booleanAttribute });
  readonly searchFor = input('');
  readonly searchText = model('');
  protected readonly appManager = inject(AppManagerProvider);
  protected readonly device = inject(DeviceFacts);
  /** Whoever looks for something else begins anew. */
  protected readonly isSearching = linkedSignal({ source: this.searchFor, computation: () => false });

  constructor() {
    const header = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // What is found begins at the top.
    effect(() => {
      if (this.searchText()) void header.closest('.ion-page')?.querySelector('ion-content')?.scrollToTop();
    });
  }

  protected toggleSearch(): void {
    this.searchText.set('');
    this.isSearching.update((isSearching) => !isSearching);
  }
}
