import { UPLOAD_STATUS } from '../../models/app-constants/status';
import type { UploadedImage } from '../../models/pictures/uploaded-image';

/** A photo that never reached the server, and where on board it belongs. */
export interface MissingImage {
  readonly _id: string;
  readonly location: string;
  readonly compartment: string;
  /** The sample number of the check that shows it. */
  readonly hazard_display_uid: string;
  readonly material_name: string;
  readonly filename: string;
  /** What came of its last upload. */
  readonly status?: UploadedImage['status'];
}

/** What is still missing after an upload. A photo that the device doesn't know any more has left the list. */
export function stillMissing(images: readonly MissingImage[], uploaded: readonly UploadedImage[]): MissingImage[] {
  return uploaded.flatMap(({ _id, status }) => {
    const image = images.find((missing) => missing._id === _id);
    return image && status !== UPLOAD_STATUS.SUCCESS ? { ...image, status } : [];
  });
}
