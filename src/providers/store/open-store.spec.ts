import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { type Store, StoreConnection } from './open-store';

it('keeps none of its answers: each synchronisation reads the documents of all photos', async () => {
  setFlagsFromString('--expose-gc');
  const collectGarbage = runInNewContext('gc') as () => void;
  const connection = new StoreConnection(async () => ({}) as Store);
  const ask = async () => new WeakRef(await connection.request(async () => ({ found: 'documents' })));
  const answer = await ask();
  const isKept = () => {
    collectGarbage();
    return answer.deref() !== undefined;
  };
  await expect.poll(isKept).toBe(false);
  await connection.request(async () => 'The connection is still in use.');
});
