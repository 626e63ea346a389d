import { Component, ElementRef, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { PageParameters } from '../../models/page-parameters';
import { messageMarkup } from '../../providers/screen/message-markup';
import { NavigationProvider } from '../../providers/screen/navigation';

/** Lists the photos that keep a report from being made; hands back whether the user wants to synchronise them. */
@Component({
  selector: 'page-missingimages-info-popup',
  imports: [IonButton, IonContent, IonFooter, IonHeader, IonTitle, IonToolbar],
  templateUrl: './missingimages-info-popup-page.html',
  styleUrl: './missingimages-info-popup-page.scss',
})
export class MissingImagesInfoPopupPage {
  readonly data = input<PageParameters['MissingImagesInfoPopupPage']['data']>();
  protected readonly imageArr = computed(() => this.data()?.imgArr?.map(messageMarkup) ?? []);

  private readonly navigation = inject(NavigationProvider);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  protected syncClicked(): void {
    void this.navigation.close(this.host, { status: 'SYNC' });
  }

  protected okClicked(): void {
    void this.navigation.close(this.host, { status: 'OK' });
  }
}
