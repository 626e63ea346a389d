import PouchDB from 'pouchdb-browser';
import type { StoreDocument } from './document-copy';
import { KeptCopy } from './kept-copy';
import { LiveCopy } from '../documents/live-copy';
import { StoreConnection } from './open-store';
import { reach } from '../documents/test-store';
import { ReplicatingStore } from './replicating-store';

const MANY = 2500;
let stores = 0;

describe('KeptCopy', () => {
  let name: string;
  let engine: ReplicatingStore;

  beforeEach(async () => {
    name = `kept-${stores++}`;
    engine = new ReplicatingStore(name);
    const numbers = Array.from({ length: MANY }, (_, number) => String(number).padStart(4, '0'));
    await engine.write(numbers.map((_id) => ({ _id, type: 'note', text: 'old' })));
  });

  const change = async (id: string, fields: object) => {
    const { _rev } = (await engine.get(id)) as StoreDocument;
    await engine.write([{ _id: id, _rev, type: 'note', ...fields }]);
  };

  /** What an application shows that starts now: it has to be what the records say. */
  const start = async () => {
    const isKept = (await new KeptCopy(new ReplicatingStore(name)).read()) !== undefined;
    const copy = new LiveCopy(new StoreConnection(async () => reach(new ReplicatingStore(name))));
    await copy.readAll();
    const found = copy.documents.all;
    const { rows } = await new PouchDB(name).allDocs<StoreDocument>({ include_docs: true });
    expect(found).toEqual(rows.map(({ doc }) => doc));
    return { found, isKept };
  };

  const textsOf = async () => {
    const opening = indexedDB.open(`_pouch_${name}`);
    await new Promise((resolve) => (opening.onsuccess = resolve));
    const keys = opening.result.transaction('local-store').objectStore('local-store').getAllKeys();
    await new Promise((resolve) => (keys.onsuccess = resolve));
    opening.result.close();
    return keys.result.filter((key) => String(key).startsWith('_local/kept-copy ')).length;
  };

  it('lets the next start show what is stored, whatever has happened since', async () => {
    const keeping = engine.keepCopy();
    await change('0001', { text: 'changed while it is kept' });
    await change('2400', { _deleted: true });
    await keeping;
    await change('0002', { text: 'changed after that' });
    await change('0003', { _deleted: true });
    await engine.write([{ _id: 'new', type: 'note' }]);
    const { found, isKept } = await start();
    expect(found).toHaveLength(MANY - 1);
    expect(isKept).toBe(true);
  });

  it('goes by the records when it was interrupted, and clears up the next time', async () => {
    const { put } = engine;
    let writes = 0;
    vi.spyOn(engine, 'put').mockImplementation((document) =>
      writes++ < 3 ? put.call(engine, document) : new Promise(() => undefined),
    );
    void engine.keepCopy();
    await vi.waitUntil(() => writes > 3);
    expect((await start()).isKept).toBe(false);
    await new ReplicatingStore(name).keepCopy();
    expect((await start()).isKept).toBe(true);
    expect(await textsOf()).toBe(3);
  });

  it('is whole when two windows keep it at once, and when it is replaced', async () => {
    const other = new ReplicatingStore(name);
    await Promise.all([engine.keepCopy(), other.keepCopy()]);
    await start();
    const { found } = await start();
    await engine.write(found.slice(0, 1200).map((document) => ({ ...document, text: 'new' })));
    await engine.keepCopy();
    expect((await start()).isKept).toBe(true);
    expect(await textsOf()).toBe(3);
  });
});
