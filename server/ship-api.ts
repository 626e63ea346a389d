import { type Context, Hono } from 'hono';
import { FORMATS } from '../src/models/app-constants/formats';
import { UserRole } from '../src/models/app-constants/users';
import type { Database } from './database.ts';
import { People } from './people.ts';
import { readingRights } from './reading-rights.ts';
import { listOf, Refusal, refuse, type SignedIn, success, textOf } from './rest-frame.ts';
import { ShipAssignments } from './ship-assignments.ts';
import { lookUpShip } from './ship-register.ts';
import { describeShip, findShips } from './ship-search.ts';

const { DO, EXPERT, MANAGER } = UserRole;

/** Looking ships up, and saying who works on them. */
export function shipApi(database: Database): Hono<SignedIn> {
  const { documents } = database;
  const people = new People(database);
  const assignments = new ShipAssignments(documents);
  const api = new Hono<SignedIn>();

  api.post('/ship/fetchShipInfo', async (c) => {
    const { mayRead } = readingRights(c.get('account'), documents);
    const ships = findShips(await textOf(c, 'search'), documents).filter(({ channels = '' }) => mayRead(channels));
    const found = ships.map((ship) => describeShip(ship, documents, mayRead));
    return c.json(success(found.length > 0 ? found : null));
  });

  api.get('/shipdetails/load/:number', people.only(DO, EXPERT, MANAGER), (c) =>
    c.json(success(lookUpShip(c.req.param('number')) ?? '')),
  );

  /** Whose ships a manager has looked up. The request that hands some of them over names only the manager. */
  const lookedUp = new Map<string, string>();

  api.post('/ship/getUserShipsInfo', people.only(MANAGER), async (c) => {
    const { username } = await people.expertOrManager(await textOf(c, 'userEmail'));
    lookedUp.set(c.get('account').username, username);
    return c.json(success(assignments.shipsOf(username).map((ship) => describeShip(ship, documents))));
  });

  api.post('/ship/assignMultiShips', people.only(DO, EXPERT, MANAGER), async (c) => {
    const giver = lookedUp.get(c.get('account').username) ?? (await giverOf(c));
    return handOver(c, await listOf(c, 'shipIds'), giver);
  });

  api.post('/ship/assignShip', people.only(DO, EXPERT, MANAGER), async (c) =>
    handOver(c, [await textOf(c, 'shipId')], await giverOf(c)),
  );

  api.post('/ship/assignShipToMultiUsers', people.only(DO, MANAGER), async (c) => {
    const ship = await textOf(c, 'shipId');
    const assignmentStatus: string[] = [];
    for (const email of await listOf(c, 'assignToEmails')) {
      assignmentStatus.push([email, ...(await assign(ship, email))].join(FORMATS.STRING_SEPARATOR_3));
    }
    return c.json(success({ assignmentStatus }));
  });

  api.post('/ship/unassignShipFromUser', people.only(DO, MANAGER), async (c) => {
    await assignments.end(await textOf(c, 'docId'));
    return c.json(success(null, 'The user is no longer assigned to the ship.'));
  });

  /** Whoever is to give a ship away; experts can name nobody but themselves. */
  async function giverOf(c: Context<SignedIn>): Promise<string> {
    const account = c.get('account');
    const giver = await textOf(c, 'fromUsername');
    const roles = await people.rolesOf(account);
    const isInCharge = roles.includes(DO) || roles.includes(MANAGER);
    return isInCharge || giver === account.username ? giver : refuse('You can only hand over your own ships.');
  }

  async function handOver(c: Context<SignedIn>, ships: string[], giver: string): Promise<Response> {
    const receiver = await people.expertOrManager(await textOf(c, 'assignToEmail'));
    await assignments.handOver(ships, giver, receiver);
    return c.json(success(null, `Assigned to ${receiver.fullname}.`));
  }

  /** What became of it, 1 for a refusal, and a text that says so. */
  async function assign(ship: string, email: string): Promise<[0 | 1, string]> {
    try {
      const receiver = await people.expertOrManager(email);
      await assignments.add(ship, receiver);
      return [0, `Assigned to ${receiver.fullname}.`];
    } catch (error) {
      if (error instanceof Refusal) return [1, error.message];
      throw error;
    }
  }

  return api;
}
