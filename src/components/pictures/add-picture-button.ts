import { Component, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { AppConstants } from '../../models/app-constants';
import { DeviceFacts } from '../../providers/device/device-facts';
import { PictureSource } from '../../providers/files/pickers';
import { PicturesToMark } from '../../providers/locations/pictures-to-mark';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { chosenIn } from './chosen-in';

const { ACTION_SHEET_LOC } = AppConstants;

const { TXT_TITLE, TXT_TAKE_PICT, TXT_CHOOSE_PICT } = ACTION_SHEET_LOC;

/** Asks for a picture on which something is to be marked: on a phone the camera or its album, in a browser a file. */
@Component({
  selector: 'add-picture-button',
  imports: [IonButton],
  template: `
    @if (isPhone) {
      <ion-button fill="outline" expand="block" (click)="takePicture()">{{ label() }}</ion-button>
    } @else {
      <label class="file-button">
        <input type="file" accept=".png, .jpg, .jpeg" (change)="choosePicture($event)" />{{ label() }}
      </label>
    }
  `,
  styles: `
    /* As tall as the buttons beside it. */
    :host {
      display: grid;
    }

    ion-button {
      margin: 0;
    }
  `,
})
export class AddPictureButton {
  readonly label = input.required<string>();
  /** The picture as a data address. */
  readonly added = output<string>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly pictures = inject(PicturesToMark);
  protected readonly isPhone = !inject(DeviceFacts).isPlatformBrowser();

  protected async takePicture(): Promise<void> {
    const answer = await this.appManager.ask('', TXT_TITLE, [TXT_CHOOSE_PICT, TXT_TAKE_PICT]);
    if (!answer) return;
    const source = answer === TXT_TAKE_PICT ? PictureSource.CAMERA : PictureSource.LIBRARY;
    this.tell(await this.pictures.takePicture(source));
  }

  protected async choosePicture(event: Event): Promise<void> {
    const file = chosenIn(event);
    if (file) this.tell(await this.pictures.readPicture(file));
  }

  private tell(picture: string | undefined): void {
    if (picture) this.added.emit(picture);
  }
}
