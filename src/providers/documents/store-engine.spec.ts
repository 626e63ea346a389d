import { NO_SPACE } from './refusals';
import { StoreEngine } from './store-engine';

describe('StoreEngine', () => {
  afterEach(() => vi.restoreAllMocks());

  it('says when there is no space, still answers, and stores again as soon as there is some', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const engine = new StoreEngine('full');
    await engine.put({ _id: 'before', type: 'ship' });
    const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore) {
      (this.transaction as unknown as { _abort: (error: string) => void })._abort(NO_SPACE);
      return {} as IDBRequest<IDBValidKey>;
    });
    const ids = async () => (await engine.find({ type: 'ship' })).map(({ _id }) => _id);
    await expect(engine.write([{ _id: 'refused', type: 'ship' }])).rejects.toMatchObject({ name: NO_SPACE });
    await expect(engine.put({ _id: '_local/note', type: 'note' })).rejects.toMatchObject({ name: NO_SPACE });
    expect(await ids()).toEqual(['before']);
    put.mockRestore();
    await engine.write([{ _id: 'after', type: 'ship' }]);
    expect(await ids()).toEqual(['after', 'before']);
  });

  it('follows what another window stores', async () => {
    const [engine, other] = [new StoreEngine('two'), new StoreEngine('two')];
    for (const _id of ['b', 'a']) await other.put({ _id, type: 'ship' });
    expect(await engine.find({ type: 'ship' })).toHaveLength(2);
    const { position } = await engine.changes();
    await other.put({ _id: 'c', type: 'ship' });
    const [first] = await engine.find({ _id: 'a' });
    await other.write([{ _id: first._id, _rev: first._rev, _deleted: true }]);
    expect(await engine.changes(position)).toMatchObject({ ids: ['c', 'a'] });
    expect(await engine.read(['c', 'a'])).toMatchObject([{ _id: 'c' }]);
  });
});
