import type { Context, ErrorHandler, MiddlewareHandler } from 'hono';
import { HTTPException } from 'hono/http-exception';
import { type Account, Credentials } from './accounts.ts';
import type { Database } from './database.ts';

/** What the calls of a signed-in user find in their context. */
export interface SignedIn {
  Variables: { account: Account };
}

/** The envelope of an answer. */
export function success(data: unknown, message = '') {
  return { response: { status: 'SUCCESS', message, data } };
}

/** Ends a call; the message is meant for the user. */
export function fail(status: 400 | 401 | 404 | 413, message: string): never {
  throw new HTTPException(status, { message });
}

/** What an error means to the caller. One that nobody has foreseen is told on the terminal too. */
export function statusOf(error: Error) {
  if (error instanceof HTTPException) return error.status;
  const isClosing = 'code' in error && error.code === 'LEVEL_DATABASE_NOT_OPEN';
  if (!isClosing) console.error(error);
  return 500;
}

export const errorReply: ErrorHandler = (error, c) =>
  c.json({ response: { status: 'ERROR', message: error.message } }, statusOf(error));

/** Lets a request pass that carries the token of a login. */
export function signedIn({ accounts, secret }: Database): MiddlewareHandler<SignedIn> {
  const credentials = new Credentials(secret);
  return async (c, next) => {
    const token = c.req.header('Authorization')?.replace(/^Bearer /, '') ?? '';
    const account = await accounts.get(credentials.userOf(token) ?? '');
    c.set('account', account ?? fail(401, 'Your session has ended. Please log in again.'));
    await next();
  };
}

/** A text that the request's JSON body has to hold. */
export async function textOf(c: Context, name: string): Promise<string> {
  const body: unknown = await c.req.json().catch(() => fail(400, 'The request holds no valid JSON.'));
  const value = (body as Record<string, unknown> | null)?.[name];
  return typeof value === 'string' ? value : fail(400, `The request holds no "${name}".`);
}
