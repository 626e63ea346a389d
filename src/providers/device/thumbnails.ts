import { Injectable, inject } from '@angular/core';
import { IMAGE_PATH } from '../../models/app-constants/device';
import type { ImageModel } from '../../models/pictures/image-model';
import { fetchFileUrl } from '../screen/file-address';
import { NativeApiProvider } from './native-api';

/** Finds the thumbnails of photos: on the device where it keeps files, else on the server. */
@Injectable({ providedIn: 'root' })
export class ThumbnailsProvider {
  private readonly device = inject(NativeApiProvider);

  /** The address for the screen; that of the picture that stands for none when there is no thumbnail. */
  async addressOf(photo: ImageModel | undefined): Promise<string> {
    const address = this.device.isPlatformBrowser()
      ? photo?.thumb_remote_url && photo.thumb_remote_file_key && fetchFileUrl(photo.thumb_remote_file_key)
      : photo?.thumb_localpath && (await this.device.thumbnailAddress(photo.thumb_localpath));
    return address || IMAGE_PATH.DEFAULT_IMG_PATH;
  }
}
