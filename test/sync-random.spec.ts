import { type Browser, type BrowserContext, type Page, expect, test } from '@playwright/test';
import type { StoreDocument } from '../src/providers/store/document-copy.ts';
import { SHIP_CHANNEL, loseStore, openDevice, signIn, synchronise } from './support/sync-device.ts';
import { SyncServer, cut, swallowAnswer } from './support/sync-server.ts';
import { Dice, Work } from './support/sync-work.ts';

// Three devices share a ship. Their users work, synchronise and change places in a random order, while connections, pages
// and the server fail. One of them has a phone, which may clear the store, another has the application open in two windows.
// Every other gateway keeps a single line of revisions for each document.
// SEED=7 repeats one of the orders, SEEDS=30 takes that many, ROUNDS=500 makes them longer.
const { SEED, SEEDS = 3, ROUNDS = 30 } = process.env;
const ORDERS = SEED ? [Number(SEED)] : Array.from({ length: Number(SEEDS) }, (_, number) => number + 1);

const SHIP = 'ship';
const INSPECTION = 'inspection';
/** All of them work on the ship; one owns it and may read nothing but that. */
const USERS = ['emil', 'olof', 'tess'];
/** Where the devices are, and by how many minutes their clocks are wrong: one by a day. */
const CLOCKS = [
  { timezoneId: 'Europe/Oslo', error: 0 },
  { timezoneId: 'Pacific/Auckland', error: -40 },
  { timezoneId: 'America/Los_Angeles', error: 1440 },
];

const TYPES = [
  ...['i_client', 'ihm_library', 'ship_assignment'].map((type) => [type, 'ZL41072'] as const),
  ...['location', 'expected_hazard', 'visual_check', 'sample_check', 'lab_result', 'history', 'i_laboratory'].map(
    (type) => [type, INSPECTION] as const,
  ),
];

interface Person {
  username: string;
  readonly isPhone: boolean;
  readonly context: BrowserContext;
  page: Page;
}

async function newPerson(
  browser: Browser,
  url: string,
  username: string,
  clock: (typeof CLOCKS)[0],
  isPhone: boolean,
): Promise<Person> {
  const context = await browser.newContext({ timezoneId: clock.timezoneId });
  await context.addInitScript((error) => {
    const RightDate = Date;
    const now = () => RightDate.now() + error * 60_000;
    window.Date = class extends RightDate {
      static override now = now;
      constructor(...given: []) {
        super(...(given.length ? given : ([now()] as unknown as [])));
      }
    } as DateConstructor;
  }, clock.error);
  return { username, isPhone, context, page: await openDevice(context, url, username, { isPhone }) };
}

/** What goes wrong while somebody synchronises, soon after the start. */
type Trouble = (server: SyncServer, person: Person, delay: number) => Promise<void>;
const TROUBLES: readonly Trouble[] = [
  async () => undefined,
  async () => undefined,
  async () => undefined,
  async (server, _, delay) => server.disturb(Math.floor(delay / 20), cut),
  async (server, _, delay) => server.disturb(Math.floor(delay / 20), swallowAnswer),
  async (server, person, delay) => {
    await person.page.waitForTimeout(delay);
    await person.page.close();
    person.page = await openDevice(person.context, server.url, person.username, person);
  },
  async (server, { page }, delay) => {
    await page.waitForTimeout(delay);
    await server.stop();
    await server.start();
  },
];

/** Everything on the device, by id; each user has a profile of their own. */
async function documentsOf({ page }: Person): Promise<Map<string, StoreDocument>> {
  const found = await page.evaluate(() => window.app.database.getDataFromLocalDb({}));
  if (found === 'fail') throw new Error('The store can not be read.');
  return new Map(found.docs.filter(({ type }) => type !== 'user_profile').map((document) => [document._id, document]));
}

for (const seed of ORDERS) {
  test(`no change is lost, doubled or undone, whatever happens in between (${seed})`, async ({ browser }, testInfo) => {
    test.setTimeout(testInfo.timeout + Number(ROUNDS) * 5_000);
    const dice = new Dice(seed);
    const work = new Work(dice, TYPES);
    const keepsBranches = seed % 2 === 0;
    // A server that comes back from a backup may need what the phone has cleared: nobody can help that.
    const losesStore = seed % 3 === 0;
    const server = new SyncServer(testInfo.outputPath('data'), { keepsBranches });
    await server.start();
    await server.documents.save([
      { _id: SHIP, type: 'ship', channels: SHIP_CHANNEL, ship_reg_no: 'ZL41072', inspections: [INSPECTION] },
    ]);
    const people = await Promise.all(
      CLOCKS.map((clock, index) => newPerson(browser, server.url, USERS[index] ?? '', clock, index === 0)),
    );
    const [, host] = people;
    if (host) people.push({ ...host, page: await openDevice(host.context, server.url, host.username) });
    const signInOnDevice = async ({ context }: Person, username: string) => {
      for (const window of people.filter((other) => other.context === context)) {
        await signIn(window.page, server.url, (window.username = username));
      }
    };
    const synchroniseAll = async () => {
      for (const { page } of people) expect(await synchronise(page)).toMatch(/^(part1complete,)?complete$/);
    };

    await synchroniseAll();
    await server.backUp();
    for (let round = 0; round < Number(ROUNDS); round++) {
      const person = dice.pick(people);
      const chance = dice.below(30);
      if (chance === 0) await server.backUp();
      // With a single line, devices don't learn what others have merged into it: a removed entry may come back.
      else if (chance === 1 && keepsBranches && !losesStore) await server.restore();
      else if (chance < 4) await signInOnDevice(person, dice.pick(USERS));
      else if (chance < 6 && person.isPhone && losesStore) {
        await loseStore(person.page);
        person.page = await openDevice(person.context, server.url, person.username, person);
      }
      if (dice.below(2)) {
        await work.doSomething(person.page);
        continue;
      }
      const runners = dice.below(3) ? [person] : people;
      const ship = dice.below(2) ? SHIP_CHANNEL : undefined;
      const ends = runners.map(({ page }) => synchronise(page, ship).catch(() => 'closed'));
      const trouble = dice.pick(TROUBLES)(server, person, dice.below(240));
      for (let things = dice.below(4); things > 0; things--) {
        // A page that closes takes along what it hasn't confirmed.
        await work.doSomething(dice.pick(people).page).catch(() => undefined);
      }
      await trouble;
      for (const end of ends) expect(await end).toMatch(/^(part1complete,)?(complete|internetError|closed)$/);
      server.calm();
    }
    await synchroniseAll();
    await synchroniseAll();

    const [documents, ...others] = await Promise.all(people.map(documentsOf));
    expect(others).toEqual(others.map(() => documents));
    expect(work.problemsIn(documents ?? new Map())).toEqual([]);
    for (const { id, leaves } of server.documents.all()) {
      const live = leaves.filter(({ revision }) => !revision._deleted);
      expect(live.length, `revisions of ${id} on the server`).toBeLessThanOrEqual(1);
      if (documents?.has(id)) expect(live[0]?.revision._rev, id).toBe(documents.get(id)?._rev);
    }
    // Whoever opens the application anew finds the same: nothing was only in memory.
    await Promise.all(
      people.map(async (person) => {
        await person.page.close();
        person.page = await openDevice(person.context, server.url, person.username, person);
      }),
    );
    expect(await Promise.all(people.map(documentsOf))).toEqual(people.map(() => documents));
    await server.stop();
  });
}
