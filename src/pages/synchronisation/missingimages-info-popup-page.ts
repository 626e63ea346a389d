import { Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { DialogFrame } from '../../components/screen/dialog-frame';
import type { PageParameters } from '../../models/page-parameters';
import { messageMarkup } from '../../providers/screen/message-markup';
import { thisPage } from '../../providers/screen/this-page';

/** Lists the photos that keep a report from being made; hands back whether the user wants to synchronise them. */
@Component({
  selector: 'page-missingimages-info-popup',
  imports: [DialogFrame, IonButton],
  templateUrl: './missingimages-info-popup-page.html',
  styleUrl: './missingimages-info-popup-page.scss',
})
export class MissingImagesInfoPopupPage {
  readonly data = input<PageParameters['MissingImagesInfoPopupPage']['data']>();
  protected readonly imageArr = computed(() => this.data()?.imgArr?.map(messageMarkup) ?? []);

  private readonly page = thisPage<'MissingImagesInfoPopupPage'>();

  protected syncClicked(): void {
    void this.page.close({ status: 'SYNC' });
  }

  protected okClicked(): void {
    void this.page.close({ status: 'OK' });
  }
}
