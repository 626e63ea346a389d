import { type Injector, provideZonelessChangeDetection } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AppConstants } from '../../src/models/app-constants';
import type { NewDocument } from '../../src/models/document';
import { ImageModel } from '../../src/models/pictures/image-model';
import { UserProfileModel } from '../../src/models/session/user-profile-model';
import { ShipAssignmentModel } from '../../src/models/ships/ship-assignment-model';
import { ShipCreationModel } from '../../src/models/ships/ship-creation-model';
import { ShipGeneralDetailsModel } from '../../src/models/ships/ship-general-details-model';
import { PAGE_LOADER } from '../../src/providers/screen/navigation';
import { ShipCardsProvider } from '../../src/providers/ships/ship-cards';

export const SHIPS = 300;

/** The application's providers, without its screens. */
export async function startProviders(): Promise<Injector> {
  const { injector } = await createApplication({
    providers: [
      provideZonelessChangeDetection(),
      provideIonicAngular(),
      { provide: PAGE_LOADER, useValue: () => undefined },
    ],
  });
  return injector;
}

/** Builds the dashboard's list. */
export async function listShips(injector: Injector): Promise<void> {
  const cards = await injector.get(ShipCardsProvider).getDashboadData();
  if (cards.length !== SHIPS) throw new Error(`There are ${cards.length} cards.`);
}

/** The documents of a user who works on all ships. */
export function userWithShips(): NewDocument[] {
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

export function stored<T extends NewDocument>(
  record: T,
  _id: string,
  channels: string,
  fields: Partial<T>,
): NewDocument {
  return Object.assign(record, fields, { _id, uid: _id, _rev: '1-0', channels });
}
