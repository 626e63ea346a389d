import { readdir, readFile } from 'node:fs/promises';
import { NON_ZL_SHIP } from '../../src/models/app-constants/document-types';
import { Status } from '../../src/models/app-constants/status';
import { hashPassword, type ShipNumbers } from '../accounts.ts';
import { type Buckets, TICKER_KEY } from '../buckets.ts';
import type { Database, NonQualifiedUser } from '../database.ts';
import { textPdf } from '../text-pdf.ts';
import { fileName } from './files.ts';
import { FLEET } from './fleet.ts';
import { inspectionDocuments, SUPPORTING_DOCUMENTS } from './inspections.ts';
import { REPORTS, reportTitle } from './reports.ts';
import { inspectionId, isClosed, SAMPLE_INSPECTIONS } from './sample-inspections.ts';
import { LIBRARY_DOCUMENT, shipDocuments, userProfile } from './ships.ts';
import { SAMPLE_PASSWORD, SAMPLE_USERS, type SampleUser } from './users.ts';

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
  await documents.save(SAMPLE_USERS.map(userProfile));
  for (const user of SAMPLE_USERS.filter(isNonQualified)) {
    const entry: NonQualifiedUser = {
      username: user.username,
      status: Status.ACTIVE,
      user_type_qualif: user.roles,
    };
    await nonQualifiedUsers.put(user.username, entry);
  }
  const password = await hashPassword(SAMPLE_PASSWORD);
  await accounts.batch(
    SAMPLE_USERS.map(({ username, fullname, email, userType, doUser, qualifications, company }) => ({
      type: 'put',
      key: username,
      value: { username, fullname, email, userType, doUser, qualifications, password, ships: shipsOf(company) },
    })),
  );
}

function isNonQualified({ userType, qualifications }: SampleUser): boolean {
  return userType === 'ZL_NONEXCLUSIVE_USER' && qualifications.length === 0;
}

function shipsOf(company: SampleUser['company']): ShipNumbers[] {
  return FLEET.filter(({ owner }) => owner === company).map(({ imoNumber, registerNumber }) => ({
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
