import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { PictureMarks } from '../../components/pictures/picture-marks';
import { pointInDrawing } from '../../components/pictures/point-in-drawing';
import { ZoomButtons } from '../../components/pictures/zoom-buttons';
import { ZoomPicture } from '../../components/pictures/zoom-picture';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { MarkedPictures } from '../../providers/pictures/marked-pictures';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';

const PEN = { fill: 'transparent', stroke: '#9e2956', strokeWidth: 5 };

/** A picture on which the user draws with a free hand; the strokes become part of a new picture. */
@Component({
  selector: 'shadelocation-page',
  imports: [IonButton, IonCheckbox, IonContent, IonFooter, PageHeader, PictureMarks, ZoomButtons, ZoomPicture],
  template: `
    <page-header heading="Tag Location"><zoom-buttons [picture]="view" /></page-header>
    <ion-content [scrollY]="false">
      <zoom-picture #view description="Tag Location" [picture]="picture()">
        @if (view.size(); as size) {
          <svg
            [pictureMarks]="strokes()"
            [pictureSize]="size"
            (pointerdown)="draw('M', $event)"
            (pointermove)="draw('L', $event)"
          />
        }
      </zoom-picture>
    </ion-content>
    <ion-footer>
      <div class="footer-bar">
        <ion-checkbox labelPlacement="end" (ionChange)="isDrawing.set($event.detail.checked)">
          Start Drawing
        </ion-checkbox>
        <ion-button (click)="validateImage()">Validate</ion-button>
      </div>
    </ion-footer>
  `,
})
export class ShadelocationPage implements OnInit {
  readonly image = input('');
  readonly inspection_id = input('');

  private readonly appManager = inject(AppManagerProvider);
  private readonly files = inject(StoredFiles);
  private readonly markedPictures = inject(MarkedPictures);
  private readonly page = thisPage<'ShadelocationPage'>();
  private readonly saving = inject(Saving);

  protected readonly picture = signal<Blob | '' | undefined>(undefined);
  protected readonly isDrawing = signal(false);
  private readonly path = signal('');
  protected readonly strokes = computed(() => [{ ...PEN, path: this.path() }]);

  ngOnInit(): void {
    void (this.image() ? this.loadPicture() : this.appManager.returnUserToHomePage());
  }

  /** While the user draws, the picture keeps still. */
  protected draw(step: 'M' | 'L', event: PointerEvent): void {
    if (!this.isDrawing()) return;
    event.stopPropagation();
    if (event.buttons !== 1) return;
    const { x, y } = pointInDrawing(event);
    this.path.update((path) => `${path} ${step} ${x} ${y}`);
  }

  protected async validateImage(): Promise<void> {
    const picture = this.picture();
    if (!picture) return;
    const id = await this.saving.run(
      () => this.markedPictures.store(picture, this.strokes(), this.inspection_id()),
      AppConstants.ErrorMessage.UPLOAD_IMAGE_ERROR,
    );
    if (id) await this.page.close(id);
  }

  /** The whole picture, also where only its thumbnail's address is given. */
  private async loadPicture(): Promise<void> {
    const address = this.image().replace('app_thumbnails/thumb_', '');
    this.picture.set((await this.files.contentOf(address)) ?? '');
  }
}
