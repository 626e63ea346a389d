import { Component, booleanAttribute, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { bookOutline, camera, cameraOutline, cloudUploadOutline, imagesOutline, trashOutline } from 'ionicons/icons';
import { PhotoSlot } from './photo-slot';

addIcons({ bookOutline, camera, cameraOutline, cloudUploadOutline, imagesOutline, trashOutline });

/**
 * A photo of a check. While there is none, the whole tile is the camera, or the upload in a browser; then it is the
 * picture, and a tap shows it in full.
 */
@Component({
  selector: 'photo-tile',
  imports: [IonButton, IonIcon, IonSpinner],
  templateUrl: './photo-tile.html',
  styleUrl: './photo-tile.scss',
})
export class PhotoTile extends PhotoSlot {
  /** Its buttons show icons alone. */
  override readonly chooseText = input('');
  /** Whether the ship's library offers pictures for it. */
  readonly hasLibrary = input(false, { transform: booleanAttribute });
  /** The user wants a picture of the library. */
  readonly libraryAsked = output();
}
