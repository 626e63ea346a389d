import { expose } from 'comlink';
import { FOLDERS } from '../../models/app-constants/device';
import { ReplicatingStore } from '../synchronisation/replicating-store';

// Browsers report a write before it is on the disk unless they are asked not to. Here "stored" has to hold even when the
// battery drops out a moment later.
const { transaction } = IDBDatabase.prototype;
IDBDatabase.prototype.transaction = function (stores, mode, options) {
  return transaction.call(this, stores, mode, { durability: 'strict', ...options });
};

expose(new ReplicatingStore(FOLDERS.DB_NAME));
