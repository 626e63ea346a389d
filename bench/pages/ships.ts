import { type Injector, provideZonelessChangeDetection } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AppConstants } from '../../src/models/app-constants';
import { PAGE_LOADER } from '../../src/providers/screen/navigation';
import { ShipCardsProvider } from '../../src/providers/overview/ship-cards';
import { USER } from './fleet';

export const SHIPS = 300;

/** The application's providers, without its screens. */
export async function startProviders(): Promise<Injector> {
  AppConstants.USERNAME = USER;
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
