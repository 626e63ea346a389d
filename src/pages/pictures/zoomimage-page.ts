import { Component, DestroyRef, OnInit, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AddPictureButton } from '../../components/pictures/add-picture-button';
import { ZoomPicture } from '../../components/pictures/zoom-picture';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import { DeviceFacts } from '../../providers/device/device-facts';
import { PicturesToMark } from '../../providers/locations/pictures-to-mark';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { MyRights } from '../../providers/rights/my-rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Events } from '../../providers/screen/events';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';

const { IMAGE_TEXTS } = AppConstants;

const { ADD_IMAGE_TO_SHADE_TAG, SHADE_EXISTING_IMAGE } = IMAGE_TEXTS;

/** One picture, as large as the screen allows. From the client's inventory, a location gets a new one here. */
@Component({
  selector: 'zoomimage-page',
  imports: [AddPictureButton, IonButton, IonContent, IonFooter, PageHeader, ZoomPicture],
  template: `
    <page-header [heading]="title()" [subheading]="subtitle()" />
    <ion-content [scrollY]="false">
      <zoom-picture growsOnDoubleTap [picture]="image()" [description]="title()" />
    </ion-content>
    @if (isReplaceable()) {
      <ion-footer>
        <div class="footer-bar">
          <add-picture-button [label]="ADD_IMAGE_TO_SHADE_TAG" (added)="markNew($event)" />
          @if (image() !== noPicture) {
            <ion-button fill="outline" (click)="openLocationImage()">{{ SHADE_EXISTING_IMAGE }}</ion-button>
          }
          <ion-button fill="outline" (click)="openPlan()">Open General Arrangement Image</ion-button>
        </div>
      </ion-footer>
    }
  `,
})
export class ZoomimagePage implements OnInit {
  readonly image = input('');
  readonly title = input('');
  readonly subtitle = input('');
  readonly whichpage = input<PageParameters['ZoomimagePage']['whichpage']>();
  readonly locationId = input('');
  readonly inspection_id = input('');

  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  private readonly files = inject(StoredFiles);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'ZoomimagePage'>();
  private readonly pictures = inject(PicturesToMark);
  private readonly rights = inject(MyRights);

  protected readonly noPicture = AppConstants.IMAGE_PATH.DEFAULT_IMG_PATH;
  protected readonly ADD_IMAGE_TO_SHADE_TAG = ADD_IMAGE_TO_SHADE_TAG;
  protected readonly SHADE_EXISTING_IMAGE = SHADE_EXISTING_IMAGE;
  protected readonly isReplaceable = computed(
    () => this.rights.in(this.inspection_id(), { mode: this.whichpage() }).replaceTags,
  );

  constructor() {
    const close = () => void this.page.close();
    inject(DestroyRef).onDestroy(inject(Events).subscribe('closeZoomImagePage', close));
  }

  ngOnInit(): void {
    if (!this.image()) void this.appManager.returnUserToHomePage();
  }

  protected openLocationImage(): void {
    this.mark(this.image(), SHADE_EXISTING_IMAGE);
  }

  /** A phone's pictures are marked as they are; a file can be cut first. */
  protected markNew(picture: string): void {
    if (this.device.isPlatformBrowser()) void this.navigation.push('CropimagePage', this.toMark(picture));
    else this.mark(picture, ADD_IMAGE_TO_SHADE_TAG);
  }

  protected async openPlan(): Promise<void> {
    const { image, pdf } = this.pictures.generalArrangement(this.inspection_id());
    const address = image && (await this.pictures.addressOfPlan(image));
    if (address) await this.navigation.push('CropimagePage', this.toMark(address));
    else if (pdf) await this.files.openPdf(pdf);
    else this.appManager.presentToast(AppConstants.ErrorMessage.PDF_ARRANGE_NOTAVAILBLE);
  }

  private mark(picture: string, button_clicked: PageParameters['MarklocationPage']['button_clicked']): void {
    void this.navigation.push('MarklocationPage', { ...this.toMark(picture), button_clicked });
  }

  private toMark(cropped_image: string) {
    return {
      cropped_image,
      inspection_id: this.inspection_id(),
      locationId: this.locationId(),
      previouspage: this.whichpage(),
    };
  }
}
