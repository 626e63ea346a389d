import { ApplicationConfig, provideZonelessChangeDetection } from '@angular/core';
import { mdTransitionAnimation } from '@ionic/core/components';
import { provideIonic } from './ionic';
import { PAGE_LOADER } from '../providers/screen/navigation';
import { createPageLoader } from './page-loader';

/** In milliseconds, there as back: until then nothing on the page can be tapped. */
const PAGE_CHANGE = 200;

export const appConfig: ApplicationConfig = {
  providers: [
    provideZonelessChangeDetection(),
    provideIonic({
      mode: 'md',
      // Ionic would fetch it when the first page opens, and hold that page back meanwhile.
      navAnimation: (base, options) => mdTransitionAnimation(base, { ...options, duration: PAGE_CHANGE }),
      useSetInputAPI: true,
      innerHTMLTemplatesEnabled: true,
      hardwareBackButton: true,
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    }),
    { provide: PAGE_LOADER, useFactory: createPageLoader },
  ],
};
