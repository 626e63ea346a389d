import { ReceivingStore } from './receiving-store';
import type { Revision } from './revision-graph';

class Device extends ReceivingStore {
  /** Happens once, as soon as something has been stored. */
  meanwhile?: () => Promise<unknown>;

  async arrive(_id: string): Promise<void> {
    await this.storeArriving([{ _id, _rev: '1-a', _revisions: { start: 1, ids: ['a'] }, type: 'history' } as Revision]);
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
  await device.arrive('theirs');
  expect((await device.find({})).map(({ _id }) => _id)).toEqual(['own', 'theirs']);
});
