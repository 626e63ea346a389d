import { SHIP_CONTENT } from '../../models/app-constants/ship-texts';
import { Roles, isDigitalOffice, isExpert, isManager, isShipOwner, keepsInventory } from '../rights/rights';

/** The areas of work on a ship. */
export type HubArea = 'inspections' | 'reports' | 'requests' | 'inventory' | 'library' | 'people' | 'assignment';

export interface HubCard {
  readonly area: HubArea;
  readonly title: string;
  readonly subtitle: string;
}

/** What a ship's hub offers to a user, in order. */
export function hubCards(roles: Roles): HubCard[] {
  const isOwner = isShipOwner(roles);
  const isKeeper = keepsInventory(roles);
  const isOffice = isDigitalOffice(roles);
  const texts = isKeeper ? FOR_KEEPERS : FOR_OTHERS;
  const cards: (HubCard | false)[] = [
    {
      area: 'inspections',
      title: isOwner ? SHIP_CONTENT.TXT_INITIAL_IHM_INSP : SHIP_CONTENT.TXT_IHM_INSP,
      subtitle: isOffice ? '' : texts.inspections,
    },
    !isOffice && { area: 'reports', title: SHIP_CONTENT.TXT_REPORT, subtitle: texts.reports },
    (isExpert(roles) || isManager(roles)) && {
      area: 'requests',
      title: SHIP_CONTENT.TXT_CLIENT_MAINTAIN,
      subtitle: SHIP_CONTENT.TXT_CLIENT_MIDIFI_EXPERT,
    },
    isKeeper && {
      area: 'inventory',
      title: SHIP_CONTENT.TXT_MAINTAIN_INVENTORY,
      subtitle: SHIP_CONTENT.TXT_REPORT_MODI,
    },
    isKeeper && {
      area: 'library',
      title: SHIP_CONTENT.TXT_IHM_LIBRARY,
      subtitle: SHIP_CONTENT.TXT_LIBRARY_DESC,
    },
    { area: 'people', ...texts.people },
    {
      area: 'assignment',
      title: SHIP_CONTENT.TXT_SHIP_ASS,
      subtitle: isOffice ? SHIP_CONTENT.TXT_DESIGNA_PER_DO : SHIP_CONTENT.TXT_DESIGNA_PER_EXPERT,
    },
  ];
  return cards.filter((card) => card !== false);
}

const FOR_KEEPERS = {
  inspections: SHIP_CONTENT.TXT_VSCP_RESULT_CLIENT,
  reports: SHIP_CONTENT.TXT_SHIP_REPORT_CLIENT,
  people: { title: SHIP_CONTENT.TXT_IHM_RESP_PER_CLIENT, subtitle: SHIP_CONTENT.TXT_SPEC_CREW_CLIENT },
};

const FOR_OTHERS = {
  inspections: SHIP_CONTENT.TXT_VSCP_RESULT_EXPERT,
  reports: SHIP_CONTENT.TXT_SHIP_REPORT_EXPERT,
  people: { title: SHIP_CONTENT.TXT_IHM_RESP_PER_EXPERT, subtitle: SHIP_CONTENT.TXT_SPEC_CREW_EXPERT },
};
