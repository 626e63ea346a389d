import { channel_type } from '../../models/app-constants/document-types';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import type { UserProfileModel } from '../../models/session/user-profile-model';

/** The ships on which a user works. The server may have written them as one text. */
export function channelsOfProfile({ user_channels: channels }: UserProfileModel): readonly string[] {
  return typeof channels === 'string' ? channels.split(',').filter(Boolean) : channels;
}

export function inspectionChannels(ships: readonly Pick<ShipCreationModel, 'inspections'>[]): string[] {
  return ships.flatMap(({ inspections }) => inspections.map((id) => channel_type.INSPECTION_CHANNEL + id));
}
