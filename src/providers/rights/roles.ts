import { Status } from '../../models/app-constants/status';
import { UserRole, UserType } from '../../models/app-constants/users';

/** An entry of the server's list of experts and managers who work without a qualification. */
export interface NonQualifiedUser {
  readonly username: string;
  readonly status: number;
  readonly user_type_qualif: readonly number[];
}

/** The roles that the words of a qualification check stand for. */
export function rolesOfQualifications(words: readonly string[]): UserRole[] {
  const roles: UserRole[] = [];
  if (words.includes('EXPERT')) roles.push(UserRole.EXPERT);
  if (words.includes('MANAGER')) roles.push(UserRole.MANAGER);
  return roles;
}

/** The roles granted to a user in that list; `undefined` for a user who isn't in it, or not any more. */
export function rolesWithoutQualification(
  username: string,
  users: readonly NonQualifiedUser[],
): UserRole[] | undefined {
  const user = users.find((entry) => entry.username === username && entry.status === Status.ACTIVE);
  return user && [UserRole.EXPERT, UserRole.MANAGER].filter((role) => user.user_type_qualif.includes(role));
}

/** Reads that list from the JSON text in which the server sends it; `undefined` when it isn't one. */
export function parseNonQualifiedUsers(text: string | null | undefined): NonQualifiedUser[] | undefined {
  try {
    const { users = [] } = JSON.parse(text ?? '') as { users?: unknown };
    return Array.isArray(users) ? users.filter(isNonQualifiedUser).map(withNumbers) : undefined;
  } catch {
    return undefined;
  }
}

function isNonQualifiedUser(entry: Partial<NonQualifiedUser> | null): entry is NonQualifiedUser {
  return typeof entry?.username === 'string' && Array.isArray(entry.user_type_qualif);
}

/** The server may have written the roles as texts. */
function withNumbers(user: NonQualifiedUser): NonQualifiedUser {
  return { ...user, user_type_qualif: user.user_type_qualif.map(Number) };
}

/** What a user who has just logged in is told about these roles; nothing for a user without one. */
export function greetingFor(roles: readonly UserRole[]): string | undefined {
  if (roles.includes(UserRole.CLIENT)) return 'Logged in as ship owner';
  if (roles.includes(UserRole.DO)) return `Logged in as ${UserType.DO}`;
  if (roles.includes(UserRole.MANAGER)) return `Logged in as ${UserType.MANAGER}`;
  if (roles.includes(UserRole.EXPERT)) return `Logged in as ${UserType.EXPERT}`;
  return undefined;
}
