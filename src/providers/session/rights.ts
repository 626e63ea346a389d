import { UserRole } from '../../models/app-constants/users';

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

/** Whether the user adds ships and changes those of the list. */
export function maySetUpShips(roles: Roles): boolean {
  return roles.includes(EXPERT) || roles.includes(DO);
}

/** Whether a ship's forms are open to the user: anybody else only looks at them. */
export function mayEditShip(roles: Roles): boolean {
  return isStaff(roles) && !(roles.length === 1 && roles[0] === MANAGER);
}

/** Whether the user takes photos on board, which can be missing on the server. */
export function takesPhotos(roles: Roles): boolean {
  return isShipOwner(roles) || roles.includes(EXPERT);
}
