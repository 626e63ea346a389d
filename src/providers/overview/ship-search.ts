import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { Stored } from '../../models/document';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { AppManagerProvider } from '../screen/app-manager';
import { Refusal } from '../server/refusal';
import { ServerCalls } from '../server/server-calls';
import { ShipEntry, cardOfEntry } from '../ships/ship-entry';

const { IMAGE_DEFAULT_FOLDER, THUMBNAIL_DEFAULT_FOLDER } = AppConstants;

/** Finds ships among all that the server knows. */
@Injectable({ providedIn: 'root' })
export class ShipSearchProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly server = inject(ServerCalls);

  /** The ships whose name or numbers match the text, or why the server names none. */
  async getSHipDataFromServer(search: string): Promise<ShipViewModel[] | Refusal> {
    if (!search) return [];
    const entries = await this.server.list(AppConstants.SHIP_SEARCH_ENDPOINT, { search });
    if (entries instanceof Refusal) return entries;
    return (entries as readonly ShipEntry[]).flatMap((entry) => this.cardOf(entry) ?? []);
  }

  /** Whether the server knows another ship by the number; it may, as long as it doesn't answer. */
  async isTaken(number: string, ship?: Stored<ShipCreationModel>): Promise<boolean> {
    const found = await this.server.list(AppConstants.SHIP_SEARCH_ENDPOINT, { search: number });
    // An entry that can't be read is a ship all the same.
    return found instanceof Refusal || found.some((entry) => !ship || cardOfEntry(entry)?.id !== ship._id);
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
