import { UserRole } from '../../models/app-constants/users';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import { accessTo } from './inspection-access';

const { CLIENT, DO, EXPERT, MANAGER } = UserRole;

const draft = { isDraft: true, isOngoing: true, createdBy: [EXPERT], isClientAssigned: true };
const ongoing = { ...draft, isDraft: false };
const closed = { ...ongoing, isOngoing: false };

it.each<[string, UserRole[], ShipOrigin, typeof draft, string]>([
  ['the digital office', [DO], 'INSPECTION_DASHBOARD', closed, 'set-up, editable'],
  ['the digital office, of a found ship', [DO], 'SEARCH', ongoing, 'set-up'],
  ['the digital office, its own of a found ship', [DO], 'SEARCH', { ...closed, createdBy: [DO] }, 'set-up, editable'],
  ['an expert, of a found ship', [EXPERT], 'SEARCH', draft, 'content'],
  ['anybody, while it is a draft', [MANAGER], 'INSPECTION_DASHBOARD', draft, 'set-up, editable'],
  ['an expert', [EXPERT], 'INSPECTION_DASHBOARD', ongoing, 'content, editable'],
  ['an expert, once it is closed', [EXPERT, MANAGER], 'INSPECTION_DASHBOARD', closed, 'content, CLOSED_INSPECTION'],
  ['a ship owner who works on it', [CLIENT], 'INSPECTION_DASHBOARD', ongoing, 'content, editable'],
  [
    'a ship owner before an expert',
    [CLIENT, EXPERT],
    'INSPECTION_DASHBOARD',
    { ...ongoing, isClientAssigned: false },
    'content',
  ],
  ['a ship owner, once it is closed', [CLIENT], 'INSPECTION_DASHBOARD', closed, 'content, CLOSED_INSPECTION'],
  ['a manager', [MANAGER], 'INSPECTION_DASHBOARD', closed, 'content'],
])('opens an inspection for %s', (_who, roles, origin, inspection, expected) => {
  const access = accessTo(inspection, origin, roles);
  const mode = access.shows === 'content' && access.prevpagename;
  const shown = [access.shows, access.isInspectionEditAllowed && 'editable', mode].filter(Boolean);
  expect(shown.join(', ')).toBe(expected);
});
