import { channel_type } from '../../models/app-constants/document-types';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import type { UserProfileModel } from '../../models/session/user-profile-model';

/** The ships on which a user works. */
export function channelsOfProfile({ user_channels }: UserProfileModel): readonly string[] {
  return entriesOf(user_channels);
}

export function inspectionChannels(ships: readonly Pick<ShipCreationModel, 'inspections'>[]): string[] {
  return ships.flatMap(({ inspections }) => entriesOf(inspections).map((id) => channel_type.INSPECTION_CHANNEL + id));
}

/** The server may have written a list as one text, or left it out. */
function entriesOf(list: readonly string[] | string | undefined): readonly string[] {
  return typeof list === 'string' ? list.split(',').filter(Boolean) : (list ?? []);
}
