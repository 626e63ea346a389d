import type { PageParameters } from '../../models/page-parameters';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import { type Roles, isDigitalOffice, isExpert, isShipOwner } from './rights';

/** Where an inspection stands at the moment in which a user opens it. */
interface OpenedInspection {
  readonly isDraft: boolean;
  readonly isOngoing: boolean;
  /** The roles of whoever created it. */
  readonly createdBy: Roles;
  /** Whether the ship's client has the user work on its inspections. */
  readonly isClientAssigned: boolean;
}

type ContentRights = Pick<PageParameters['InspectionContentPage'], 'isInspectionEditAllowed' | 'prevpagename'>;

/** The set-up of an inspection or its content, and what the user may do there. */
export type InspectionAccess =
  | { readonly shows: 'set-up'; readonly isInspectionEditAllowed: boolean }
  | ({ readonly shows: 'content' } & ContentRights);

const LOOK: InspectionAccess = { shows: 'content', isInspectionEditAllowed: false };
const LOOK_BACK: InspectionAccess = { ...LOOK, prevpagename: 'CLOSED_INSPECTION' };

export function accessTo(inspection: OpenedInspection, origin: ShipOrigin, roles: Roles): InspectionAccess {
  const { isDraft, isOngoing, createdBy, isClientAssigned } = inspection;
  if (origin === 'SEARCH') {
    return isDigitalOffice(roles) ? { shows: 'set-up', isInspectionEditAllowed: isDigitalOffice(createdBy) } : LOOK;
  }
  if (isDraft || isDigitalOffice(roles)) return { shows: 'set-up', isInspectionEditAllowed: true };
  if (!isShipOwner(roles) && !isExpert(roles)) return LOOK;
  if (!isOngoing) return LOOK_BACK;
  return { shows: 'content', isInspectionEditAllowed: isShipOwner(roles) ? isClientAssigned : true };
}
