import { expose } from 'comlink';
import PouchDB from 'pouchdb-browser';
import { documentsIn } from '../../src/providers/store/bulk-reply';
import type { RemoteDatabase } from '../../src/providers/store/gateway';

/** PouchDB as it comes, with batches as large as ours. */
class BareStore {
  private readonly database = new PouchDB(crypto.randomUUID());

  async synchronise({ url, ...auth }: RemoteDatabase, pulls: readonly string[][]): Promise<void> {
    const gateway = new PouchDB(url, { auth, fetch: fetchWithParts });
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

/** PouchDB doesn't understand a reply in parts, and would ask for each document by itself. */
const fetchWithParts: typeof PouchDB.fetch = async (address, request = {}) => {
  if (!String(address).includes('_bulk_get')) return PouchDB.fetch(address, request);
  (request.headers as Headers).set('Accept', 'multipart/mixed');
  const reply = await PouchDB.fetch(address, request);
  const revisions = documentsIn(await reply.text());
  const results = revisions.map((revision) => ({ id: revision._id, docs: [{ ok: revision }] }));
  return Object.assign(reply, { json: async () => ({ results }) });
};

export type { BareStore };

expose(new BareStore());
