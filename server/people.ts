import type { MiddlewareHandler } from 'hono';
import { Status } from '../src/models/app-constants/status';
import { UserRole } from '../src/models/app-constants/users';
import type { Account } from './accounts.ts';
import type { Database } from './database.ts';
import { fail, refuse, type SignedIn } from './rest-frame.ts';
import type { Colleague } from './ship-assignments.ts';

/** Those who have a login, and what they may do. */
export class People {
  constructor(private readonly database: Pick<Database, 'accounts' | 'nonQualifiedUsers'>) {}

  async withEmail(text: string): Promise<Account | undefined> {
    const email = text.trim().toLowerCase();
    return (await this.database.accounts.values().all()).find((account) => account.email === email);
  }

  /** The role of the digital office or of an owner; else those of a qualification, or what stands in for one. */
  async rolesOf({ username, userType, doUser, qualifications }: Account): Promise<UserRole[]> {
    if (doUser) return [UserRole.DO];
    if (userType === 'ZL_CLIENT_USER') return [UserRole.CLIENT];
    if (qualifications.length) return qualifications.map((word) => UserRole[word]);
    const admission = await this.database.nonQualifiedUsers.get(username);
    return admission?.status === Status.ACTIVE ? admission.user_type_qualif : [];
  }

  /** Lets everybody pass who has work here: nobody whose admission has been withdrawn. */
  admitted(): MiddlewareHandler<SignedIn> {
    return async (c, next) => {
      if (!(await this.isAdmitted(c.get('account')))) fail(403, 'You are not admitted to Vantor IHM any more.');
      await next();
    };
  }

  async isAdmitted(account: Account): Promise<boolean> {
    return (await this.rolesOf(account)).length > 0;
  }

  /** Lets only those users pass who hold one of the roles. */
  only(...roles: UserRole[]): MiddlewareHandler<SignedIn> {
    return async (c, next) => {
      const held = await this.rolesOf(c.get('account'));
      if (!roles.some((role) => held.includes(role))) fail(403, 'Your role does not allow this.');
      await next();
    };
  }

  /** Somebody to whom ships can be given. */
  async expertOrManager(email: string): Promise<Colleague> {
    const account = await this.withEmail(email);
    const roles = account ? await this.rolesOf(account) : [];
    if (!account || !(roles.includes(UserRole.EXPERT) || roles.includes(UserRole.MANAGER))) {
      refuse(`There is no IHM Expert or IHM Manager with the email ${email}.`);
    }
    return { ...account, roles };
  }
}
