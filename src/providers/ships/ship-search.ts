import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { AppManagerProvider } from '../screen/app-manager';
import { Refusal, refusalOf } from '../server/refusal';
import { StorageProvider } from '../device/storage';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { ShipEntry, cardOfEntry } from './ship-entry';

const { ErrorMessage, IMAGE_DEFAULT_FOLDER, THUMBNAIL_DEFAULT_FOLDER } = AppConstants;

/** Finds ships among all that the server knows. */
@Injectable({ providedIn: 'root' })
export class ShipSearchProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly server = inject(WebServiceHelperProvider);
  private readonly storage = inject(StorageProvider);

  /** The ships whose name or numbers match the text, or why the server names none. */
  async getSHipDataFromServer(search: string): Promise<ShipViewModel[] | Refusal> {
    const token = await this.storage.get<string>('token');
    if (!search || !token) return [];
    const reply = await this.server.CallRestWebService<ShipEntry[]>(
      AppConstants.SHIP_SEARCH_ENDPOINT,
      { search },
      token,
    );
    if (!reply.ok) return refusalOf(reply);
    const { data, message } = reply.body.response ?? {};
    if (!Array.isArray(data)) return new Refusal(message || ErrorMessage.SOME_THING_WRONG);
    return data.flatMap((entry) => this.cardOf(entry) ?? []);
  }

  private cardOf(entry: ShipEntry): ShipViewModel | undefined {
    const ship = cardOfEntry(entry);
    const picture = entry.shipPhotoUrl?.split('/').at(-1);
    if (ship && picture) {
      ship.shipImage = this.appManager.fetchFileUrl(`${IMAGE_DEFAULT_FOLDER}/${THUMBNAIL_DEFAULT_FOLDER}/${picture}`);
    }
    return ship;
  }
}
