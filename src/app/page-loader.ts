import { Injector, Type, inject } from '@angular/core';
import { AppConstants } from '../models/app-constants';
import type { PageName } from '../models/page-parameters';
import { AppManagerProvider } from '../providers/screen/app-manager';
import { PAGE_REGISTRY } from './page-registry';

/** Fetches pages by name. In a browser without a connection a page may be out of reach: the user is told. */
export function createPageLoader(): (name: PageName) => Promise<Type<unknown> | undefined> {
  const injector = inject(Injector);
  return async (name) => {
    try {
      return await PAGE_REGISTRY[name].load();
    } catch {
      injector.get(AppManagerProvider).showFailure(AppConstants.ErrorMessage.SLOW_INTERNET);
      return undefined;
    }
  };
}
