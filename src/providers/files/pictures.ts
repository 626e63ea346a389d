import { AppConstants } from '../../models/app-constants';
import { DataAddress, b64toBlob, contentOf } from '../formats/base64';
import { Size, arrangementSize, isTooLargeForArrangement, markedSize, thumbnailSize } from './picture-size';

/** `size` is that of the surface: a large picture is drawn smaller. */
type Painting = (surface: CanvasRenderingContext2D, size: Size, picture: Size) => void;

/** Like the others here, it rejects when the picture can't be decoded. */
export function thumbnailOf(picture: Blob): Promise<Blob> {
  return redraw(picture, thumbnailSize);
}

/** The picture with what `paint` adds to it. */
export function drawOn(picture: Blob, paint: Painting): Promise<Blob> {
  return redraw(picture, markedSize, paint);
}

/** The picture itself, or a smaller one when it is too large for a general arrangement. */
export async function arrangementOf(picture: Blob): Promise<Blob> {
  const bitmap = await createImageBitmap(picture);
  const isTooLarge = isTooLargeForArrangement(bitmap);
  bitmap.close();
  return isTooLarge ? redraw(picture, arrangementSize) : picture;
}

/** The same for a data address or plain Base64. */
export async function drawThumbnail(picture: string): Promise<DataAddress> {
  return toDataAddress(await thumbnailOf(toBlob(picture)));
}

export async function fitForArrangement(picture: string): Promise<string> {
  const source = toBlob(picture);
  const fitted = await arrangementOf(source);
  return fitted === source ? picture : toDataAddress(fitted);
}

async function redraw(picture: Blob, newSize: (size: Size) => Size, paint?: Painting): Promise<Blob> {
  const bitmap = await createImageBitmap(picture);
  const { width, height } = bitmap;
  const canvas = Object.assign(document.createElement('canvas'), newSize({ width, height }));
  const surface = canvas.getContext('2d');
  if (!surface) throw new Error('There is nothing to draw on.');
  // What is transparent would come out black.
  surface.fillStyle = 'white';
  surface.fillRect(0, 0, canvas.width, canvas.height);
  surface.imageSmoothingQuality = 'high';
  surface.drawImage(bitmap, 0, 0, canvas.width, canvas.height);
  bitmap.close();
  paint?.(surface, canvas, { width, height });
  return new Promise((resolve, reject) =>
    canvas.toBlob(
      (drawn) => (drawn ? resolve(drawn) : reject(new Error('The picture is too large to draw.'))),
      AppConstants.MIME_TYPE_IMAGEJPEG,
    ),
  );
}

function toBlob(picture: string): Blob {
  return b64toBlob(contentOf(picture));
}

export function toDataAddress(picture: Blob): Promise<DataAddress> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as DataAddress);
    reader.onerror = () => reject(new Error('The picture can not be read.'));
    reader.readAsDataURL(picture);
  });
}
