import { Component, effect, inject, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { AppConstants } from '../../models/app-constants';
import { TagImageModel } from '../../models/locations/location-sections';
import type { ImageModel } from '../../models/pictures/image-model';
import { DeviceFacts } from '../../providers/device/device-facts';
import { PicturesToMark } from '../../providers/locations/pictures-to-mark';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LatestOnly } from '../../providers/screen/latest-only';
import { NavigationProvider } from '../../providers/screen/navigation';
import { AddPictureButton } from '../../components/pictures/add-picture-button';
import type { LocationForm } from './location-form';

const { ErrorMessage } = AppConstants;

/** The second step of the location wizard: the picture on which the location is marked. */
@Component({
  selector: 'location-tag',
  imports: [AddPictureButton, IonButton],
  templateUrl: './location-tag.html',
  styleUrl: './location-tag.scss',
})
export class LocationTag {
  readonly control = input.required<LocationForm['controls']['tag']>();
  /** What the control holds. */
  readonly tag = input.required<TagImageModel>();
  readonly inspectionId = input.required<string>();
  readonly isEditable = input.required<boolean>();
  readonly done = output();

  private readonly appManager = inject(AppManagerProvider);
  private readonly files = inject(StoredFiles);
  private readonly navigation = inject(NavigationProvider);
  private readonly pictures = inject(PicturesToMark);
  private readonly isPhone = !inject(DeviceFacts).isPlatformBrowser();
  private readonly lookUps = new LatestOnly();
  /** The address of the marked picture; empty without one. */
  protected readonly picture = signal('');

  constructor() {
    effect(() => void this.show(this.tag().image_id));
  }

  protected async openPlanPdf(): Promise<void> {
    const { pdf } = this.pictures.generalArrangement(this.inspectionId());
    if (pdf) await this.files.openPdf(pdf);
    else this.appManager.presentToast(ErrorMessage.PDF_ARRANGE_NOTAVAILBLE);
  }

  protected async markPlan(): Promise<void> {
    const { image } = this.pictures.generalArrangement(this.inspectionId());
    if (!image) return this.appManager.presentToast(ErrorMessage.PDF_ARRANGE_NOTAVAILBLE);
    const address = await this.pictures.addressOfPlan(image);
    if (address) await this.take(this.navigation.visit('CropimagePage', this.toMark(address)));
    else this.appManager.showFailure(ErrorMessage.SLOW_INTERNET);
  }

  /** A phone's pictures are marked as they are; a file can be cut first. */
  protected async markPicture(picture: string): Promise<void> {
    const page = this.isPhone ? 'MarklocationPage' : 'CropimagePage';
    await this.take(this.navigation.visit(page, this.toMark(picture)));
  }

  protected leave(): void {
    if (this.control().valid) this.done.emit();
    else this.appManager.showToast('Please select photo', 'top');
  }

  private toMark(cropped_image: string) {
    return { cropped_image, inspection_id: this.inspectionId() };
  }

  private async take(marking: Promise<string | undefined>): Promise<void> {
    const image_id = await marking;
    if (!image_id) return;
    this.control().setValue({ ...new TagImageModel(), image_id });
    this.control().markAsDirty();
  }

  private async show(imageId: string): Promise<void> {
    const isLatest = this.lookUps.begin();
    const image = this.files.document<ImageModel>(imageId);
    const address = image ? await this.files.pictureOf(image) : '';
    if (isLatest()) this.picture.set(address);
  }
}
