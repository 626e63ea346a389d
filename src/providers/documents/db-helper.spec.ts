import { TestBed } from '@angular/core/testing';
import type { NewDocument } from '../../models/document';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from './db-helper';
import { OPEN_STORE } from '../store/open-store';
import { newDocumentId } from '../store/new-document';
import { Refused, isRefused } from '../store/refusals';
import { reach } from './test-store';
import { ReplicatingStore } from '../store/replicating-store';

interface Ship extends NewDocument {
  name?: string;
  inspections?: string[];
}

let stores = 0;

/** The provider over a store in memory; `engine` reaches the store past the provider, as a synchronisation does. */
function setUp(engine = new ReplicatingStore(`test-${stores++}`)) {
  const openStore = vi.fn(async () => reach(engine));
  TestBed.resetTestingModule().configureTestingModule({
    providers: [
      { provide: OPEN_STORE, useValue: openStore },
      { provide: AppManagerProvider, useValue: {} },
    ],
  });
  return { database: TestBed.inject(DbHelperProvider), engine, openStore };
}

function stored<T>(result: T | Refused): T {
  if (isRefused(result)) throw new Error(`The write was refused: ${result}`);
  return result;
}

async function remove(database: DbHelperProvider, id: string): Promise<void> {
  stored(await database.writeTogether([{ remove: id }]));
}

const namesOf = (records: readonly object[]) => records.map((record) => (record as Ship).name);

describe('DbHelperProvider', () => {
  it('opens the store once, on first use, and again only when that failed', async () => {
    const { database, openStore } = setUp();
    expect(openStore).not.toHaveBeenCalled();
    openStore.mockRejectedValueOnce(new Error('no store'));
    expect(await database.createDocument({ type: 'ship' })).toBe('fail');
    expect(await database.prepareGlobalData()).toBe('true');
    await Promise.all([database.getRecordById('a'), database.createDocument({ type: 'ship' })]);
    expect(openStore).toHaveBeenCalledTimes(2);
  });

  it('creates a document whole, and hands out the revision for the next write', async () => {
    const { database } = setUp();
    const ship: Ship = { _id: '', _rev: '', type: 'ship', cdt: '2020-01-01 10:00:00', name: 'Aurora' };
    const { id, rev } = stored(await database.createDocument(ship, '123'));
    expect(await database.getRecordById(id)).toMatchObject({ ...ship, _rev: rev });
    expect(ship).toMatchObject({ _id: id, uid: id, _rev: rev, cdt: '2020-01-01 10:00:00', channels: 'SHIP_123' });

    ship.name = 'Borealis';
    stored(await database.createDocument(ship, '123'));
    expect(await database.getRecordById(id)).toMatchObject({ name: 'Borealis', cdt: '2020-01-01 10:00:00' });
  });

  it('keeps one profile for a user, whoever creates it', async () => {
    const { database } = setUp();
    const profile = (channel: string) => ({ type: 'user_profile', username: 'emil', user_channels: [channel] });
    const [first, second] = [profile('SHIP_1'), profile('SHIP_2')];
    stored(await database.createDocument(first, 'emil'));
    stored(await database.createDocument(second, 'emil'));
    const found = stored(await database.getDataFromLocalDb({ type: 'user_profile' }));
    expect(found.docs).toMatchObject([{ username: 'emil', user_channels: ['SHIP_2', 'SHIP_1'] }]);
  });

  it('names the channels of what waits for the server, also of what was deleted', async () => {
    const { database, engine } = setUp();
    await database.prepareGlobalData();
    stored(await database.createDocument({ _id: 'a', type: 'ship' } as Ship, '1'));
    stored(await database.createDocument({ _id: 'b', type: 'ship' } as Ship, '2'));
    await remove(database, 'b');
    expect(await engine.unsentChannels()).toEqual(['SHIP_1', 'SHIP_2']);
  });

  it('refuses a whole record whose revision is outdated, and says when it has been deleted', async () => {
    const { database } = setUp();
    await database.prepareGlobalData();
    const ship: Ship = { type: 'ship', name: 'Aurora' };
    const { id } = stored(await database.createDocument(ship));
    const record = structuredClone(database.documents.find({ type: 'ship' })[0]);
    stored(await database.changeDocument<Ship>(id, { name: 'Borealis' }));

    expect(await database.createDocument({ ...record, name: 'Corona' } as Ship)).toBe('fail');
    expect(namesOf(database.allDbRecord)).toEqual(['Borealis']);
    await remove(database, id);
    expect(await database.createDocument({ ...record })).toBe('deleted');
    expect(await database.changeDocument<Ship>(id, { name: 'Corona' })).toBe('deleted');
    expect(await database.writeTogether([{ opened: record, edited: { name: 'Corona' } }])).toBe('deleted');
    expect(database.allDbRecord).toEqual([]);
  });

  it('hands out lists whose records nobody changes by mistake', async () => {
    const { database } = setUp();
    await database.prepareGlobalData();
    stored(await database.createDocument({ type: 'ship', inspections: ['a'] } as Ship));
    stored(await database.createDocument({ type: 'ship', ...{ inspections: 'a,b' } }));
    for (const ship of database.documents.find({ type: 'ship' })) {
      expect(() => ship.inspections.push('c')).toThrow(TypeError);
    }
  });

  it('keeps what others have changed since the user opened a record', async () => {
    const { database } = setUp();
    const sample = {
      type: 'sample_check',
      qrcode: '',
      comments: 'old',
      photos: ['', 'b'],
      where: { deck: '1', zone: '' },
    };
    const { id } = stored(await database.createDocument(sample));
    const opened = stored(await database.getRecordById(id));
    const meanwhile = { qrcode: 'QR-7', comments: 'theirs', photos: ['a', 'b'], where: { deck: '1', zone: 'Aft' } };
    stored(await database.changeDocument(id, meanwhile));
    const edited = { ...opened, comments: 'mine', photos: ['', 'c'], where: { deck: '2', zone: '' } };
    stored(await database.writeTogether([{ opened, edited }]));
    expect(await database.getRecordById(id)).toMatchObject({
      qrcode: 'QR-7',
      comments: 'mine',
      photos: ['a', 'c'],
      where: { deck: '2', zone: 'Aft' },
    });
  });

  it('knows what a document holds by its type', async () => {
    const { database } = setUp();
    const { id } = stored(await database.createDocument({ type: 'ship', inspections: ['a'] } as Ship));
    expect(stored(await database.getRecordById(id, 'ship')).inspections).toEqual(['a']);
    expect(await database.getRecordById(id, 'location')).toBe('fail');
    expect(await database.writeTogether([{ change: id, type: 'location', fields: { display_uid: '1' } }])).toBe('fail');
  });

  describe('writes together', () => {
    const inspection = () => ({ _id: newDocumentId(), type: 'inspection', name: 'first' });

    it('what belongs together, also when another gets ahead', async () => {
      const { database, engine } = setUp();
      const ship = stored(await database.createDocument({ type: 'ship', inspections: [] } as Ship));
      const record = inspection();
      const read = engine.find.bind(engine);
      vi.spyOn(engine, 'find').mockImplementationOnce(async (selector) => {
        const found = await read(selector);
        await engine.put({ ...found[0], name: 'Aurora' } as Ship);
        return found;
      });
      const made = stored(
        await database.writeTogether([
          { create: record },
          {
            change: ship.id,
            type: 'ship',
            fields: ({ inspections }) => ({ inspections: [...inspections, record._id] }),
          },
          { change: ship.id, fields: { flag: 'NO' } },
        ]),
      );
      expect(record).toMatchObject({ _rev: made[0].rev, uid: record._id, channels: `INSPECTION_${record._id}` });
      const [created, changed] = [await database.getRecordById(record._id), await database.getRecordById(ship.id)];
      expect(changed).toMatchObject({ name: 'Aurora', inspections: [record._id], flag: 'NO' });
      expect(made.map(({ document }) => document)).toEqual([created, changed, changed]);
    });

    it('all or nothing', async () => {
      const { database } = setUp();
      const { id } = stored(await database.createDocument({ type: 'ship' }));
      const create = inspection();
      expect(await database.writeTogether([{ create }, { change: 'missing', fields: {} }])).toBe('deleted');
      expect(await database.getDataFromLocalDb({})).toMatchObject({ docs: [{ _id: id }] });
      stored(await database.writeTogether([{ create }, { remove: id }, { remove: 'missing' }]));
      expect(await database.getDataFromLocalDb({})).toMatchObject({ docs: [{ _id: create._id }] });
    });
  });

  it('stores a record as it was when the write was asked for', async () => {
    const { database } = setUp();
    const ship: Ship = { type: 'ship', name: 'Aurora' };
    const creation = database.createDocument(ship);
    ship.name = 'Borealis';
    expect(await database.getRecordById(stored(await creation).id)).toMatchObject({ name: 'Aurora' });
  });

  it('loses nothing when several change one document at the same time', async () => {
    const { database, engine } = setUp();
    const { id } = stored(await database.createDocument({ type: 'ship', inspections: [] } as Ship));
    const add = (inspection: string) =>
      database.changeDocument<Ship>(id, ({ inspections = [] }) => ({ inspections: [...inspections, inspection] }));

    // Another writer, such as a synchronisation, comes between the reading and the writing of the first change.
    const read = engine.find.bind(engine);
    vi.spyOn(engine, 'find').mockImplementationOnce(async (selector) => {
      const found = await read(selector);
      await engine.put({ ...found[0], name: 'Aurora' } as Ship);
      return found;
    });
    (await Promise.all([add('a'), add('b'), add('c')])).forEach(stored);
    expect(await database.getRecordById(id)).toMatchObject({ name: 'Aurora', inspections: ['a', 'b', 'c'] });
  });

  describe('the copy', () => {
    it('keeps the place of a changed document and puts a new one last', async () => {
      const { database, engine } = setUp();
      await engine.put({ _id: 'b', type: 'ship', name: 'b' } as Ship);
      await engine.put({ _id: 'a', type: 'ship', name: 'a' } as Ship);
      await engine.put({ _id: 'c', type: 'ship', name: 'c' } as Ship);
      expect(database.allDbRecord).toEqual([]);
      expect(await database.prepareGlobalData()).toBe('true');
      expect(await database.prepareGlobalData()).toBeUndefined();
      expect(namesOf(database.allDbRecord)).toEqual(['a', 'b', 'c']);

      await database.changeDocument<Ship>('a', { name: 'A' });
      stored(await database.createDocument({ _id: '0', type: 'ship', name: 'new' } as Ship));
      await remove(database, 'b');
      expect(namesOf(database.allDbRecord)).toEqual(['A', 'c', 'new']);
      await database.getAllRecordForSync();
      expect(namesOf(database.allDbRecord)).toEqual(['new', 'A', 'c']);
    });

    it('holds what others wrote once it is up to date', async () => {
      const { database, engine } = setUp();
      await database.prepareGlobalData();
      await engine.put({ _id: 'pulled', type: 'ship' });
      expect(database.allDbRecord).toHaveLength(0);
      await database.bringCopyUpToDate();
      expect(database.allDbRecord).toHaveLength(1);
    });

    it('follows what another window stores', async () => {
      const { database, engine } = setUp();
      await database.prepareGlobalData();
      const { database: other } = setUp(engine);
      await other.prepareGlobalData();
      stored(await other.createDocument({ type: 'ship' }));
      await vi.waitFor(() => expect(database.allDbRecord).toHaveLength(1));
    });

    it('misses no change that is made while it is read', async () => {
      const { database, engine } = setUp();
      for (let number = 0; number < 20; number++) await engine.put({ _id: `${number}`, type: 'ship' });
      const read = engine.read.bind(engine);
      vi.spyOn(engine, 'read').mockImplementationOnce(async (ids) => {
        const documents = await read(ids);
        stored(await database.changeDocument<Ship>('0', { name: 'changed' }));
        await remove(database, '1');
        stored(await database.createDocument({ _id: 'new', type: 'ship' }));
        return documents;
      });
      expect(await database.getAllRecordForSync()).toBe('true');
      expect(database.allDbRecord).toHaveLength(20);
      expect(database.documents.read(['0', '1', 'new'])).toMatchObject([{ name: 'changed' }, { _id: 'new' }]);
    });

    it('stays as it is when the store can not be read', async () => {
      const { database, engine } = setUp();
      stored(await database.createDocument({ type: 'ship' }));
      const refusal = vi.spyOn(engine, 'changes').mockRejectedValue(new Error('unreadable'));
      expect(await database.prepareGlobalData()).toBe('false');
      refusal.mockRestore();
      await database.prepareGlobalData();
      vi.spyOn(engine, 'changes').mockRejectedValue(new Error('unreadable'));
      expect(await database.getAllRecordForSync()).toBe('false');
      expect(database.allDbRecord).toHaveLength(1);
    });
  });
});
