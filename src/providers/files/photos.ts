import { inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { AppManagerProvider } from '../screen/app-manager';
import { Overlays } from '../screen/overlays';
import { DeviceFolders, FileAddress } from '../device/device-folders';
import { orFail } from '../device/outcome';
import { PictureSource, askForPicture, isForbidden, pictureLeftBehind } from './pickers';
import { drawThumbnail, fitForArrangement } from './pictures';

export const CAMERA_FORBIDDEN =
  "The application may not use your camera or photos. Allow it in this phone's settings, then try again.";

const NO_SPACE = 'There is no space left on this device for the photo: free some space, then take it again.';

type PhotoName = `${string}.jpg`;

/** Photos on the phone: each is kept as taken, and once more as a thumbnail. */
export abstract class Photos extends DeviceFolders {
  protected readonly appManager = inject(AppManagerProvider);
  protected readonly overlays = inject(Overlays);

  /**
   * Completes with the photo's name when photo and thumbnail are stored. Otherwise the user took none, or has been
   * told that something went wrong.
   */
  async takePicture(source: PictureSource, isGenralPhoto = false): Promise<PhotoName | 'fail'> {
    // The pressed button gives way to a spinner, and what lies below it moves up.
    void this.overlays.holdBackDoubleTap();
    const picture = await this.askForPicture(source);
    if (!picture) return 'fail';
    // Not before: under a loader the phone's back button asks nothing, and people press it twice to leave the camera.
    this.appManager.showLoader('Please wait...');
    try {
      return await this.storePhoto(picture, isGenralPhoto);
    } catch (failure) {
      this.reportFailure(isOutOfSpace(failure) ? NO_SPACE : undefined);
      return 'fail';
    } finally {
      this.appManager.hideLoader();
    }
  }

  /** The name of the photo that was being taken when the phone ended the application; nothing without one. */
  async photoLeftBehind(): Promise<PhotoName | undefined> {
    const picture = await pictureLeftBehind();
    return picture ? this.storePhoto(picture, false) : undefined;
  }

  /** The picture that the user takes or chooses, as Base64; nothing without one. The user is told about a failure. */
  async askForPicture(source: PictureSource, allowEditing = false): Promise<string | undefined> {
    return askForPicture(source, allowEditing).catch((failure: unknown) => {
      if (isForbidden(failure)) this.appManager.showFailure(CAMERA_FORBIDDEN);
      else this.reportFailure();
      return undefined;
    });
  }

  /** Writes Base64 content into a file of the folder; a general arrangement is made to fit first. */
  async savebase64AsImageFile(
    folder: string,
    name: string,
    content: string,
    isGenralPhoto = false,
  ): Promise<FileAddress | 'fail'> {
    const picture = isGenralPhoto ? await orFail(fitForArrangement(content)) : content;
    return picture === 'fail' ? 'fail' : this.saveImageToLocalDevice(folder, name, picture);
  }

  /** Replaces an existing file. The user is told about a failure. */
  async saveImageToLocalDevice(folder: string, name: string, content: string): Promise<FileAddress | 'fail'> {
    const files = await this.files();
    const address = `${folder}/${name}` as const;
    try {
      await files.write(address, content);
      return address;
    } catch (failure) {
      const stage = (await files.find(folder)) === 'directory' ? 'failure1' : 'failure2';
      alert(`${stage} ${JSON.stringify(failure instanceof Error ? failure.message : failure)}`);
      return 'fail';
    }
  }

  protected reportFailure(message: string = AppConstants.ErrorMessage.SOME_THING_WRONG): void {
    void this.appManager.showAlert(AppConstants.ErrorMessage.NO_NETWRK_FOUND_TITLE, message);
  }

  private async storePhoto(picture: string, isGenralPhoto: boolean): Promise<PhotoName> {
    const name = `${this.appManager.randomStr(20)}.jpg` as const;
    const thumbnail = await drawThumbnail(picture);
    const photo = isGenralPhoto ? await fitForArrangement(picture) : picture;
    const files = await this.files();
    // The small one first: it stays behind when there is no space for the other.
    await files.write(`${this.appThumbimagesDirpath}/thumb_${name}`, thumbnail);
    await files.write(`${this.appImagesDirpath}/${name}`, photo);
    return name;
  }
}

/** Phones tell it in words alone. */
function isOutOfSpace(failure: unknown): boolean {
  return /ENOSPC|out of space|QuotaExceeded/.test(String(failure));
}
