import { ReplicatingStore } from './replicating-store';

it('sends all that was recorded, also when the connection to the store breaks while it is read', async () => {
  const store = new ReplicatingStore('breaking');
  const written = await store.write(Array.from({ length: 20 }, (_, number) => ({ _id: `${number}`, type: 'history' })));
  const wanted = written.map((result) => (result === 'conflict' ? [] : [result.id, [result.rev]]));
  const { transaction } = IDBDatabase.prototype;
  let requests = 0;
  vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementation(function (this: IDBDatabase, ...given) {
    if (++requests === 10) this.close();
    return transaction.apply(this, given);
  });
  expect(await store.revisions(Object.fromEntries(wanted))).toHaveLength(20);
});
