/** Card of one ship in ship lists; never stored. */
export class ShipViewModel {
  timestamp = '';
  client = '';
}
