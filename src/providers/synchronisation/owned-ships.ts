import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { channel_type } from '../../models/app-constants/document-types';
import { StorageProvider } from '../device/storage';
import { Refusal } from '../server/refusal';
import { ServerCalls } from '../server/server-calls';

/** A ship as the server lists it for its owner. */
export interface OwnedShip {
  readonly imoNumber?: string | null;
  readonly registerNumber?: string | null;
}

/** The channels in which a ship owner's ships may travel: one for each number that a ship has. */
export function channelsOfShips(ships: readonly (OwnedShip | null)[]): string[] {
  const numbers = ships.flatMap((ship) => [ship?.imoNumber, ship?.registerNumber]);
  return numbers.filter(Boolean).map((number) => channel_type.SHIP_CHANNEL + number);
}

/** The list of a ship owner's ships that a login leaves on the device. */
@Injectable({ providedIn: 'root' })
export class OwnedShips {
  private readonly server = inject(ServerCalls);
  private readonly storage = inject(StorageProvider);

  /** Ships are sold and get other numbers while their owner stays logged in. Without an answer, the list stays as it is. */
  async renew(): Promise<void> {
    const { USERNAME: username } = AppConstants;
    const ships = await this.server.list(AppConstants.CLIENT_SHIP_LIST_ENDPOINT, { username });
    if (ships instanceof Refusal || username !== AppConstants.USERNAME) return;
    await this.storage.set('client_ship_list', channelsOfShips(ships));
  }
}
