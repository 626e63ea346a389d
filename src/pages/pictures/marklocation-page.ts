import { Component, OnInit, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { ellipseOutline, helpCircleOutline, squareOutline } from 'ionicons/icons';
import { PictureMarks } from '../../components/pictures/picture-marks';
import { ShadeTools } from './shade-tools';
import { ZoomButtons } from '../../components/pictures/zoom-buttons';
import { Tap, ZoomPicture } from '../../components/pictures/zoom-picture';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { PageParameters } from '../../models/page-parameters';
import type { Size } from '../../providers/files/picture-size';
import { DbHelperProvider } from '../../providers/documents/db-helper';
import { isOngoing } from '../../providers/documents/inspection-state';
import { DeviceFacts } from '../../providers/device/device-facts';
import { shapesOf } from '../../providers/pictures/mark-shapes';
import { MarkedPictures } from '../../providers/pictures/marked-pictures';
import {
  MarkingMode,
  NO_MARKS,
  afterTap,
  deleteSelected,
  markingArea,
  resizeSelected,
} from '../../providers/pictures/marks';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { MyRights } from '../../providers/rights/my-rights';
import type { Point } from '../../providers/pictures/zoom';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Events } from '../../providers/screen/events';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';

addIcons({ ellipseOutline, helpCircleOutline, squareOutline });

type Parameters = PageParameters['MarklocationPage'];

const { ErrorMessage, IMAGE_TEXTS } = AppConstants;
/** Where the sliders of a new box stand, whatever its size. */
const NEW_BOX = { width: 40, height: 40 };

/** A picture on which the user tags a spot or shades areas; the marks become part of a new picture. */
@Component({
  selector: 'marklocation-page',
  imports: [IonButton, IonContent, IonFooter, IonIcon, PageHeader, PictureMarks, ShadeTools, ZoomButtons, ZoomPicture],
  templateUrl: './marklocation-page.html',
  styleUrl: './marklocation-page.scss',
})
export class MarklocationPage implements OnInit {
  readonly cropped_image = input('');
  readonly inspection_id = input('');
  readonly locationId = input('');
  readonly previouspage = input<Parameters['previouspage']>();
  readonly button_clicked = input<Parameters['button_clicked']>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(DeviceFacts);
  private readonly events = inject(Events);
  private readonly files = inject(StoredFiles);
  private readonly markedPictures = inject(MarkedPictures);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'MarklocationPage'>();
  private readonly rights = inject(MyRights);
  private readonly saving = inject(Saving);

  protected readonly SHADE_EXISTING_IMAGE = IMAGE_TEXTS.SHADE_EXISTING_IMAGE;
  protected readonly TAG_SHADE_HELP_TOOLTIP = IMAGE_TEXTS.TAG_SHADE_HELP_TOOLTIP;
  protected readonly MODES = [
    { mode: 'shade', text: 'Shade', icon: 'square-outline' },
    { mode: 'tag', text: 'Tag', icon: 'ellipse-outline' },
  ] as const;

  private readonly isOngoing = computed(() => isOngoing(this.database.documents, this.inspection_id()));
  protected readonly may = computed(() => this.rights.in(this.inspection_id(), { mode: this.previouspage() }));
  protected readonly title = computed(() => {
    if (this.isOngoing()) return 'Tag Location';
    const isExisting = this.button_clicked() === IMAGE_TEXTS.SHADE_EXISTING_IMAGE;
    return isExisting ? 'Shade area' : 'Shade or Tag  an area/location';
  });
  protected readonly mode = linkedSignal<MarkingMode>(() =>
    this.button_clicked() && !this.isOngoing() ? 'shade' : 'tag',
  );

  protected readonly picture = signal<Blob | '' | undefined>(undefined);
  private readonly marks = signal(NO_MARKS);
  protected readonly shapes = computed(() => shapesOf(this.marks()));
  protected readonly areToolsOpen = signal(false);
  protected readonly toolSize = signal<Size>(NEW_BOX);
  private isMarked = false;

  ngOnInit(): void {
    void (this.cropped_image() ? this.loadPicture() : this.appManager.returnUserToHomePage());
  }

  protected tap({ point, pictureSize }: Tap): void {
    if (!isOnPicture(point)) return this.closeTools();
    const marks = afterTap(this.marks(), this.mode(), markingArea(pictureSize), point);
    if (marks === this.marks()) return;
    this.isMarked = true;
    this.marks.set(marks);
    this.toolSize.set((marks.isPicked && marks.boxes[marks.selected ?? -1]) || NEW_BOX);
    this.areToolsOpen.set(this.mode() === 'shade');
  }

  protected resize(size: Partial<Size>): void {
    this.toolSize.update((current) => ({ ...current, ...size }));
    this.marks.update((marks) => resizeSelected(marks, size));
  }

  protected delete(): void {
    this.marks.update(deleteSelected);
  }

  protected closeTools(): void {
    this.areToolsOpen.set(false);
    this.marks.update(({ circle, boxes }) => ({ circle, boxes }));
  }

  protected showHelp(): void {
    void this.navigation.openModal('ShadeTagInfoPopupPage');
  }

  protected async validateImage(): Promise<void> {
    const picture = this.picture();
    if (!this.isMarked || !picture) return this.appManager.showToast('Please tag location', 'top');
    const isNewTag = this.previouspage() === 'IHM_INVENTORY';
    const location = isNewTag ? this.locationId() : undefined;
    this.closeTools();
    const id = await this.saving.run(
      () => this.markedPictures.store(picture, this.shapes(), this.inspection_id(), location),
      this.device.isPlatformBrowser() ? ErrorMessage.UPLOAD_IMAGE_ERROR : undefined,
    );
    if (!id) return;
    // The pages that lie below close first, so that only this one is seen to go.
    if (isNewTag) this.events.publish('closeZoomImagePage');
    else this.events.publish('imageAfterTagging', id);
    await this.page.close(id);
  }

  private async loadPicture(): Promise<void> {
    this.picture.set((await this.files.contentOf(this.cropped_image())) ?? '');
  }
}

function isOnPicture({ x, y }: Point): boolean {
  return x >= 0 && x <= 1 && y >= 0 && y <= 1;
}
