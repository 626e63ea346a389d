import { ReplicatingStore } from './replicating-store';
import type { Database } from './store-engine';

const server = { url: 'http://localhost/gateway', username: 'emil', password: '' };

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

/** Takes everything, and keeps the devices' notes; the list holds the ids of what has come. */
function serve(): readonly string[] {
  const sent: string[] = [];
  const notes = new Map<string, object>();
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
    const { docs, ...note } = JSON.parse(String(request?.body ?? '{}')) as { docs?: { _id: string }[] };
    if (request?.method === 'GET') return Response.json(notes.get(String(address)) ?? {});
    if (!docs) notes.set(String(address), note);
    sent.push(...(docs ?? []).map(({ _id }) => _id));
    return Response.json(docs ? [] : { rev: '1' });
  });
  return sent;
}

it('sends what another window has saved, and left, while this one opened', async () => {
  const sent = serve();
  for (let request = 1; request < 8; request++) {
    const other = new ReplicatingStore(`opening-${request}`);
    await other.write([{ _id: 'early', type: 'history' }]);
    let requests = 0;
    const opened = new (class extends ReplicatingStore {
      protected override async use<T>(ask: (database: Database) => Promise<T>, isSecondAttempt?: boolean): Promise<T> {
        const answer = await super.use(ask, isSecondAttempt);
        if (++requests === request) await other.write([{ _id: `during ${request}`, type: 'history' }]);
        return answer;
      }
    })(`opening-${request}`);
    for (const run of ['first', 'second']) await opened.push(server, () => undefined, run);
    expect(sent).toContain(`during ${request}`);
  }
});

it('leaves a merge to devices that know more for some runs, however often each of them sends', async () => {
  serve();
  const store = new ReplicatingStore('patient');
  const branch = (hash: string) => ({ _id: 's', _rev: `2-${hash}`, _revisions: { start: 2, ids: [hash, 'lost'] } });
  await store.takeBack([branch('a'), branch('b')]);
  const isLeftAfter = async (runs: string) => {
    for (const run of runs) await store.push(server, () => undefined, run);
    return '_conflicts' in ((await store.get('s', { conflicts: true })) ?? {});
  };
  expect(await isLeftAfter('111222333444')).toBe(true);
  expect(await isLeftAfter('56')).toBe(false);
});
