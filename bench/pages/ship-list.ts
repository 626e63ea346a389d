import '@angular/compiler';
import PouchDB from 'pouchdb-browser';
import { FOLDERS } from '../../src/models/app-constants/device';
import { compare, type Comparison } from './comparison';
import { fleet } from './fleet';
import { SHIPS, listShips, startProviders, userWithShips } from './ships';

const STORED = 30_000;

/** The dashboard's list, built from the copy in memory. */
export async function measure(): Promise<Comparison[]> {
  const database = new PouchDB(FOLDERS.DB_NAME);
  const ships = userWithShips();
  await database.bulkDocs([...ships, ...fleet(STORED - ships.length)], { new_edits: false });

  const injector = await startProviders();
  const rebuild = () => listShips(injector);
  await rebuild();
  const readStore = () => database.allDocs({ include_docs: true });
  return [
    await compare(`listing ${SHIPS} ships, against reading the ${STORED} stored documents`, 1, rebuild, readStore),
  ];
}
