import { Hono } from 'hono';
import { Status } from '../src/models/app-constants/status';
import { UserRole } from '../src/models/app-constants/users';
import { isStaff } from './accounts.ts';
import type { Database } from './database.ts';
import { People } from './people.ts';
import { fail, listOf, refuse, type SignedIn, success, textOf } from './rest-frame.ts';

/** What the application asks about its users, and the list of those who work without a qualification. */
export function userApi(database: Database): Hono<SignedIn> {
  const { accounts, nonQualifiedUsers } = database;
  const people = new People(database);
  const api = new Hono<SignedIn>();

  api.post('/qualif/qualifUserCheckV2', async (c) => {
    const account = await accounts.get(await textOf(c, 'username'));
    return c.json(success(account?.qualifications ?? []));
  });

  api.post('/util/getLoginByEmail', async (c) => {
    const account = await people.withEmail(await textOf(c, 'email'));
    return c.json(success(account?.username ?? ''));
  });

  api.post('/shipdetails/loadShipsByLogin', async (c) => {
    const [asker, username] = [c.get('account'), await textOf(c, 'username')];
    if (!isStaff(asker) && username !== asker.username) fail(403, 'You can only ask for your own ships.');
    return c.json(success((await accounts.get(username))?.ships ?? []));
  });

  api.get('/user_profile/getCBQualifUsers', async (c) => c.json(success(await listNonQualifiedUsers())));

  api.post('/user_profile/createUpdateCBQualifUserProfile', people.only(UserRole.DO), async (c) => {
    const username = await textOf(c, 'userName');
    const roles = (await listOf(c, 'userType')).map(Number);
    if (!roles.every((role) => role === UserRole.EXPERT || role === UserRole.MANAGER)) {
      fail(400, 'A non-qualified user is an expert, a manager or both.');
    }
    const account = await accounts.get(username);
    if (!account || !isStaff(account)) {
      refuse(`There is no internal user with the login id ${username}.`, await listNonQualifiedUsers());
    }
    await nonQualifiedUsers.put(username, { username, status: Status.ACTIVE, user_type_qualif: roles });
    return c.json(success(await listNonQualifiedUsers(), `${account.fullname} can now log in.`));
  });

  api.post('/user_profile/deleteCBQualifUser', people.only(UserRole.DO), async (c) => {
    const username = await textOf(c, 'username');
    const user = await nonQualifiedUsers.get(username);
    if (user?.status !== Status.ACTIVE)
      refuse(`${username} is not in the list any more.`, await listNonQualifiedUsers());
    await nonQualifiedUsers.put(username, { ...user, status: Status.INACTIVE });
    return c.json(success(await listNonQualifiedUsers(), `${username} has been removed from the list.`));
  });

  async function listNonQualifiedUsers(): Promise<string> {
    return JSON.stringify({ users: await nonQualifiedUsers.values().all() });
  }

  return api;
}
