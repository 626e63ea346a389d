import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Refusal, UNEXPLAINED, UNREACHED } from '../server/refusal';
import { isNothing } from '../server/reply';
import { ServerCalls, isRecord } from '../server/server-calls';
import type { RegisteredShip } from './registered-ship';

const { GET_SHIP_DETAILS_ENDPOINT } = AppConstants;

const UNKNOWN = new Refusal(
  'The Register Number you have entered is not existing in Meridon. Please enter a valid register number.',
  '',
);

/** The register of the ships that are classed here. */
@Injectable({ providedIn: 'root' })
export class ShipRegisterProvider {
  private readonly server = inject(ServerCalls);

  /**
   * Completes with nothing when the register can't be reached, or fails without a reason: nobody who types needs to be
   * stopped for that.
   */
  async lookUp(registerNumber: string): Promise<RegisteredShip | Refusal | undefined> {
    const path = GET_SHIP_DETAILS_ENDPOINT + encodeURIComponent(registerNumber);
    const ship = await this.server.ask(path, isShipOrNothing);
    if (ship === UNEXPLAINED || ship === UNREACHED) return undefined;
    return isNothing(ship) || Object.keys(ship).length === 0 ? UNKNOWN : ship;
  }
}

/** Of a number that it doesn't know, the register tells nothing. */
function isShipOrNothing(data: unknown): data is RegisteredShip | undefined | null | '' {
  return isNothing(data) || isRecord(data);
}
