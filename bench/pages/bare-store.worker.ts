import { expose } from 'comlink';
import PouchDB from 'pouchdb-browser';
import type { RemoteDatabase } from '../../src/providers/synchronisation/gateway';

/** PouchDB as it comes, with batches as large as ours. */
class BareStore {
  private readonly database = new PouchDB(crypto.randomUUID());

  async synchronise({ url, ...auth }: RemoteDatabase, pulls: readonly string[][]): Promise<void> {
    const gateway = new PouchDB(url, { auth });
    for (const channels of pulls) {
      const query_params = { channels: channels.join() };
      await this.database.replicate.from(gateway, {
        filter: 'sync_gateway/bychannel',
        query_params,
        batch_size: 1000,
      });
    }
    await this.database.replicate.to(gateway, { batch_size: 1000 });
  }
}

export type { BareStore };

expose(new BareStore());
