import { expose } from 'comlink';
import { FOLDERS } from '../../models/app-constants/device';
import { ReplicatingStore } from '../replication/replicating-store';

expose(new ReplicatingStore(FOLDERS.DB_NAME));
