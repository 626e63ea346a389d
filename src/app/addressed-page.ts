import type { PageName, PageParameters } from '../models/page-parameters';
import { Roles, isDigitalOffice, isStaff } from '../providers/rights/rights';
import { PAGE_ADDRESSES } from './page-addresses';

type PageWithoutParameters = {
  [N in PageName]: PageParameters[N] extends undefined ? N : never;
}[PageName];

const everybody = () => true;

/** The pages that an address alone can open, and for whom. */
const ADDRESSED: Partial<Record<PageWithoutParameters, (roles: Roles) => boolean>> = {
  AddNonQualifUserPage: isDigitalOffice,
  AssignShipsPage: isStaff,
  GenerateQrcodePage: isStaff,
  LegalsPage: everybody,
  PendingExpertPage: everybody,
  ShipSearchPage: isStaff,
  SyncStatePage: everybody,
  SyncStatusPage: everybody,
};

/** The page that the browser's address asks for, if the user may open it that way. */
export function addressedPage(hash: string, roles: Roles): PageWithoutParameters | undefined {
  const pages = Object.keys(ADDRESSED) as PageWithoutParameters[];
  const page = pages.find((name) => hash === `#/${PAGE_ADDRESSES[name]}`);
  return page && ADDRESSED[page]?.(roles) ? page : undefined;
}
