import type { Page } from '@playwright/test';
import type { StoreDocument } from '../../src/providers/store/document-copy.ts';

/** Throws the same numbers for the same seed. */
export class Dice {
  constructor(private state: number) {}

  below(limit: number): number {
    this.state = (Math.imul(this.state, 1664525) + 1013904223) >>> 0;
    return Math.floor((this.state / 2 ** 32) * limit);
  }

  pick<T>(list: readonly T[]): T {
    return list[this.below(list.length)] as T;
  }
}

/** One change of a record, which lists all changes that have gone into it. */
interface Act {
  readonly name: string;
  readonly kind: 'create' | 'set' | 'add' | 'remove' | 'delete';
  /** Of `set`, the field; of `remove`, the entry. */
  target: string;
  /** What had gone into the record before; absent when the page closed before it could tell. */
  seen?: readonly string[];
}

type Entry = StoreDocument & { readonly acts: readonly string[]; readonly entries: readonly string[] };

/** Works on any device, and knows what has to be found of every single change in the end. */
export class Work {
  private readonly records = new Map<string, Act[]>();
  private count = 0;

  /** The records are of these types, each with the parent that it asks for. */
  constructor(
    private readonly dice: Dice,
    private readonly types: readonly (readonly [type: string, parent: string])[],
  ) {}

  async doSomething(page: Page): Promise<void> {
    const name = `act-${this.count++}`;
    const known = [...this.records.keys()];
    if (known.length < 2 || this.dice.below(15) === 0) return this.create(page, name);
    const kind = this.dice.pick(['set', 'set', 'set', 'add', 'add', 'remove', 'delete'] as const);
    await this.change(page, this.dice.pick(known), { name, kind, target: this.dice.pick(['first', 'second']) });
  }

  /** Everything that isn't as it should be, now that all devices hold these documents. */
  problemsIn(documents: ReadonlyMap<string, StoreDocument>): string[] {
    return [...this.records].flatMap(([id, acts]) => problemsOf(acts, documents.get(id) as Entry | undefined));
  }

  private async create(page: Page, name: string): Promise<void> {
    const [type, parent] = this.dice.pick(this.types);
    const record = { _id: `record-${name}`, type, acts: [name], entries: [] };
    const act: Act = { name, kind: 'create', target: '' };
    this.records.set(record._id, [act]);
    await page.evaluate(([record, parent]) => window.app.database.createDocument(record, parent), [
      record,
      parent,
    ] as const);
    act.seen = [];
  }

  private async change(page: Page, id: string, act: Act): Promise<void> {
    const acts = this.records.get(id) ?? [];
    acts.push(act);
    const done = await page.evaluate(
      async ({ id, act: { name, kind, target } }) => {
        const { database } = window.app;
        let record = (await database.getRecordById(id)) as Entry | 'fail';
        if (record === 'fail') return undefined;
        const fieldsOf = (current: Entry): Partial<Entry> => {
          record = current;
          const [entry] = current.entries;
          if (kind === 'set') return { [target]: name };
          if (kind === 'add') return { entries: [...current.entries, name] };
          target = entry ?? '';
          return { entries: current.entries.slice(1) };
        };
        const change = (current: Entry) => ({ ...fieldsOf(current), acts: [...current.acts, name] });
        const result = await (kind === 'delete'
          ? database.deleteDocument(record)
          : database.changeDocument<Entry>(id, change));
        return typeof result === 'object' ? { seen: record.acts, target } : undefined;
      },
      { id, act },
    );
    if (done) Object.assign(act, done);
    else acts.splice(acts.indexOf(act), 1);
  }
}

function problemsOf(acts: readonly Act[], record: Entry | undefined): string[] {
  const deletions = acts.filter(({ kind }) => kind === 'delete');
  const isDeleted = ({ name }: Act) => deletions.some(({ seen }) => seen?.includes(name));
  const wasStored = ({ name, seen }: Act) => seen !== undefined || record?.acts.includes(name);
  const changes = acts.filter((act) => act.kind !== 'delete' && wasStored(act));
  const standing = changes.filter((act) => !isDeleted(act));
  const list = (found: readonly Act[], problem: string) => found.map(({ name }) => `${name} ${problem}`);

  // Whether the page had deleted the record when it closed, nobody can tell.
  if (deletions.some(({ seen }) => !seen)) return [];
  if (!record) return list(standing, 'is lost with its record');
  if (changes.length && !standing.length) return [`${record._id} is back from the dead`];
  const isReplaced = ({ name }: Act, by: readonly Act[]) => by.some(({ seen }) => seen?.includes(name));
  const removed = new Set(standing.filter(({ kind }) => kind === 'remove').map(({ target }) => target));
  const removals = changes.filter(({ kind }) => kind === 'remove');
  // What a page has removed that closed before it could tell, nobody knows.
  const mayBeRemoved = ({ name }: Act) => removals.some(({ target, seen }) => !seen || target === name);
  const wrongFields = ['first', 'second'].filter((field) => {
    const values = changes.filter(({ kind, target }) => kind === 'set' && target === field);
    const newest = values.filter(
      (act) =>
        !isReplaced(
          act,
          values.filter((other) => !isDeleted(other)),
        ),
    );
    return newest.some((act) => !isDeleted(act)) && !newest.some(({ name }) => name === record[field]);
  });
  return [
    ...list(
      standing.filter(({ name }) => !record.acts.includes(name)),
      'is lost',
    ),
    ...wrongFields.map((field) => `${record._id}.${field} is ${String(record[field])}`),
    ...list(
      standing.filter((act) => act.kind === 'add' && !mayBeRemoved(act) && !record.entries.includes(act.name)),
      'is missing in the list',
    ),
    ...record.entries.filter((entry) => removed.has(entry)).map((entry) => `${entry} is back in the list`),
    ...[record.acts, record.entries]
      .filter((all) => new Set(all).size < all.length)
      .map((all) => `doubled: ${all.join()}`),
  ];
}
