import { channelOf, channelOfFile, newDocumentId } from './new-document';

it('makes ids that sort in the order in which they were made', () => {
  const ids = Array.from({ length: 50 }, newDocumentId);
  expect([...ids].sort()).toEqual(ids);
});

describe('channels', () => {
  it.each([
    ['user_profile', 'USERPROFILE_parent'],
    ['last_accessed_ship', 'USERPROFILE_parent'],
    ['user', 'USER_own'],
    ['ship', 'SHIP_parent'],
    ['i_general_details', 'SHIP_parent'],
    ['i_client', 'SHIP_parent'],
    ['i_responsible_person', 'SHIP_parent'],
    ['ihm_library', 'SHIP_parent'],
    ['ship_assignment', 'SHIP_parent'],
    ['inspection', 'INSPECTION_own'],
    ['location', 'INSPECTION_parent'],
    ['version_report_vscp', 'INSPECTION_parent'],
  ])('puts a new document of the type %s in %s', (type, channel) => {
    expect(channelOf(type, 'own', 'parent')).toBe(channel);
  });

  it('puts the files of a ship in its channel, and all others in that of an inspection', () => {
    expect(channelOfFile('ship', '7')).toBe('SHIP_7');
    expect(channelOfFile('inspection', '7')).toBe('INSPECTION_7');
    expect(channelOfFile('', '7')).toBe('INSPECTION_7');
  });
});
