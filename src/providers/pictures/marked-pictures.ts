import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { TagImageModel } from '../../models/locations/location-sections';
import { NativeApiProvider } from '../files/native-api';
import { drawOn, thumbnailOf, toDataAddress } from '../files/pictures';
import { DbHelperProvider } from '../documents/db-helper';
import { Refused, isRefused } from '../store/refusals';
import type { Write } from '../store/writes';
import { randomStr } from '../formats/random-id';
import { Refusal } from '../server/refusal';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { ChosenFiles } from './chosen-files';
import { UPLOAD_FAILED } from './file-uploads';
import type { Shape } from './mark-shapes';
import { markingArea } from './marks';

/** Draws marks, which are given in the marking area's pixels, into their picture and stores it as one of an inspection's. */
@Injectable({ providedIn: 'root' })
export class MarkedPictures {
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly files = inject(ChosenFiles);

  /** Completes with the id of the picture's document. A location that is given shows the picture from then on. */
  async store(
    picture: Blob,
    marks: readonly Shape[],
    inspection: string,
    location?: string,
  ): Promise<string | Refused | Refusal> {
    const file = await this.fileOf(await flatten(picture, marks));
    const creation = file && (await this.files.upload(file, { type: 'inspection', parent: inspection }));
    if (!creation || creation === UPLOAD_FAILED) return 'fail';
    if (creation instanceof Refusal) return creation;
    const { _id: id = '' } = creation.create;
    const written = await this.database.writeTogether([
      creation,
      ...(location === undefined ? [] : [newTag(location, id)]),
    ]);
    return isRefused(written) ? written : id;
  }

  /** On a phone, the files lie in its folders then; nothing when they can't be written. */
  private async fileOf(picture: Blob): Promise<ChosenFile | undefined> {
    const name = `${randomStr(20)}.jpg`;
    if (this.device.isPlatformBrowser()) return new ChosenFile(name, picture, await thumbnailOf(picture));
    const { appImagesDirpath, appThumbimagesDirpath } = this.device;
    const thumbnail = picture.size > AppConstants.MinImageSize ? await thumbnailOf(picture) : picture;
    const isKept =
      (await this.keep(appImagesDirpath, name, picture)) &&
      (await this.keep(appThumbimagesDirpath, `thumb_${name}`, thumbnail));
    return isKept ? new ChosenFile(name) : undefined;
  }

  private async keep(folder: string, name: string, picture: Blob): Promise<boolean> {
    return (await this.device.savebase64AsImageFile(folder, name, await toDataAddress(picture))) !== 'fail';
  }
}

function flatten(picture: Blob, marks: readonly Shape[]): Promise<Blob> {
  return drawOn(picture, (surface, { width }, size) => {
    const scale = width / markingArea(size).width;
    surface.scale(scale, scale);
    surface.lineJoin = 'round';
    for (const { path, fill, stroke, strokeWidth } of marks) {
      const shape = new Path2D(path);
      Object.assign(surface, { fillStyle: fill, strokeStyle: stroke, lineWidth: strokeWidth });
      surface.fill(shape);
      surface.stroke(shape);
    }
  });
}

/** The tag from before the client's first change is kept for good. */
function newTag(location: string, image_id: string): Write {
  return {
    change: location,
    type: DocumentType.LOCATION,
    fields: ({ tag, oldtag }) => ({
      oldtag: oldtag || tag,
      tag: Object.assign(new TagImageModel(), { image_id }),
    }),
  };
}
