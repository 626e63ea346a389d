import { ApplicationConfig, provideZonelessChangeDetection } from '@angular/core';
import { provideIonic } from './ionic';
import { PAGE_LOADER } from '../providers/screen/navigation';
import { createPageLoader } from './page-loader';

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
    { provide: PAGE_LOADER, useFactory: createPageLoader },
  ],
};
