import { Component, ElementRef, booleanAttribute, computed, effect, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { cameraOutline, imageOutline, trashOutline } from 'ionicons/icons';
import type { ImageModel } from '../../models/pictures/image-model';
import type { PictureSource } from '../../providers/files/pickers';
import { NavigationProvider } from '../../providers/screen/navigation';
import type { ChosenFile } from '../../models/pictures/chosen-file';
import { FieldFrame } from '../forms/form-field';
import { FileSlot } from './file-slot';

addIcons({ cameraOutline, imageOutline, trashOutline });

/** A photo or plan: taken on a phone, chosen anywhere, shown in full by a tap. */
@Component({
  selector: 'photo-slot',
  imports: [FieldFrame, IonButton, IonIcon, IonSpinner],
  templateUrl: './file-slot.html',
  styleUrl: './file-slot.scss',
})
export class PhotoSlot extends FileSlot<ImageModel> {
  /** A plan is brought down to a size that travels. */
  readonly isArrangement = input(false, { transform: booleanAttribute });
  /** Below the photo's title, where it shows in full. */
  readonly subtitle = input('');

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navigation = inject(NavigationProvider);
  /** The page that shows it in full would open behind a dialog. */
  protected override readonly isShowable = () => !this.element.closest('ion-modal');
  protected override readonly hasCamera = true;
  protected override readonly icon = 'image-outline';
  protected override readonly accept = '.png, .jpg, .jpeg';
  protected override readonly thumbnail = signal('');
  private readonly chosen = computed(() => {
    const entry = this.value();
    return typeof entry === 'string' ? undefined : entry;
  });

  constructor() {
    super();
    effect((onCleanup) => {
      const address = new AbortController();
      onCleanup(() => address.abort());
      void this.showThumbnail(address.signal);
    });
  }

  protected override pick(source: PictureSource): Promise<ChosenFile | undefined> {
    return this.files.takePicture(source, this.isArrangement());
  }

  protected override read(file: File): Promise<ChosenFile | undefined> {
    return this.files.readPicture(file, this.isArrangement());
  }

  protected override async show(): Promise<void> {
    const [content, document] = [this.chosen()?.content, this.document()];
    const address = content ? URL.createObjectURL(content) : document && (await this.stored.pictureOf(document));
    const image = address || this.thumbnail();
    const [title, subtitle] = [this.title(), this.subtitle()];
    if (image) await this.navigation.visit('ZoomimagePage', { image, title, subtitle });
    if (content && address) URL.revokeObjectURL(address);
  }

  private async showThumbnail(replaced: AbortSignal): Promise<void> {
    const [chosen, document] = [this.chosen(), this.document()];
    if (chosen?.content) {
      const address = URL.createObjectURL(chosen.thumbnail ?? chosen.content);
      replaced.addEventListener('abort', () => URL.revokeObjectURL(address));
      return this.thumbnail.set(address);
    }
    const address = await this.stored.thumbnailOf(chosen ? { thumb_localpath: `thumb_${chosen.name}` } : document);
    if (!replaced.aborted) this.thumbnail.set(address);
  }
}
