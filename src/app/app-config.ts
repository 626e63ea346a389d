import { ApplicationConfig, provideZonelessChangeDetection } from '@angular/core';
import { provideIonicAngular } from '@ionic/angular';
import { PAGE_LOADER } from '../providers/navigation/navigation';
import { PAGE_REGISTRY } from './page-registry';

export const appConfig: ApplicationConfig = {
  providers: [
    provideZonelessChangeDetection(),
    provideIonicAngular({
      mode: 'md',
      useSetInputAPI: true,
      innerHTMLTemplatesEnabled: true,
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    { provide: PAGE_LOADER, useValue: (name: keyof typeof PAGE_REGISTRY) => PAGE_REGISTRY[name].load() },
  ],
};
