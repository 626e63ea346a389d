import '@angular/compiler';
import type { Injector } from '@angular/core';
import PouchDB from 'pouchdb-browser';
import { FOLDERS } from '../../src/models/app-constants/device';
import { LabResultModel } from '../../src/models/checks/lab-result-model';
import { SampleCheckModel } from '../../src/models/checks/sample-check-model';
import type { NewDocument } from '../../src/models/document';
import { ExpectedHazardMaterialModel } from '../../src/models/locations/expected-hazard-material-model';
import { GeneralDetailsModel, LocationCreateModel } from '../../src/models/locations/location-create-model';
import { HistoryClientModel } from '../../src/models/maintenance/history-client-model';
import { DbHelperProvider } from '../../src/providers/documents/db-helper';
import { InspectionLocationsProvider } from '../../src/providers/inspections/inspection-locations';
import { filterGroups } from '../../src/providers/inspections/location-filter';
import { groupLocations } from '../../src/providers/inspections/location-groups';
import { type Comparison, inWords, time } from './comparison';
import { fleet, stored } from './fleet';
import { SHIPS, listShips, startProviders } from './ships';

const STORED = 30_000;
const LOCATIONS = 300;
const MATERIALS_EACH = 3;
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
  return [{ name, ratio: opened / listed, limit: 1.5, detail: `${inWords(opened)} against ${inWords(listed)}` }];
}

async function openInspection(injector: Injector): Promise<void> {
  const contents = injector.get(InspectionLocationsProvider);
  const { locations } = await contents.readContent('inspection', { isMaintenance: false });
  filterGroups(groupLocations(locations), 'Pending');
  if (locations.length !== LOCATIONS) throw new Error(`There are ${locations.length} locations.`);
}

function largeInspection(): NewDocument[] {
  return Array.from({ length: LOCATIONS }, (_, number) => locationDocuments(`location-${number}`, number)).flat();
}

function locationDocuments(id: string, number: number): NewDocument[] {
  const materials = Array.from({ length: MATERIALS_EACH }, (_, place) => `${id}-${place}`);
  const general_details = Object.assign(new GeneralDetailsModel(), { location_zone: `Zone ${number % 15}` });
  const fields = { inspection_id: 'inspection', expected_hazard_materials: materials, general_details };
  return [stored(new LocationCreateModel(), id, CHANNEL, fields), ...materials.flatMap(materialDocuments)];
}

/** Sampled, analysed, and changed by the client since. */
function materialDocuments(hazard_id: string): NewDocument[] {
  const sample_id = `${hazard_id}-sample`;
  return [
    stored(new ExpectedHazardMaterialModel(), hazard_id, CHANNEL, { inspection_id: 'inspection' }),
    stored(new SampleCheckModel(), sample_id, CHANNEL, { hazard_id }),
    stored(new LabResultModel(), `${hazard_id}-result`, CHANNEL, { sample_check_id: sample_id }),
    stored(new HistoryClientModel(), `${hazard_id}-history`, CHANNEL, { hazard_id, sample_id }),
  ];
}

const CHANNEL = 'INSPECTION_inspection';
