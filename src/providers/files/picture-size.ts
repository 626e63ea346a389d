import { AppConstants } from '../../models/app-constants';

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** A smaller picture serves as its own thumbnail. */
export function thumbnailSize(picture: Size): Size {
  return fitWithin(AppConstants.thumbImageSize, picture);
}

export function isTooLargeForArrangement({ width, height }: Size): boolean {
  return Math.max(width, height) > AppConstants.GAImageMAXSize;
}

/** A ship's general arrangement has to be read, but also to travel. */
export function arrangementSize(picture: Size): Size {
  return fitWithin(AppConstants.GAImageMAXSize, picture);
}

/** A marked picture has to show where something is, down to the names on a plan. */
export function markedSize(picture: Size): Size {
  return fitWithin(AppConstants.markedImageSize, picture);
}

/** Brings the longer side down to the limit and keeps the proportions. */
function fitWithin(limit: number, { width, height }: Size): Size {
  const scale = Math.min(1, limit / Math.max(width, height));
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) };
}
