import '@angular/compiler';
import { provideZonelessChangeDetection } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular';
import { AppConstants } from '../../src/models/app-constants';
import { DbHelperProvider } from '../../src/providers/documents/db-helper';
import { Events } from '../../src/providers/screen/events';
import { NativeApiProvider } from '../../src/providers/files/native-api';
import { PAGE_LOADER } from '../../src/providers/screen/navigation';
import { StorageProvider } from '../../src/providers/device/storage';
import { Sync1Provider } from '../../src/providers/synchronisation/sync1';

// A page with the store and its synchronisation and nothing else, bundled for their tests only.

const { injector } = await createApplication({
  providers: [
    provideZonelessChangeDetection(),
    provideIonicAngular({ mode: 'md' }),
    { provide: PAGE_LOADER, useValue: () => Promise.reject(new Error('There are no pages here.')) },
  ],
});

const app = {
  constants: AppConstants,
  database: injector.get(DbHelperProvider),
  device: injector.get(NativeApiProvider),
  events: injector.get(Events),
  storage: injector.get(StorageProvider),
  sync: injector.get(Sync1Provider),
};

declare global {
  interface Window {
    app: typeof app;
  }
}

window.app = app;
