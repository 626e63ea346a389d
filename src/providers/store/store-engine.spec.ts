import { locks } from 'node:worker_threads';
import { NO_SPACE } from './refusals';
import { StoreEngine } from './store-engine';

describe('StoreEngine', () => {
  afterEach(() => {
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });

  it.each([
    ['at once', NO_SPACE],
    ['when it is opened again', 'UnknownError'],
  ])('stores again once there is space, of which the browser tells %s', async (name, error) => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const engine = new StoreEngine(name);
    await engine.put({ _id: 'before', type: 'ship' });
    await engine.find({});
    const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore) {
      (this.transaction as unknown as { _abort: (error: string) => void })._abort(error);
      return {} as IDBRequest<IDBValidKey>;
    });
    const open = vi.spyOn(indexedDB, 'open').mockImplementation(() => {
      const request = {} as IDBOpenDBRequest;
      const target = { error: { message: 'Encountered full disk while opening backing store.' } };
      setTimeout(() => request.onerror?.({ target } as unknown as Event));
      return request;
    });
    const ids = async () => (await engine.find({ type: 'ship' })).map(({ _id }) => _id);
    await expect(engine.write([{ _id: 'refused', type: 'ship' }])).rejects.toMatchObject({ name: NO_SPACE });
    await expect(engine.put({ _id: '_local/note', type: 'note' })).rejects.toMatchObject({ name: NO_SPACE });
    expect(await ids()).toEqual(['before']);
    put.mockRestore();
    open.mockRestore();
    await engine.write([{ _id: 'after', type: 'ship' }]);
    expect(await ids()).toEqual(['after', 'before']);
  });

  it('stores what belongs together whole or not at all, whatever another window stores meanwhile', async () => {
    vi.stubGlobal('navigator', { locks });
    const [engine, other] = [new StoreEngine('windows'), new StoreEngine('windows')];
    for (let delay = 0; delay < 30; delay++) {
      const created = await engine.write(['a', 'b'].map((name) => ({ _id: name + delay, type: 'ship' })));
      const next = created.map((result) => ({
        ...(result !== 'conflict' && { _id: result.id, _rev: result.rev }),
        type: 'ship',
      }));
      const writing = engine.write(next);
      for (let turn = 0; turn < delay; turn++) await new Promise(setImmediate);
      await other.write(next.slice(1));
      const refused = (await writing).filter((result) => result === 'conflict');
      expect([0, 2], `after ${delay} turns`).toContain(refused.length);
    }
  });

  it('waits for no window that has gone in the middle of its turn', async () => {
    vi.stubGlobal('navigator', { locks });
    void locks.request('writing left', () => new Promise(() => undefined)).catch(() => undefined);
    vi.spyOn(AbortSignal, 'timeout').mockReturnValueOnce(AbortSignal.timeout(50));
    const engine = new StoreEngine('left');
    for (const _id of ['a', 'b']) expect(await engine.write([{ _id, type: 'ship' }])).toMatchObject([{ id: _id }]);
  });

  it('stores nothing in part when several windows have waited for one that has gone', async () => {
    vi.stubGlobal('navigator', { locks });
    void locks.request('writing gone', () => new Promise(() => undefined)).catch(() => undefined);
    const timeout = AbortSignal.timeout.bind(AbortSignal);
    vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout(50));
    const writes = ['a', 'b'].map((own) =>
      new StoreEngine('gone').write([own, 'shared'].map((_id) => ({ _id, type: 'ship' }))),
    );
    const refusals = (await Promise.all(writes)).map((results) => results.filter((result) => result === 'conflict'));
    expect(refusals.map(({ length }) => length).sort()).toEqual([0, 2]);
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
