import { inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import { UserProfileModel } from '../../models/session/user-profile-model';
import { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';
import { StorageProvider } from '../device/storage';
import { DbHelperProvider } from '../documents/db-helper';
import { onlyIdFor } from '../store/new-document';
import type { Write } from '../store/writes';
import { Refusal, SLOW_CONNECTION } from '../server/refusal';
import { Sync1Provider } from '../synchronisation/sync1';

const { SHIP_CHANNEL } = channel_type;

/** Gives the user a ship to work on: the profile has it sent to the user's devices, the assignment lists it there. */
export abstract class ShipAccess {
  protected readonly database = inject(DbHelperProvider);
  private readonly storage = inject(StorageProvider);
  protected readonly sync = inject(Sync1Provider);

  /** What gives the user the ship with this key: it belongs into one write with what the user does for the ship. */
  async accessTo(key: string, shipId: string): Promise<readonly Write[] | Refusal> {
    const profile = await this.profileWith(key);
    return profile instanceof Refusal ? profile : [await this.assignment(key, shipId), profile];
  }

  /** Refused when nobody can tell whether the user has a profile already: there must never be two. */
  private async profileWith(key: string): Promise<Write | Refusal> {
    const { USERNAME: username } = AppConstants;
    const channel = SHIP_CHANNEL + key;
    if (!this.profile()) {
      const outcome = await this.sync.replicateRemoteDbToLocalDbForUserProfileOnly();
      if (outcome !== 'complete') return SLOW_CONNECTION;
    }
    const profile = this.profile();
    return profile
      ? changeChannels(profile._id, (channels) => [...channels, channel])
      : { create: Object.assign(new UserProfileModel(), { username, user_channels: [channel] }), parent: username };
  }

  /** Has the user's profile follow a ship into another channel. */
  protected profileFollowing(from: string, to: string): Write[] {
    const profile = this.profile();
    if (!profile) return [];
    const follow = (channels: readonly string[]) =>
      channels.map((channel, place) => (place === channels.indexOf(from) ? to : channel));
    return [changeChannels(profile._id, follow)];
  }

  /** One that has ended holds again. */
  private async assignment(key: string, shipid: string): Promise<Write> {
    const { USERNAME: user_id, LOGGED_IN_USER_ROLE } = AppConstants;
    const [earlier] = this.database.documents.find({ type: DocumentType.SHIPASSIGNMENT, shipid, user_id });
    if (earlier) {
      return { change: earlier._id, type: DocumentType.SHIPASSIGNMENT, fields: { status: Status.ACTIVE } };
    }
    const create = Object.assign(new ShipAssignmentModel(), {
      _id: onlyIdFor(DocumentType.SHIPASSIGNMENT, `${shipid}_${user_id}`),
      shipid,
      usertype: [...LOGGED_IN_USER_ROLE],
      emailid: (await this.storage.get('email')) ?? '',
      firstname: (await this.storage.get('first_name')) ?? '',
      lastname: (await this.storage.get('last_name')) ?? '',
    });
    return { create, parent: key };
  }

  private profile(): Stored<UserProfileModel> | undefined {
    const { USERNAME: username } = AppConstants;
    return this.database.documents.find({ type: DocumentType.USER_PROFILE, username })[0];
  }
}

function changeChannels(profile: string, change: (channels: readonly string[]) => string[]): Write {
  return {
    change: profile,
    type: DocumentType.USER_PROFILE,
    fields: ({ user_channels }) => ({ user_channels: change(user_channels) }),
  };
}
