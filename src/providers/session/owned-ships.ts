import { channel_type } from '../../models/app-constants/document-types';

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
