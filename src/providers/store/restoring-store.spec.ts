import PouchDB from 'pouchdb-browser';
import type { NewDocument } from '../../models/document';
import type { StoreDocument } from './document-copy';
import { isRefused } from './refusals';
import { Write, nextRevisions, stepOf } from './writes';
import { successorOf } from './merging-store';
import { RestoringStore } from './restoring-store';
import type { Leaf } from './revision-graph';

let stores = 0;

/** What devices have in common: it keeps what they send, and settles nothing. */
class Server {
  readonly database = new PouchDB(`server-${stores++}`);
}

class Device extends RestoringStore {
  constructor(
    private readonly server: Server,
    private readonly storeName = `device-${stores++}`,
  ) {
    super(storeName);
  }

  /** As when the system has ended the application. */
  restart(): Device {
    return new Device(this.server, this.storeName);
  }

  /** A synchronisation that is cut off before the device has made one of what came. */
  async receive(): Promise<void> {
    await this.use((database) => database.replicate.from(this.server.database));
  }

  async save(...writes: Write[]): Promise<void> {
    const steps = writes.map(stepOf);
    const revisions = nextRevisions(steps, await this.find({ _id: { $in: steps.map(({ id }) => id) } }));
    if (isRefused(revisions)) throw new Error(revisions);
    await this.write(revisions);
  }

  async pull(): Promise<void> {
    await this.receive();
    await this.restorePlaces();
  }

  async push(): Promise<void> {
    await this.mergeBranches();
    await this.use((database) => database.replicate.to(this.server.database));
    this.lookAgain();
  }

  async forget(): Promise<void> {
    await this.forgetOldRevisions(() => true);
  }

  async bring(...revisions: Leaf[]): Promise<void> {
    await this.store(revisions);
  }

  /** As when a server that keeps one line of revisions has refused another one. */
  async giveIn(server: Leaf): Promise<void> {
    await this.continueFrom(server);
  }
}

async function exchange(...devices: Device[]): Promise<void> {
  for (const device of [...devices, ...devices]) {
    await device.pull();
    await device.push();
  }
}

const create = (record: object) => ({ create: record as NewDocument, parent: 'i' });
const change = (id: string, fields: Partial<StoreDocument>): Write => ({ change: id, fields });

describe('RestoringStore', () => {
  let [a, b, c]: Device[] = [];

  beforeEach(() => {
    const server = new Server();
    [a, b, c] = [new Device(server), new Device(server), new Device(server)];
  });

  async function everywhere(id: string): Promise<StoreDocument | undefined> {
    await exchange(a, b, c);
    const [document, ...others] = await Promise.all([a, b, c].map((device) => device.get(id, { conflicts: true })));
    expect(others).toEqual([document, document]);
    expect(document?.['_conflicts']).toBeUndefined();
    return document;
  }

  it('keeps what several have changed in a record', async () => {
    await a.save(create({ _id: 's', type: 'sample_check', qrcode: '', laboratory: '', photos: [] }));
    await exchange(a, b, c);
    await a.save(change('s', { qrcode: 'QR', display_uid: '7' }));
    await b.save(change('s', { laboratory: 'L' }));
    await c.save(change('s', { photos: ['p'] }));
    expect(await everywhere('s')).toMatchObject({ qrcode: 'QR', display_uid: '7', laboratory: 'L', photos: ['p'] });
  });

  it('never brings back what somebody has seen and replaced', async () => {
    await a.save(create({ _id: 's', type: 'ship', flag: 'old', inspections: [] }));
    await exchange(a, b, c);
    await a.save(change('s', { name: 'Aurora' }));
    await b.save(change('s', { flag: 'seen', inspections: ['seen'] }));
    await b.push();
    await a.pull();
    await a.save(change('s', { flag: 'new', inspections: [] }));
    await b.save(change('s', { port: 'Oslo' }));
    expect(await everywhere('s')).toMatchObject({ name: 'Aurora', port: 'Oslo', flag: 'new', inspections: [] });
  });

  it('deletes no work that the user has not seen', async () => {
    await a.save(create({ _id: 's', type: 'ship' }));
    await exchange(a, b);
    await a.save(change('s', { name: 'Aurora' }));
    await b.save(change('s', { port: 'Oslo' }));
    await b.push();
    await a.receive();
    const device = a.restart();
    const [seen] = await device.find({ _id: 's' });
    expect(await device.write([{ _id: 's', _rev: seen._rev, _deleted: true }])).toEqual(['conflict']);
    expect(await device.find({ _id: 's' })).toMatchObject([{ name: 'Aurora', port: 'Oslo' }]);
  });

  it('keeps no more old revisions than it needs', async () => {
    await a.save(create({ _id: 's', type: 'ship' }));
    const { _rev: rev } = (await a.get('s')) as StoreDocument;
    for (let number = 0; number < 40; number++) await a.save(change('s', { number }));
    await a.push();
    expect(await a.get('s', { rev })).toBeDefined();
    await a.forget();
    expect(await a.get('s', { rev })).toBeUndefined();
    await b.pull();
    await a.save(change('s', { name: 'Aurora' }));
    await b.save(change('s', { port: 'Oslo' }));
    expect(await everywhere('s')).toMatchObject({ name: 'Aurora', port: 'Oslo', number: 39 });
  });

  it('merges by the times of the fields what nobody can compare any more', async () => {
    await a.save(create({ _id: 's', type: 'ship', flag: 'old' }));
    await exchange(a, b);
    for (let number = 0; number < 25; number++) {
      await a.save(change('s', { of_a: number, flag: 'earlier' }));
      await b.save(change('s', { of_b: number, flag: number ? 'later' : 'as early' }));
    }
    for (const device of [a, b]) {
      await device.push();
      await device.forget();
    }
    expect(await everywhere('s')).toMatchObject({ of_a: 24, of_b: 24, flag: 'later' });
  });

  it('merges in the end, too, what no device has all for', async () => {
    const server = new Server();
    const device = new Device(server);
    const branch = (name: string) => ({ _id: 's', _rev: `2-${name}`, _revisions: { start: 2, ids: [name, 'gone'] } });
    const branches = ['flag', 'port'].map((name) => ({ ...branch(name), type: 'ship', [name]: 'new' }));
    await server.database.bulkDocs(branches, { new_edits: false });
    await exchange(device);
    expect(await device.find({ flag: 'new', port: 'new' })).toEqual([]);
    await exchange(device);
    await exchange(device);
    expect(await device.find({ flag: 'new', port: 'new' })).toHaveLength(1);
  });

  it('keeps what follows the server when another window has merged the same meanwhile', async () => {
    const leafOf = (fields: object, ...ids: string[]) => {
      const revision = { _rev: `${ids.length}-${ids[0]}`, _revisions: { start: ids.length, ids } };
      return { _id: 's', type: 'ship', ...revision, ...fields } as unknown as Leaf;
    };
    const [server, merged] = [leafOf({}, 'a'), leafOf({ flag: 'new' }, 'c', 'b')];
    const ofOther = successorOf(server, merged);
    await a.bring(server, merged, ofOther, successorOf(ofOther, { _deleted: true, merged_into: merged._rev }));
    await a.giveIn(server);
    expect(await a.find({ flag: 'new' })).toHaveLength(1);
  });

  it('makes one of documents that were created apart', async () => {
    await a.save(create({ _id: 'p', type: 'user_profile', user_channels: ['SHIP_1'], username: '' }));
    await b.save(create({ _id: 'p', type: 'user_profile', user_channels: ['SHIP_2'], username: 'emil' }));
    await c.save(create({ _id: 'p', type: 'user_profile', user_channels: 'SHIP_1,SHIP_3', username: '' }));
    const profile = await everywhere('p');
    expect(profile).toMatchObject({ username: 'emil' });
    expect((profile?.['user_channels'] as string[]).sort()).toEqual(['SHIP_1', 'SHIP_2', 'SHIP_3']);
  });

  it('brings a material back into a list that a server has written as one text', async () => {
    await a.save(
      create({ _id: 'm', type: 'expected_hazard', location_id: 'l' }),
      create({ _id: 'l', type: 'location', expected_hazard_materials: 'other, another' }),
    );
    await exchange(a, b);
    await a.save({ remove: 'm' });
    await b.save(change('m', { comment: 'rusty' }));
    expect(await everywhere('l')).toMatchObject({ expected_hazard_materials: ['other', 'another', 'm'] });
  });

  describe('when a location has been deleted', () => {
    const materials = ['m1', 'm2'].map((_id) => ({ _id, type: 'expected_hazard', location_id: 'l', name: _id }));

    beforeEach(async () => {
      await a.save(
        ...materials.map(create),
        create({ _id: 'l', type: 'location', inspection_id: 'i', expected_hazard_materials: ['m1', 'm2'] }),
        create({ _id: 'old', type: 'sample_check', hazard_id: 'm1' }),
      );
      await exchange(a, b, c);
      await a.save({ remove: 'm1' }, { remove: 'm2' }, { remove: 'l' });
    });

    it('it stays deleted, and the checks that it has left behind stay where they are', async () => {
      expect(await everywhere('l')).toBeUndefined();
      expect(await everywhere('old')).toBeDefined();
    });

    it.each([
      ['a check', create({ _id: 'new', type: 'visual_check', hazard_id: 'm2' }), 'm2'],
      ['a result of an old check', create({ _id: 'new', type: 'lab_result', sample_check_id: 'old' }), 'm1'],
      ['an old check', change('old', { qrcode: 'QR' }), 'm1'],
      ['a material', change('m2', { comment: 'rusty' }), 'm2'],
    ])('it comes back for the sake of %s on which others worked', async (_, work, material) => {
      await b.save(work);
      expect(await everywhere('l')).toMatchObject({ expected_hazard_materials: [material] });
      expect(await everywhere(material)).toMatchObject({ name: material });
      expect(await everywhere(material === 'm1' ? 'm2' : 'm1')).toBeUndefined();
    });

    it('it keeps what others have made of it, without the materials that are gone', async () => {
      await b.save(change('l', { deck: '5' }));
      expect(await everywhere('l')).toMatchObject({ deck: '5', expected_hazard_materials: [] });
    });
  });
});
