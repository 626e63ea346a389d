import { Roles, isDigitalOffice, isExpert, isManager, isShipOwner, keepsInventory } from '../rights/rights';

/** The areas of work on a ship. */
export type HubArea = 'inspections' | 'reports' | 'requests' | 'inventory' | 'library' | 'people' | 'assignment';

interface HubCard {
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
      title: isOwner ? 'Initial IHM Inspection' : 'IHM Inspection',
      subtitle: isOffice ? '' : texts.inspections,
    },
    !isOffice && { area: 'reports', title: 'Reports', subtitle: texts.reports },
    (isExpert(roles) || isManager(roles)) && {
      area: 'requests',
      title: 'Client IHM Maintenance',
      subtitle: 'Client modification requests',
    },
    isKeeper && {
      area: 'inventory',
      title: 'Maintain IHM Inventory',
      subtitle: 'Report Modifications',
    },
    isKeeper && {
      area: 'library',
      title: 'IHM Library ',
      subtitle: 'Upload documents related to the ship',
    },
    { area: 'people', ...texts.people },
    {
      area: 'assignment',
      title: 'Ship assigned to',
      subtitle: isOffice
        ? 'Designate a Zelmar IHM Expert or IHM Manager'
        : 'Ship assigned to a Zelmar IHM Expert or IHM Manager',
    },
  ];
  return cards.filter((card) => card !== false);
}

const FOR_KEEPERS = {
  inspections: ' VSCP / On-board checking / Lab results',
  reports: 'Consult and download reports of the ship',
  people: {
    title: 'IHM Maintenance Responsible persons',
    subtitle: 'Specify maintenance responsible person on-board & procurement manager',
  },
};

const FOR_OTHERS = {
  inspections: ' VSCP - On-board checking - Lab results',
  reports: 'Ship Reports',
  people: {
    title: 'IHM Maintenance Responsible Person On-board',
    subtitle: 'Assign client maintenance responsible person on-board',
  },
};
