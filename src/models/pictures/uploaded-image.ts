import type { UPLOAD_STATUS } from '../app-constants/status';
import type { Stored } from '../document';
import type { ImageModel } from './image-model';

/** A photo that was to be uploaded, and what came of it: a status, or a text when its file isn't on this device. */
export interface UploadedImage extends Stored<ImageModel> {
  status?: UPLOAD_STATUS | string;
}
