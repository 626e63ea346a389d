import { UserRole } from '../../models/app-constants/users';
import type { ShipOrigin } from '../../models/ships/ship-origin';

const { CLIENT, DO, EXPERT, MANAGER } = UserRole;

/** What a user holds; a session without a stored role holds one absent entry. */
export type Roles = readonly (UserRole | undefined)[];

export function isShipOwner(roles: Roles): boolean {
  return roles.includes(CLIENT);
}

export function isStaff(roles: Roles): boolean {
  return !isShipOwner(roles);
}

export function isDigitalOffice(roles: Roles): boolean {
  return roles.includes(DO);
}

/** Whether the user inspects ships on board. */
export function isExpert(roles: Roles): boolean {
  return roles.includes(EXPERT);
}

/** Whether companies and laboratories may be named that the lists lack: by experts only where another company inspects. */
export function namesAnyCompany(roles: Roles, isExternal: boolean): boolean {
  return !isExpert(roles) || isExternal;
}

/** Whether the user says who works on ships, also on those of others. */
export function assignsForOthers(roles: Roles): boolean {
  return roles.includes(DO) || isManager(roles);
}

/** Managers let several users work on a ship; anybody else hands it over. */
export function isManager(roles: Roles): boolean {
  return roles.includes(MANAGER);
}

/** Whether the user gives a ship to somebody else; experts only do so with ships of their own list. */
export function handsShipsOver(roles: Roles, origin: ShipOrigin): boolean {
  return isDigitalOffice(roles) || (isExpert(roles) && !isManager(roles) && origin !== 'SEARCH');
}

/** Whether the user adds ships and changes those of the list. */
export function maySetUpShips(roles: Roles): boolean {
  return isExpert(roles) || isDigitalOffice(roles);
}

/** Whether a ship's forms are open to the user: anybody else only looks at them. */
export function mayEditShip(roles: Roles): boolean {
  return isStaff(roles) && !(roles.length === 1 && roles[0] === MANAGER);
}

/** Whether the user begins a ship's first inspection; of a ship that only the online search has found, the office does. */
export function mayBeginInspection(roles: Roles, isFound: boolean): boolean {
  return isDigitalOffice(roles) || (isExpert(roles) && !isFound);
}

/** Whether the user takes photos on board, which can be missing on the server. */
export function takesPhotos(roles: Roles): boolean {
  return isShipOwner(roles) || isExpert(roles);
}

/**
 * Whether a supporting document shows: staff see those of the inspection's set-up, while the ship owner sees what was added
 * later, except in an inspection that is closed.
 */
export function seesSupportingDocument(roles: Roles, isOfSetUp: boolean, isClosed: boolean): boolean {
  const isHidden = [EXPERT, MANAGER, DO].some((role) => roles.includes(role)) || (isShipOwner(roles) && isClosed);
  return isOfSetUp || !isHidden;
}

/** Whether the user keeps inventories up, or looks after those who do: modifications matter then, not the checks behind them. */
export function keepsInventory(roles: Roles): boolean {
  return isShipOwner(roles) || isManager(roles);
}
