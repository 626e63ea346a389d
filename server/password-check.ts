import { type Account, isPassword } from './accounts.ts';
import type { Table } from './database.ts';
import { fail } from './rest-frame.ts';

/** So many wrong passwords in a row are taken for typing errors. */
const TYPING_ERRORS = 5;

const LONGEST_WAIT = 60_000;

/** Finds the account to a login, and makes whoever guesses its password wait longer after each guess. */
export class PasswordCheck {
  private readonly guesses = new Map<string, { count: number; waitUntil: number }>();

  constructor(private readonly accounts: Table<Account>) {}

  async accountOf(username: string, password: string): Promise<Account | undefined> {
    const account = await this.accounts.get(username);
    if (!account) return undefined;
    this.countGuess(username);
    if (!(await isPassword(password, account.password))) return undefined;
    this.guesses.delete(username);
    return account;
  }

  /** Before the password is looked at, so that guesses sent at the same time count as well. */
  private countGuess(username: string): void {
    const { count, waitUntil } = this.guesses.get(username) ?? { count: 0, waitUntil: 0 };
    if (Date.now() < waitUntil) fail(429, 'Too many wrong passwords. Please try again in a minute.');
    const wait = count < TYPING_ERRORS ? 0 : Math.min(1000 * 2 ** (count - TYPING_ERRORS), LONGEST_WAIT);
    this.guesses.set(username, { count: count + 1, waitUntil: Date.now() + wait });
  }
}
