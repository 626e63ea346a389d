/** The server's document database, as the worker reaches it. */
export interface RemoteDatabase {
  readonly url: string;
  readonly username: string;
  readonly password: string;
}
