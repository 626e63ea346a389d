export interface Credentials {
  /** As `toLogin` gives it. */
  readonly username: string;
  readonly password: string;
}

/** The login under which the server knows a user, from what the user typed. */
export function toLogin(typed: string): string {
  return typed.toLowerCase().trim();
}
