import { readdir, readFile } from 'node:fs/promises';
import { NON_ZL_SHIP } from '../../src/models/app-constants/document-types';
import { hashPassword, type ShipNumbers } from '../accounts.ts';
import { type Buckets, TICKER_KEY } from '../buckets.ts';
import type { Database } from '../database.ts';
import { newProfile } from '../ship-assignments.ts';
import { textPdf } from '../text-pdf.ts';
import { fileName } from './files.ts';
import { FLEET, shipChannel } from './fleet.ts';
import { inspectionDocuments, SUPPORTING_DOCUMENTS } from './inspections.ts';
import { NEW_SHIPS } from './new-ships.ts';
import { REPORTS, reportTitle } from './reports.ts';
import { inspectionId, isClosed, SAMPLE_INSPECTIONS } from './sample-inspections.ts';
import { LIBRARY_DOCUMENT, shipDocuments } from './ships.ts';
import { SAMPLE_PASSWORD, SAMPLE_USERS, type SampleUser } from './users.ts';
import { daysAgo } from './values.ts';

const PICTURES = new URL('pictures/', import.meta.url);

const NO_MAINTENANCE = { isTickerEnable: false, ticker_message: '', isPlanned: false, planned_message: '' };

/** Fills an empty server. The accounts come last: a server without accounts seeds again. */
export async function seedSampleData(database: Database, buckets: Buckets): Promise<void> {
  await seedFiles(buckets);
  await database.documents.save([
    ...FLEET.flatMap((ship) => {
      const inspections = SAMPLE_INSPECTIONS.filter((inspection) => inspection.ship === ship);
      return shipDocuments(ship, inspections.map(inspectionId));
    }),
    ...SAMPLE_INSPECTIONS.flatMap(inspectionDocuments),
  ]);
  await seedUsers(database);
}

/** The people alone, with their profiles and ships but without any ship's documents. */
export async function seedUsers({ accounts, documents, nonQualifiedUsers }: Database): Promise<void> {
  await documents.save(
    SAMPLE_USERS.map(({ username, worksOn }) => {
      const ships = FLEET.filter(({ name }) => worksOn.includes(name));
      return newProfile(username, ships.map(shipChannel), daysAgo(420));
    }),
  );
  await nonQualifiedUsers.batch(
    SAMPLE_USERS.flatMap(({ username, roles, admission }) =>
      admission === undefined
        ? []
        : [{ type: 'put', key: username, value: { username, status: admission, user_type_qualif: roles } }],
    ),
  );
  const password = await hashPassword(SAMPLE_PASSWORD);
  await accounts.batch(
    SAMPLE_USERS.map(({ username, fullname, email, userType, doUser, qualifications, company }) => ({
      type: 'put',
      key: username,
      value: { username, fullname, email, userType, doUser, qualifications, password, ships: shipsOf(company) },
    })),
  );
}

/** The ships that a company owns or runs, those included that nobody has set up yet. */
function shipsOf(company: SampleUser['company']): ShipNumbers[] {
  const ships = [...FLEET, ...NEW_SHIPS].filter(({ owner, manager }) => company && [owner, manager].includes(company));
  return ships.map(({ imoNumber, registerNumber }) => ({
    imoNumber,
    registerNumber: registerNumber === NON_ZL_SHIP ? '' : registerNumber,
  }));
}

async function seedFiles({ uploads, maintenance }: Buckets): Promise<void> {
  await maintenance.write(TICKER_KEY, JSON.stringify(NO_MAINTENANCE, undefined, 2));
  for (const title of [...SUPPORTING_DOCUMENTS, LIBRARY_DOCUMENT]) {
    await uploads.write(`general_arrangements/${fileName(title)}`, textPdf(title, ['Sample document']));
  }
  for (const inspection of SAMPLE_INSPECTIONS.filter(isClosed)) {
    for (const title of Object.values(REPORTS).map((name) => reportTitle(inspection, name))) {
      await uploads.write(`reports/${fileName(title)}`, textPdf(title, ['Sample report']));
    }
  }
  for (const name of await readdir(PICTURES).catch(() => [])) {
    const content = new Uint8Array(await readFile(new URL(name, PICTURES)));
    if (name.endsWith('.pdf')) {
      await uploads.write(`general_arrangements/${name}`, content);
    } else {
      await uploads.write(`app_images/${name}`, content);
      await uploads.write(`app_images/app_thumbnails/thumb_${name}`, content);
    }
  }
}
