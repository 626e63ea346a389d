import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Refusal } from '../server/refusal';
import { ServerCalls, isRecord } from '../server/server-calls';
import type { RegisteredShip } from './registered-ship';

const { ErrorMessage, GET_SHIP_DETAILS_ENDPOINT } = AppConstants;

/** The register of the ships that are classed here. */
@Injectable({ providedIn: 'root' })
export class ShipRegisterProvider {
  private readonly server = inject(ServerCalls);

  async lookUp(registerNumber: string): Promise<RegisteredShip | Refusal> {
    const path = GET_SHIP_DETAILS_ENDPOINT + encodeURIComponent(registerNumber);
    const ship = await this.server.ask(path, isShipOrNothing);
    return ship ?? new Refusal(ErrorMessage.INVALID_REG_NO, '');
  }
}

/** Of a number that it doesn't know, the register tells nothing. */
function isShipOrNothing(data: unknown): data is RegisteredShip | null | undefined {
  return data === undefined || data === null || isRecord(data);
}
