import type { ShipClientModel } from '../../models/ships/ship-client-model';

/**
 * Whether one of the names under which a user is known is that of the person in charge on board or of the procurement
 * manager.
 */
export function mayMaintain(client: Partial<ShipClientModel>, names: readonly (string | undefined)[]): boolean {
  const inCharge = [client.responsible_person?.email, client.procurement_manager?.email];
  const known = names.map((name) => name?.toLowerCase());
  return inCharge.some((email) => Boolean(email) && known.includes(email?.toLowerCase()));
}
