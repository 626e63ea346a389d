import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { AppManagerProvider } from '../screen/app-manager';
import { Refusal } from '../server/refusal';
import { ServerCalls, isList } from '../server/server-calls';
import { ShipEntry, cardOfEntry } from './ship-entry';

const { IMAGE_DEFAULT_FOLDER, THUMBNAIL_DEFAULT_FOLDER } = AppConstants;

/** Finds ships among all that the server knows. */
@Injectable({ providedIn: 'root' })
export class ShipSearchProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly server = inject(ServerCalls);

  /** The ships whose name or numbers match the text, or why the server names none. */
  async getSHipDataFromServer(search: string): Promise<ShipViewModel[] | Refusal> {
    if (!search) return [];
    const entries = await this.server.ask(AppConstants.SHIP_SEARCH_ENDPOINT, isList, { search });
    if (entries instanceof Refusal) return entries;
    return (entries as readonly ShipEntry[]).flatMap((entry) => this.cardOf(entry) ?? []);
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
