import { UserRole } from '../../models/app-constants/users';
import {
  handsShipsOver,
  isDigitalOffice,
  isShipOwner,
  mayEditShip,
  maySetUpShips,
  seesSupportingDocument,
  takesPhotos,
} from './rights';

const { CLIENT, DO, EXPERT, MANAGER, SURVEYOR } = UserRole;
const RIGHTS = { isShipOwner, isDigitalOffice, maySetUpShips, mayEditShip, takesPhotos };

describe('rights', () => {
  it.each([
    [[CLIENT], ['isShipOwner', 'takesPhotos']],
    [[DO], ['isDigitalOffice', 'maySetUpShips', 'mayEditShip']],
    [[EXPERT], ['maySetUpShips', 'mayEditShip', 'takesPhotos']],
    [[MANAGER], []],
    [
      [EXPERT, MANAGER],
      ['maySetUpShips', 'mayEditShip', 'takesPhotos'],
    ],
    [[SURVEYOR], ['mayEditShip']],
    [[undefined], ['mayEditShip']],
    [[], ['mayEditShip']],
  ])('of the roles %j are %j', (roles, rights) => {
    const held = Object.entries(RIGHTS).filter(([, holds]) => holds(roles));
    expect(held.map(([name]) => name)).toEqual(rights);
  });

  it.each([
    ['the digital office any ship', [DO], true, true],
    ['experts a ship of their list', [EXPERT], true, false],
    ['managers none: they assign and remove users', [EXPERT, MANAGER], false, false],
    ['owners none', [CLIENT], false, false],
  ])('let hand over: %s', (_what, roles, own, found) => {
    expect([handsShipsOver(roles, 'INSPECTION_DASHBOARD'), handsShipsOver(roles, 'SEARCH')]).toEqual([own, found]);
  });

  it.each([
    ['staff never', [EXPERT], false, false],
    ['owners until the inspection is closed', [CLIENT], true, false],
    ['who is both never', [CLIENT, EXPERT], false, false],
    ['surveyors always', [SURVEYOR], true, true],
  ])('show a supporting document that was added later: %s', (_who, roles, ongoing, closed) => {
    expect([false, true].map((isClosed) => seesSupportingDocument(roles, false, isClosed))).toEqual([ongoing, closed]);
    expect(seesSupportingDocument(roles, true, true)).toBe(true);
  });
});
