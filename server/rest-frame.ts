import type { Context, ErrorHandler, MiddlewareHandler } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { HTTPException } from 'hono/http-exception';
import { type Account, Credentials } from './accounts.ts';
import type { Database } from './database.ts';

/** What the calls of a signed-in user find in their context. */
export interface SignedIn {
  Variables: { account: Account };
}

function envelope(status: 'SUCCESS' | 'REFUSED' | 'ERROR', message: string, data?: unknown) {
  return { response: { status, message, data } };
}

export function success(data: unknown, message = '') {
  return envelope('SUCCESS', message, data);
}

/** Ends a call that makes no sense or isn't allowed. */
export function fail(status: 400 | 401 | 403 | 404 | 409 | 413 | 429, message: string): never {
  throw new HTTPException(status, { message });
}

export class Refusal extends Error {
  constructor(
    message: string,
    readonly data: unknown,
  ) {
    super(message);
  }
}

/** Ends a call that was understood but can't be done; the user reads why. */
export function refuse(message: string, data?: unknown): never {
  throw new Refusal(message, data);
}

/** What an error means to the caller. One that nobody has foreseen is told on the terminal too. */
export function statusOf(error: Error) {
  if (error instanceof HTTPException) return error.status;
  const isClosing = 'code' in error && error.code === 'LEVEL_DATABASE_NOT_OPEN';
  if (!isClosing) console.error(error);
  return 500;
}

export const errorReply: ErrorHandler = (error, c) =>
  error instanceof Refusal
    ? c.json(envelope('REFUSED', error.message, error.data))
    : c.json(envelope('ERROR', error.message), statusOf(error));

export function limitBody(maxSize: number): MiddlewareHandler {
  return bodyLimit({ maxSize, onError: () => fail(413, 'The request is too large.') });
}

/** The server's address as its caller knows it, also behind a proxy that speaks HTTPS in its place. */
export function originOf(c: Context): string {
  const address = new URL(c.req.url);
  address.protocol = c.req.header('X-Forwarded-Proto') ?? address.protocol;
  return address.origin;
}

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
  const value = await valueOf(c, name);
  return typeof value === 'string' ? value : fail(400, `The request holds no "${name}".`);
}

/** A list of texts, or of codes that may travel as texts. */
export async function listOf(c: Context, name: string): Promise<string[]> {
  const value = await valueOf(c, name);
  return Array.isArray(value) && value.length ? value.map(String) : fail(400, `The request holds no "${name}".`);
}

async function valueOf(c: Context, name: string): Promise<unknown> {
  const body: unknown = await c.req.json().catch(() => fail(400, 'The request holds no valid JSON.'));
  return (body as Record<string, unknown> | null)?.[name];
}
