import { AppConstants } from '../../models/app-constants';

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** Every thumbnail has the same width, a smaller picture's too. */
export function thumbnailSize({ width, height }: Size): Size {
  return { width: AppConstants.thumbImageSize, height: scaled(AppConstants.thumbImageSize, height / width) };
}

export function isTooLargeForArrangement({ width, height }: Size): boolean {
  return Math.max(width, height) > AppConstants.GAImageMAXSize;
}

/** The longer side of a ship's general arrangement gets the greatest length allowed. */
export function arrangementSize({ width, height }: Size): Size {
  const longest = AppConstants.GAImageMAXSize;
  return width >= height
    ? { width: longest, height: scaled(longest, height / width) }
    : { width: scaled(longest, width / height), height: longest };
}

/** The ratio counts to two decimals. */
function scaled(side: number, ratio: number): number {
  return Math.max(1, Math.round(side * Number(ratio.toFixed(2))));
}
