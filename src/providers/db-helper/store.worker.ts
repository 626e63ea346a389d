import { expose } from 'comlink';
import { FOLDERS } from '../../models/app-constants/device';
import { StoreEngine } from './store-engine';

expose(new StoreEngine(FOLDERS.DB_NAME));
