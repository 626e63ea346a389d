import '@angular/compiler';
import { provideZonelessChangeDetection } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { provideIonicAngular } from '@ionic/angular';
import { AppConstants } from '../../src/models/app-constants';
import { NativeApiProvider } from '../../src/providers/files/native-api';
import { PAGE_LOADER } from '../../src/providers/screen/navigation';
import { StorageProvider } from '../../src/providers/device/storage';

// A page with the device layer and nothing else, bundled for its tests only.

declare global {
  interface Window {
    device: NativeApiProvider;
    storage: StorageProvider;
  }
}

AppConstants.BASE_URL = '/';
const { injector } = await createApplication({
  providers: [
    provideZonelessChangeDetection(),
    provideIonicAngular({ mode: 'md' }),
    { provide: PAGE_LOADER, useValue: () => Promise.reject(new Error('There are no pages here.')) },
  ],
});
window.storage = injector.get(StorageProvider);
window.device = injector.get(NativeApiProvider);
