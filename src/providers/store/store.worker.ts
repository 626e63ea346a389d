import { expose } from 'comlink';
import { FOLDERS } from '../../models/app-constants/device';
import { ReplicatingStore } from './replicating-store';

// Browsers report a write before it is on the disk unless they are asked not to. Here "stored" has to hold even when the
// battery drops out a moment later.
const { transaction } = IDBDatabase.prototype;
IDBDatabase.prototype.transaction = function (stores, mode, options) {
  // Nobody has closed it: the page has to help.
  this.onclose = () => postMessage('lost');
  return transaction.call(this, stores, mode, { durability: 'strict', ...options });
};

// In a private window Safari keeps no files, and leaves the transaction open in which PouchDB tries whether it does: the store
// would never open. Refused at once, PouchDB keeps the few files of documents as text.
const { put } = IDBObjectStore.prototype;
IDBObjectStore.prototype.put = function (...record) {
  if (record[0] instanceof Blob) throw new TypeError('Files are kept as text.');
  return put.apply(this, record);
};

/** Holds a lock under the worker's name for as long as it lives: whoever waits for it learns of the worker's end. */
class WorkerStore extends ReplicatingStore {
  override async open(): Promise<void> {
    await new Promise<void>((granted) => {
      if (!navigator.locks) return granted();
      void navigator.locks.request(self.name, () => {
        granted();
        return new Promise(() => undefined);
      });
    });
    await super.open();
  }
}

expose(new WorkerStore(FOLDERS.DB_NAME));
