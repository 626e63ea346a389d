import type { ShipClientModel } from '../../models/ships/ship-client-model';

type Name = string | undefined;

/** Whether the client's list of users holds exactly this name. */
export function isAssigned(client: Partial<ShipClientModel>, name: Name): boolean {
  return assignedUsers(client).some((user) => isSame(user, name));
}

/** Whether a user known under these names may work on the ship's ongoing inspection. */
export function mayInspect(client: Partial<ShipClientModel>, names: readonly Name[]): boolean {
  return assignedUsers(client).some((user) => names.some((name) => isSame(user.trim(), name)));
}

/** Whether a user known under these names is in charge of the inventory on board, or buys for the ship. */
export function mayMaintain(client: Partial<ShipClientModel>, names: readonly Name[]): boolean {
  const inCharge = [client.responsible_person?.email, client.procurement_manager?.email];
  return inCharge.some((email) => names.some((name) => isSame(email, name)));
}

/** The client's users who may work on the ship. Older documents hold them as one text. */
export function assignedUsers({ assigned_to }: Partial<ShipClientModel>): readonly string[] {
  if (typeof assigned_to === 'string') return assigned_to.split(',');
  return Array.isArray(assigned_to) ? assigned_to.filter((user) => typeof user === 'string') : [];
}

/** Blank names are nobody's. */
function isSame(a: Name, b: Name): boolean {
  return Boolean(a?.trim()) && a?.toLowerCase() === b?.toLowerCase();
}
