import { ApplicationConfig, provideZonelessChangeDetection } from '@angular/core';
import { provideIonic } from './ionic';
import { PAGE_LOADER } from '../providers/navigation/navigation';
import { PAGE_REGISTRY } from './page-registry';

export const appConfig: ApplicationConfig = {
  providers: [
    provideZonelessChangeDetection(),
    provideIonic({
      mode: 'md',
      useSetInputAPI: true,
      innerHTMLTemplatesEnabled: true,
      hardwareBackButton: true,
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    { provide: PAGE_LOADER, useValue: (name: keyof typeof PAGE_REGISTRY) => PAGE_REGISTRY[name].load() },
  ],
};
