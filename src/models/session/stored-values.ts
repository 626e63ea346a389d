import type { UserRole } from '../app-constants/users';

/** When this device last synchronised a ship. */
export interface ShipSyncTime {
  /** The ship's key. */
  readonly ship_reg_no: string;
  /** ISO 8601 with the offset. */
  readonly last_sync: string;
}

/** What the device's key-value storage holds under each of its names. */
export interface StoredValues {
  acceptAllCookies: boolean;
  isTermsAccepted: boolean;
  rememberMeStateNew1: boolean;
  token: string;
  username: string;
  email: string;
  first_name: string;
  last_name: string;
  user_role: UserRole | readonly UserRole[];
  /** The channels of a ship owner's ships; an empty text stands for none. */
  client_ship_list: readonly string[] | '';
  ship_channels: readonly string[] | '';
  synccompletedate: string;
  LocalShipSyncStatus: readonly ShipSyncTime[];
  /** In which something waits to be sent. */
  unsentChannels: readonly string[];
  /** Ids of the requests for an expert that were made on this device, and that the server hasn't taken yet. */
  waitingExpertRequests: readonly string[];
}

export type StoredKey = keyof StoredValues;
