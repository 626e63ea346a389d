import { ReceivingStore } from './receiving-store';
import type { Revision } from './revision-graph';

class Device extends ReceivingStore {
  /** Happens once, as soon as something has been stored. */
  meanwhile?: () => Promise<unknown>;

  async arrive(_id: string, ...ids: string[]): Promise<void> {
    const start = ids.length;
    await this.storeArriving([{ _id, _rev: `${start}-${ids[0]}`, _revisions: { start, ids } }]);
  }

  bring(revision: Revision): Promise<void> {
    return this.store([revision]);
  }

  protected override async storeNow(revisions: readonly Revision[]): Promise<void> {
    await super.storeNow(revisions);
    const { meanwhile } = this;
    this.meanwhile = undefined;
    await meanwhile?.();
  }
}

it('misses nothing that the user saves while just as many documents arrive', async () => {
  const device = new Device('arriving');
  await device.find({});
  device.meanwhile = async () => {
    await device.find({});
    await device.put({ _id: 'own', type: 'history' });
  };
  await device.arrive('theirs', 'a');
  expect((await device.find({})).map(({ _id }) => _id)).toEqual(['own', 'theirs']);
});

it('takes nothing older for the newest that another window has brought meanwhile', async () => {
  const [device, otherWindow] = [new Device('shared'), new Device('shared')];
  await device.find({});
  await otherWindow.arrive('theirs', 'b', 'a');
  await device.arrive('theirs', 'a');
  expect(await device.find({})).toMatchObject([{ _rev: '2-b' }]);
});

it('stores what belongs together whole or not at all, whatever arrives meanwhile', async () => {
  const device = new Device('together');
  for (let delay = 0; delay < 30; delay++) {
    const ids = [`a${delay}`, `b${delay}`];
    const created = await device.write(ids.map((_id) => ({ _id, type: 'history' })));
    const [a = '', b = ''] = created.map((result) => (result === 'conflict' ? '' : result.rev));
    const writing = device.write([a, b].map((_rev, index) => ({ _id: ids[index], _rev, type: 'history' })));
    for (let turn = 0; turn < delay; turn++) await new Promise(setImmediate);
    await device.bring({ _id: ids[1], _rev: '2-f', _revisions: { start: 2, ids: ['f', b.slice(2)] } });
    const refused = (await writing).filter((result) => result === 'conflict');
    expect([0, 2], `after ${delay} turns`).toContain(refused.length);
  }
});
