import { StoreEngine } from './store-engine';

describe('StoreEngine', () => {
  afterEach(() => vi.restoreAllMocks());

  it('goes on storing after the device had no space for a document', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const engine = new StoreEngine('full');
    await engine.put({ _id: 'before', type: 'ship' });
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementationOnce(() => {
      throw new DOMException('No space', 'QuotaExceededError');
    });
    await expect(engine.write([{ _id: 'refused', type: 'ship' }])).rejects.toThrow();
    expect(await engine.put({ _id: 'after', type: 'ship' })).toMatchObject({ ok: true });
    expect((await engine.find({ type: 'ship' })).map(({ _id }) => _id)).toEqual(['after', 'before']);
  });

  it('follows what another window stores', async () => {
    const [engine, other] = [new StoreEngine('two'), new StoreEngine('two')];
    for (const _id of ['b', 'a']) await other.put({ _id, type: 'ship' });
    expect(await engine.find({ type: 'ship' })).toHaveLength(2);
    const { position } = await engine.changes();
    await other.put({ _id: 'c', type: 'ship' });
    const [first] = await engine.find({ _id: 'a' });
    await other.remove(first);
    expect(await engine.changes(position)).toMatchObject({ ids: ['c', 'a'] });
    expect(await engine.read(['c', 'a'])).toMatchObject([{ _id: 'c' }]);
  });
});
