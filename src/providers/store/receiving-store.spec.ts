import { ReceivingStore } from './receiving-store';
import type { Revision } from './revision-graph';

class Device extends ReceivingStore {
  /** Happens once, as soon as something has been stored. */
  meanwhile?: () => Promise<unknown>;

  async arrive(_id: string, ...ids: string[]): Promise<void> {
    const start = ids.length;
    await this.storeArriving([{ _id, _rev: `${start}-${ids[0]}`, _revisions: { start, ids } }]);
  }

  protected override async store(revisions: readonly Revision[]): Promise<void> {
    await super.store(revisions);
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
