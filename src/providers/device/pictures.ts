import { AppConstants } from '../../models/app-constants';
import { DataAddress, b64toBlob, contentOf } from './base64';
import { Size, arrangementSize, isTooLargeForArrangement, thumbnailSize } from './picture-size';

/** Like the others here, it takes a data address or plain Base64, and rejects when that can't be decoded. */
export function drawThumbnail(picture: string): Promise<DataAddress> {
  return redraw(picture, thumbnailSize);
}

export function drawArrangement(picture: string): Promise<DataAddress> {
  return redraw(picture, arrangementSize);
}

/** The picture itself, or a smaller one when it is too large for a general arrangement. */
export async function fitForArrangement(picture: string): Promise<string> {
  const bitmap = await decode(picture);
  const isTooLarge = isTooLargeForArrangement(bitmap);
  bitmap.close();
  return isTooLarge ? drawArrangement(picture) : picture;
}

async function redraw(picture: string, newSize: (size: Size) => Size): Promise<DataAddress> {
  const bitmap = await decode(picture);
  const canvas = Object.assign(document.createElement('canvas'), newSize(bitmap));
  const surface = canvas.getContext('2d');
  if (!surface) throw new Error('There is nothing to draw on.');
  surface.imageSmoothingQuality = 'high';
  surface.drawImage(bitmap, 0, 0, canvas.width, canvas.height);
  bitmap.close();
  return canvas.toDataURL(AppConstants.MIME_TYPE_IMAGEJPEG) as DataAddress;
}

async function decode(picture: string): Promise<ImageBitmap> {
  return createImageBitmap(b64toBlob(contentOf(picture)));
}
