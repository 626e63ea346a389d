import type { ValueOf } from './value-of';

/** What a user may do. A user holds a list of these. */
export enum UserRole {
  /** A ship owner's user. */
  CLIENT = 0,
  /** Digital office. */
  DO = 1,
  /** IHM hazmat expert. */
  EXPERT = 2,
  /** IHM manager. */
  MANAGER = 3,
  SURVEYOR = 4,
}

/** The roles in words. */
export const UserType = {
  CLIENT: 'client',
  EXPERT: 'expert',
  SURVEYOR: 'surveyor',
  USER: 'user',
  DO: 'digital office',
  MANAGER: 'manager',
} as const;

export type UserType = ValueOf<typeof UserType>;

/** Kinds of user in the answer to a login. */
export const LDAP_USER_TYPE = {
  ZL_NONEXCLUSIVE_USER: 'ZL_NONEXCLUSIVE_USER',
  ZL_INTERNAL_USER: 'ZL_INTERNAL_USER',
  ZL_CLIENT_USER: 'ZL_CLIENT_USER',
} as const;

export type LDAP_USER_TYPE = ValueOf<typeof LDAP_USER_TYPE>;
