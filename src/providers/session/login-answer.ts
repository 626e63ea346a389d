/** What the server tells of a user who signs in. Any of it may be missing. */
export interface LoginAnswer {
  /** Works in the digital office, whatever `userType` says. */
  readonly doUser?: boolean;
  readonly userType?: string;
  /** The bearer token of every later request. */
  readonly token?: string;
  readonly expiryTime?: string | number;
  readonly email?: string;
  readonly fullname?: string;
}
