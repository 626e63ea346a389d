import { Hono } from 'hono';
import { basicAuth } from 'hono/basic-auth';
import { isStaff } from './accounts.ts';
import type { Database } from './database.ts';
import type { PasswordCheck } from './password-check.ts';
import { People } from './people.ts';
import { limitBody, statusOf } from './rest-frame.ts';

const LONGEST_TEXT = 16 * 1024;

/** Calls for somebody of the society at the command line; they answer in lines of text. */
export function staffConsole(database: Database, passwords: PasswordCheck): Hono {
  const people = new People(database);
  const isAdmitted = async (username: string, password: string): Promise<boolean> => {
    const account = await passwords.accountOf(username, password);
    return account !== undefined && isStaff(account) && people.isAdmitted(account);
  };
  const routes = new Hono().use(basicAuth({ verifyUser: isAdmitted }), limitBody(LONGEST_TEXT));
  return routes.onError((error, c) => c.text(`${error.message}\n`, statusOf(error)));
}
