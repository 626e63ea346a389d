import { type BrowserContext, type Page, expect, test } from '@playwright/test';
import type { StoreDocument } from '../src/providers/documents/document-copy.ts';
import { SHIP_CHANNEL, openDevice, signIn, synchronise } from './support/sync-device.ts';
import { SyncServer, cut, swallowAnswer } from './support/sync-server.ts';

// Two devices share a ship. Their users work, synchronise and change places in a random order, while connections, pages
// and the server fail.
// SEED=7 repeats one of the orders, ROUNDS=500 makes it longer.
const SEEDS = process.env['SEED'] ? [Number(process.env['SEED'])] : [1, 2, 3, 4];
const ROUNDS = Number(process.env['ROUNDS'] ?? 30);

const SHIP = 'ship';
const LOCATION = 'location';
const INSPECTION = 'first-inspection';
const INSPECTION_CHANNEL = `INSPECTION_${INSPECTION}`;
const DELETED = 'deleted';
/** All of them work on the ship; one owns it and may read nothing but that. */
const USERS = ['emil', 'olof', 'tess'];

/** Throws the same numbers for the same seed. */
class Dice {
  constructor(private state: number) {}

  below(limit: number): number {
    this.state = (Math.imul(this.state, 1664525) + 1013904223) >>> 0;
    return Math.floor((this.state / 2 ** 32) * limit);
  }

  pick<T>(list: readonly T[]): T {
    return list[this.below(list.length)] as T;
  }
}

/** Records things on any device, and knows what has to be found of them in the end. */
class Work {
  readonly inspections = new Set([INSPECTION]);
  readonly materials = new Set<string>();
  /** By id, the contents that may stand in the end: several when devices have changed the record apart. */
  readonly records = new Map<string, Set<string>>();
  private count = 0;

  constructor(private readonly dice: Dice) {}

  async doSomething(page: Page): Promise<void> {
    const name = `entry-${this.count++}`;
    const known = [...this.records.keys()];
    const action = this.dice.below(known.length ? 6 : 3);
    if (action === 0) await this.addTo(page, SHIP, 'inspections', name, this.inspections);
    else if (action === 1) await this.addTo(page, LOCATION, 'expected_hazard_materials', name, this.materials);
    else if (action === 2) await this.create(page, name);
    else if (action === 3) await this.remove(page, this.dice.pick(known));
    else await this.change(page, this.dice.pick(known), name);
  }

  private async addTo(page: Page, id: string, field: string, entry: string, entries: Set<string>): Promise<void> {
    const isStored = await page.evaluate(
      async ({ id, field, entry }) => {
        const add = (current: Record<string, unknown>) => ({ [field]: [...(current[field] as string[]), entry] });
        return typeof (await window.app.database.changeDocument(id, add)) === 'object';
      },
      { id, field, entry },
    );
    if (isStored) entries.add(entry);
  }

  private async create(page: Page, id: string): Promise<void> {
    const record = { _id: id, type: 'history', content: id };
    const result = await page.evaluate(([record, parent]) => window.app.database.createDocument(record, parent), [
      record,
      INSPECTION,
    ] as const);
    if (typeof result === 'object') this.records.set(id, new Set([id]));
  }

  private async change(page: Page, id: string, content: string): Promise<void> {
    const contents = this.records.get(id);
    contents?.add(content);
    const replaced = await page.evaluate(
      async ({ id, content }) => {
        let replaced = '';
        const result = await window.app.database.changeDocument<{ content: string }>(id, (current) => {
          replaced = current.content;
          return { content };
        });
        return typeof result === 'object' ? replaced : undefined;
      },
      { id, content },
    );
    contents?.delete(replaced ?? content);
  }

  private async remove(page: Page, id: string): Promise<void> {
    const contents = this.records.get(id);
    const wasDeleted = contents?.has(DELETED);
    contents?.add(DELETED);
    const removed = await page.evaluate(async (id) => {
      const { database } = window.app;
      const record = await database.getRecordById<{ content: string }>(id);
      if (record === 'fail') return undefined;
      return typeof (await database.deleteDocument(record)) === 'object' ? record.content : undefined;
    }, id);
    if (removed !== undefined) contents?.delete(removed);
    else if (!wasDeleted) contents?.delete(DELETED);
  }
}

interface Person {
  username: string;
  readonly context: BrowserContext;
  page: Page;
}

/** What goes wrong while somebody synchronises, soon after the start. */
const TROUBLES: readonly ((server: SyncServer, person: Person, delay: number) => Promise<void>)[] = [
  async () => undefined,
  async () => undefined,
  async () => undefined,
  async (server, _, delay) => server.disturb(Math.floor(delay / 20), cut),
  async (server, _, delay) => server.disturb(Math.floor(delay / 20), swallowAnswer),
  async (server, person, delay) => {
    await person.page.waitForTimeout(delay);
    await person.page.close();
    person.page = await openDevice(person.context, server.url, person.username);
  },
  async (server, { page }, delay) => {
    await page.waitForTimeout(delay);
    await server.stop();
    await server.start();
  },
];

/** Everything on the device, by id; what the last run has stamped on the ship aside. */
async function documentsOf({ page }: Person): Promise<Map<string, StoreDocument>> {
  const found = await page.evaluate(() => window.app.database.getDataFromLocalDb({}));
  if (found === 'fail') throw new Error('The store can not be read.');
  const own = found.docs.filter(({ type }) => type !== 'user_profile');
  return new Map(own.map((document) => [document._id, document._id === SHIP ? withoutStamp(document) : document]));
}

function withoutStamp(ship: StoreDocument): StoreDocument {
  return { ...ship, _rev: '', last_sync: '' };
}

/** Every one of the entries, and none of them twice. */
function expectAll(entries: ReadonlySet<string>, list: unknown): void {
  expect(list).toEqual(expect.arrayContaining([...entries]));
  expect(list).toHaveLength(new Set(list as string[]).size);
}

for (const seed of SEEDS) {
  test(`nothing is lost or doubled, whatever happens in between (seed ${seed})`, async ({ browser }, testInfo) => {
    test.setTimeout(60_000 + ROUNDS * 5_000);
    const dice = new Dice(seed);
    const work = new Work(dice);
    const server = new SyncServer(testInfo.outputPath('data'));
    await server.start();
    await server.documents.save([
      { _id: SHIP, type: 'ship', channels: SHIP_CHANNEL, ship_reg_no: 'ZL41072', inspections: [INSPECTION] },
      { _id: LOCATION, type: 'location', channels: INSPECTION_CHANNEL, expected_hazard_materials: [] },
    ]);
    const people: Person[] = [];
    for (const username of USERS.slice(0, 2)) {
      const context = await browser.newContext();
      people.push({ username, context, page: await openDevice(context, server.url, username) });
    }
    const synchroniseAll = async () => {
      for (const { page } of people) expect(await synchronise(page)).toBe('complete');
    };

    await synchroniseAll();
    for (let round = 0; round < ROUNDS; round++) {
      const person = dice.pick(people);
      if (dice.below(15) === 0) {
        person.username = dice.pick(USERS);
        await signIn(person.page, server.url, person.username);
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
      for (const end of ends) expect(await end).toMatch(/^(complete|internetError|closed)$/);
      server.calm();
    }
    await synchroniseAll();
    await synchroniseAll();

    const [documents, others] = await Promise.all(people.map(documentsOf));
    expect(others).toEqual(documents);
    expectAll(work.inspections, documents?.get(SHIP)?.['inspections']);
    expectAll(work.materials, documents?.get(LOCATION)?.['expected_hazard_materials']);
    for (const [id, contents] of work.records) {
      expect([...contents], id).toContain(documents?.get(id)?.['content'] ?? DELETED);
    }
    for (const { id, leaves } of server.documents.all()) {
      const live = leaves.filter(({ revision }) => !revision._deleted);
      expect(live.length, `revisions of ${id} on the server`).toBeLessThanOrEqual(1);
      if (work.records.has(id)) expect(live[0]?.revision._rev, id).toBe(documents?.get(id)?._rev);
    }
    await server.stop();
  });
}
