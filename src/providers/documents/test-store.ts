import { expose, wrap } from 'comlink';
import { ReplicatingStore } from '../store/replicating-store';
import type { Store } from '../store/open-store';

/** For tests: reaches the engine as if it ran in a worker, so that both sides have records of their own. */
export function reach(engine: ReplicatingStore): Store {
  const { port1, port2 } = new MessageChannel();
  expose(engine, port1);
  return wrap<ReplicatingStore>(port2);
}
