import { NON_ZL_SHIP } from '../../models/app-constants/document-types';
import type { ShipSyncTime } from '../../models/session/stored-values';

/** A ship's register and IMO numbers. */
export interface ShipNumbers {
  readonly ship_reg_no: string;
  readonly ship_imo_no: string;
}

/** What tells a ship apart: its register number, or its IMO number when it isn't classed here. */
export function shipKey({ ship_reg_no, ship_imo_no }: ShipNumbers): string {
  return !ship_reg_no || ship_reg_no === NON_ZL_SHIP ? ship_imo_no : ship_reg_no;
}

/** The list once these ships have been synchronised. */
export function withSyncedShips(
  times: readonly ShipSyncTime[],
  ships: readonly ShipNumbers[],
  last_sync: string,
): ShipSyncTime[] {
  const byShip = new Map(times.map((time) => [time.ship_reg_no, time]));
  for (const ship of ships) byShip.set(shipKey(ship), { ship_reg_no: shipKey(ship), last_sync });
  return [...byShip.values()];
}
