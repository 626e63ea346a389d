import type { ShipClientModel } from '../../models/ships/ship-client-model';

type Name = string | undefined;

/** Whether the client's list of users holds exactly this name. */
export function isAssigned(client: Partial<ShipClientModel>, name: Name): boolean {
  return client.assigned_to?.some((user) => isSame(user, name)) ?? false;
}

/** Whether a user known under these names may work on the ship's ongoing inspection. */
export function mayInspect(client: Partial<ShipClientModel>, names: readonly Name[]): boolean {
  return client.assigned_to?.some((user) => names.some((name) => isSame(user.trim(), name))) ?? false;
}

/** Whether a user known under these names is in charge of the inventory on board, or buys for the ship. */
export function mayMaintain(client: Partial<ShipClientModel>, names: readonly Name[]): boolean {
  const inCharge = [client.responsible_person?.email, client.procurement_manager?.email];
  return inCharge.some((email) => names.some((name) => isSame(email, name)));
}

/** Blank names are nobody's. */
function isSame(a: Name, b: Name): boolean {
  return Boolean(a?.trim()) && a?.toLowerCase() === b?.toLowerCase();
}
