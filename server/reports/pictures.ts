import type { Content, ContentImage } from 'pdfmake/interfaces.js';
import type { Bucket } from '../buckets.ts';
import { textOf } from './look.ts';
import { print } from './print.ts';

/** Where a request names pictures. */
const NAMES = ['clientLogo', 'shipPhoto', 'Sample Location', 'Picture1', 'Picture2', 'drawings'];

/** The pictures of a report that the server has and can read: a single other one would end the whole report. */
export class Pictures {
  private constructor(readonly images: Readonly<Record<string, string>>) {}

  static async of(request: object, uploads: Bucket): Promise<Pictures> {
    const images: Record<string, string> = {};
    for (const key of keysIn(request)) {
      const image = await readImage(key, uploads);
      if (image) images[key] = image;
    }
    return new Pictures(images);
  }

  show(key: unknown, look: Omit<ContentImage, 'image'>): Content[] {
    const name = textOf(key);
    return name && Object.hasOwn(this.images, name) ? [{ ...look, image: name }] : [];
  }
}

function keysIn(request: object): Set<string> {
  const keys = new Set<string>();
  JSON.stringify(request, (name, value: unknown) => {
    if (NAMES.includes(name)) [value].flat().forEach((key) => keys.add(textOf(key)));
    return value;
  });
  keys.delete('');
  return keys;
}

async function readImage(key: string, uploads: Bucket): Promise<string | undefined> {
  const content = await uploads.read(key);
  if (!content) return undefined;
  const image = `data:image/jpeg;base64,${content.toString('base64')}`;
  const isReadable = await print({ content: [{ image }] }).then(Boolean, () => false);
  return isReadable ? image : undefined;
}
