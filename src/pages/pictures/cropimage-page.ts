import { Component, DestroyRef, OnInit, inject, input, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { CropperPosition, Dimensions, ImageCropperComponent, LoadedImage } from 'ngx-image-cropper';
import { AppConstants } from '../../models/app-constants';
import { PictureState } from '../../components/pictures/picture-state';
import { PageHeader } from '../../components/screen/page-header';
import type { PageParameters } from '../../models/page-parameters';
import { toDataAddress } from '../../providers/files/pictures';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Events } from '../../providers/screen/events';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';

const { ErrorMessage, IMAGE_TEXTS } = AppConstants;

/** Lets the user cut out the part of a picture on which something is to be marked. */
@Component({
  selector: 'cropimage-page',
  imports: [ImageCropperComponent, IonButton, IonContent, IonFooter, PageHeader, PictureState],
  template: `
    <page-header heading="Crop Image" />
    <ion-content [scrollY]="false">
      <div class="place">
        @if (picture(); as file) {
          <image-cropper
            format="jpeg"
            backgroundColor="white"
            cropperFrameAriaLabel="The part to keep"
            [class.loading]="!isReady()"
            [imageFile]="file"
            [checkImageType]="false"
            [autoCrop]="false"
            [maintainAspectRatio]="false"
            [cropper]="region()"
            (imageLoaded)="releaseAddress($event)"
            (cropperReady)="start($event)"
            (cropperChange)="follow($event)"
            (loadImageFailed)="picture.set('')"
          />
        }
        @if (!isReady()) {
          <picture-state [hasFailed]="picture() === ''" />
        }
      </div>
    </ion-content>
    <ion-footer>
      <div class="footer-bar">
        <ion-button [fill]="isMoved() ? 'outline' : 'solid'" [disabled]="!isReady()" (click)="cancelCrop()">
          Skip
        </ion-button>
        <ion-button [fill]="isMoved() ? 'solid' : 'outline'" [disabled]="!isReady()" (click)="cropImage()">
          Crop
        </ion-button>
      </div>
    </ion-footer>
  `,
  styleUrl: './cropimage-page.scss',
})
export class CropimagePage implements OnInit {
  readonly cropped_image = input('');
  readonly inspection_id = input('');
  readonly locationId = input<string>();
  readonly previouspage = input<PageParameters['CropimagePage']['previouspage']>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly files = inject(StoredFiles);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'CropimagePage'>();
  private readonly cropper = viewChild(ImageCropperComponent);

  protected readonly picture = signal<File | '' | undefined>(undefined);
  protected readonly isReady = signal(false);
  /** Where the frame begins, it would cut away most of a plan. */
  protected readonly isMoved = signal(false);
  protected readonly region = signal<CropperPosition | undefined>(undefined);

  constructor() {
    const closeWith = (imageId: string) => void this.page.close(imageId);
    inject(DestroyRef).onDestroy(inject(Events).subscribe('imageAfterTagging', closeWith));
  }

  ngOnInit(): void {
    void (this.cropped_image() ? this.loadPicture() : this.appManager.returnUserToHomePage());
  }

  /** The cropper has no more use for it, and would leave the browser to keep the picture until the application ends. */
  protected releaseAddress({ original, transformed }: LoadedImage): void {
    for (const { objectUrl } of [original, transformed]) URL.revokeObjectURL(objectUrl);
  }

  /** Half as wide and half as high as the picture, in its middle. */
  protected start({ width, height }: Dimensions): void {
    this.region.set({ x1: width / 4, y1: height / 4, x2: (width * 3) / 4, y2: (height * 3) / 4 });
    this.isReady.set(true);
  }

  /** The cropper also tells how it has rounded the frame's first place. */
  protected follow(frame: CropperPosition): void {
    const region = this.region();
    const sides = ['x1', 'y1', 'x2', 'y2'] as const;
    if (region && sides.some((side) => Math.abs(frame[side] - region[side]) > 1)) this.isMoved.set(true);
  }

  protected cancelCrop(): Promise<void> {
    return this.mark(async () => this.picture());
  }

  protected cropImage(): Promise<void> {
    return this.mark(async () => (await this.cropper()?.crop('blob'))?.blob);
  }

  private async loadPicture(): Promise<void> {
    const content = await this.files.contentOf(this.cropped_image());
    this.picture.set(content ? new File([content], '') : '');
  }

  private async mark(cut: () => Promise<Blob | '' | null | undefined>): Promise<void> {
    const cropped_image = await this.appManager
      .during(async () => {
        const picture = await cut();
        return picture && toDataAddress(picture);
      })
      .catch(() => '');
    if (!cropped_image) return this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
    const parameters = {
      cropped_image,
      inspection_id: this.inspection_id(),
      locationId: this.locationId(),
      previouspage: this.previouspage(),
      button_clicked: IMAGE_TEXTS.ADD_IMAGE_TO_SHADE_TAG,
    };
    // From the client's inventory, the way back leads to the picture that is to be replaced.
    if (this.previouspage() === 'IHM_INVENTORY') await this.navigation.replace('MarklocationPage', parameters);
    else await this.navigation.push('MarklocationPage', parameters);
  }
}
