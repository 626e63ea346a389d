import { Injector, Type, inject } from '@angular/core';
import { AppConstants } from '../models/app-constants';
import type { PageName } from '../models/page-parameters';
import { LoginPage } from '../pages/session/login-page';
import { beginAnewWhenReplaced } from '../providers/device/installed-app';
import { AppManagerProvider } from '../providers/screen/app-manager';
import type { PageLoader } from '../providers/screen/navigation';

/** The login comes with the application itself: it is what a new user waits for. */
export async function loadPage(name: PageName): Promise<Type<unknown>> {
  return name === 'LoginPage' ? LoginPage : (await import('./page-registry')).PAGE_REGISTRY[name]();
}

/** Fetches pages by name. In a browser without a connection a page may be out of reach: whoever waits for it is told. */
export function createPageLoader(): PageLoader {
  const injector = inject(Injector);
  return async (name, isAhead) => {
    try {
      return await loadPage(name);
    } catch {
      if (isAhead || (await beginAnewWhenReplaced())) return undefined;
      injector.get(AppManagerProvider).showFailure(AppConstants.ErrorMessage.SLOW_INTERNET);
      return undefined;
    }
  };
}
