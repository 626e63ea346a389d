import '@angular/compiler';
import { provideZonelessChangeDetection } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import PouchDB from 'pouchdb-browser';
import { AppConstants } from '../../src/models/app-constants';
import { FOLDERS } from '../../src/models/app-constants/device';
import type { NewDocument } from '../../src/models/document';
import { ImageModel } from '../../src/models/pictures/image-model';
import { ShipAssignmentModel } from '../../src/models/ships/ship-assignment-model';
import { ShipCreationModel } from '../../src/models/ships/ship-creation-model';
import { ShipGeneralDetailsModel } from '../../src/models/ships/ship-general-details-model';
import { UserProfileModel } from '../../src/models/session/user-profile-model';
import { PAGE_LOADER } from '../../src/providers/screen/navigation';
import { ShipCardsProvider } from '../../src/providers/ships/ship-cards';
import { compare, type Comparison } from './comparison';
import { fleet } from './fleet';

const SHIPS = 300;
const STORED = 30_000;

/** The dashboard's list, built from the copy in memory. */
export async function measure(): Promise<Comparison[]> {
  const database = new PouchDB(FOLDERS.DB_NAME);
  const ships = userWithShips();
  await database.bulkDocs([...ships, ...fleet(STORED - ships.length)], { new_edits: false });

  const { injector } = await createApplication({
    providers: [
      provideZonelessChangeDetection(),
      provideIonicAngular(),
      { provide: PAGE_LOADER, useValue: () => undefined },
    ],
  });
  const shipCards = injector.get(ShipCardsProvider);
  const rebuild = async () => {
    const cards = await shipCards.getDashboadData();
    if (cards.length !== SHIPS) throw new Error(`There are ${cards.length} cards.`);
  };
  await rebuild();
  const readStore = () => database.allDocs({ include_docs: true });
  return [
    await compare(`listing ${SHIPS} ships, against reading the ${STORED} stored documents`, 1, rebuild, readStore),
  ];
}

function userWithShips(): NewDocument[] {
  AppConstants.USERNAME = 'ada';
  const numbers = Array.from({ length: SHIPS }, (_, number) => `ZL${number}`);
  const user_channels = numbers.map((number) => `SHIP_${number}`);
  return [
    stored(new UserProfileModel(), 'profile', 'USERPROFILE_ada', { username: 'ada', user_channels }),
    ...numbers.flatMap(shipDocuments),
  ];
}

function shipDocuments(ship_reg_no: string): NewDocument[] {
  const channel = `SHIP_${ship_reg_no}`;
  const id = `ship-${ship_reg_no}`;
  const general_details = `details-${ship_reg_no}`;
  const ship_photo = `photo-${ship_reg_no}`;
  return [
    stored(new ShipCreationModel(), id, channel, { ship_reg_no, general_details }),
    stored(new ShipGeneralDetailsModel(), general_details, channel, { ship_reg_no, ship_photo, ship_name: id }),
    stored(new ImageModel(), ship_photo, channel, { thumb_remote_url: 'thumb.jpg' }),
    stored(new ShipAssignmentModel(), `assignment-${ship_reg_no}`, channel, { shipid: id }),
  ];
}

function stored<T extends NewDocument>(record: T, _id: string, channels: string, fields: Partial<T>): NewDocument {
  return Object.assign(record, fields, { _id, uid: _id, _rev: '1-0', channels });
}
