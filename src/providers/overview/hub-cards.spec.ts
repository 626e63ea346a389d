import { UserRole } from '../../models/app-constants/users';
import { hubCards } from './hub-cards';

const { CLIENT, DO, EXPERT, MANAGER } = UserRole;
const ALL = ['inspections', 'reports', 'requests', 'inventory', 'library', 'people', 'assignment'];

describe('hubCards', () => {
  it.each([
    [[DO], ['inspections', 'people', 'assignment'], ''],
    [[CLIENT], ALL.filter((area) => area !== 'requests'), ' VSCP / On-board checking / Lab results'],
    [
      [EXPERT],
      ['inspections', 'reports', 'requests', 'people', 'assignment'],
      ' VSCP - On-board checking - Lab results',
    ],
    [[EXPERT, MANAGER], ALL, ' VSCP / On-board checking / Lab results'],
    [[MANAGER], ALL, ' VSCP / On-board checking / Lab results'],
    [[], ['inspections', 'reports', 'people', 'assignment'], ' VSCP - On-board checking - Lab results'],
  ])('offers the roles %j their areas', (roles, areas, subtitle) => {
    const cards = hubCards(roles);
    expect(cards.map(({ area }) => area)).toEqual(areas);
    expect(cards[0]?.subtitle).toBe(subtitle);
  });
});
