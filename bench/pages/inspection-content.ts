import '@angular/compiler';
import type { Injector } from '@angular/core';
import PouchDB from 'pouchdb-browser';
import { FOLDERS } from '../../src/models/app-constants/device';
import { DbHelperProvider } from '../../src/providers/documents/db-helper';
import { InspectionLocationsProvider } from '../../src/providers/inspections/inspection-locations';
import { filterGroups } from '../../src/providers/inspections/location-filter';
import { groupLocations } from '../../src/providers/inspections/location-groups';
import { type Comparison, inWords, time } from './comparison';
import { fleet } from './fleet';
import { INSPECTION, LOCATIONS, largeInspection } from './large-inspection';
import { SHIPS, listShips, startProviders } from './ships';

const STORED = 30_000;
/** The first time is what a user waits for: each round starts anew. */
const ROUNDS = 5;

/** The working screen of a large inspection, built from the copy in memory. */
export async function measure(): Promise<Comparison[]> {
  const database = new PouchDB(FOLDERS.DB_NAME);
  const inspection = largeInspection();
  await database.bulkDocs([...fleet(SHIPS, STORED - inspection.length), ...inspection], { new_edits: false });

  let [listed, opened] = [Infinity, Infinity];
  for (let round = 0; round < ROUNDS; round++) {
    const injector = await startProviders();
    await injector.get(DbHelperProvider).prepareGlobalData();
    listed = Math.min(listed, await time(() => listShips(injector)));
    opened = Math.min(opened, await time(() => openInspection(injector)));
  }
  const name = `opening an inspection of ${LOCATIONS} locations for the first time, against listing ${SHIPS} ships`;
  return [{ name, ratio: opened / listed, limit: 5, detail: `${inWords(opened)} against ${inWords(listed)}` }];
}

async function openInspection(injector: Injector): Promise<void> {
  const contents = injector.get(InspectionLocationsProvider);
  const { locations } = await contents.readContent(INSPECTION, { isMaintenance: false });
  filterGroups(groupLocations(locations), 'Pending');
  if (locations.length !== LOCATIONS) throw new Error(`There are ${locations.length} locations.`);
}
