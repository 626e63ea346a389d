import { Status } from '../src/models/app-constants/status';
import type { UserRole } from '../src/models/app-constants/users';
import { UserProfileModel } from '../src/models/session/user-profile-model';
import { ShipAssignmentModel } from '../src/models/ships/ship-assignment-model';
import type { Account } from './accounts.ts';
import type { DocumentStore } from './document-store.ts';
import { changed, type Content, document, timeStamp } from './document.ts';
import { refuse } from './rest-frame.ts';
import type { Revision } from './revisions.ts';

/** Somebody who works on ships. */
export type Colleague = Pick<Account, 'username' | 'fullname' | 'email'> & { roles: UserRole[] };

/**
 * Who works on which ship. The application only synchronises after a change, so that the documents are changed here;
 * whoever gives a ship away keeps its channel, by which the news of it arrives.
 */
export class ShipAssignments {
  constructor(private readonly documents: DocumentStore) {}

  /** The assignments in force of a ship. */
  of(shipId: unknown): Revision[] {
    return this.inForce().filter((assignment) => assignment['shipid'] === shipId);
  }

  /** The ships on which a user works. */
  shipsOf(username: string): Revision[] {
    return this.inForce().flatMap((assignment) => {
      const ship = this.documents.read(String(assignment['shipid']));
      return ship && assignment['user_id'] === username ? [ship] : [];
    });
  }

  /** Takes ships from one user and gives them to another: all of them or none. */
  async handOver(shipIds: readonly string[], giver: string, receiver: Colleague): Promise<void> {
    await this.documents.change(() => {
      const ships = [...new Set(shipIds)].map((id) => this.readShip(id));
      const given = ships.flatMap((ship) => {
        if (giver === receiver.username) refuse(`${this.nameOf(ship)} is assigned to ${receiver.fullname} already.`);
        const assignments = this.of(ship._id).filter(({ user_id }) => user_id === giver);
        return assignments.length ? assignments : refuse(`${this.nameOf(ship)} is not assigned to ${giver} any more.`);
      });
      return [
        ...given.map((assignment) => changed(assignment, { status: Status.INACTIVE })),
        ...this.give(ships, receiver),
      ];
    });
  }

  /** Lets one more user work on a ship. */
  async add(shipId: string, receiver: Colleague): Promise<void> {
    await this.documents.change(() => {
      const ship = this.readShip(shipId);
      if (this.of(shipId).some(({ user_id }) => user_id === receiver.username)) {
        refuse(`${this.nameOf(ship)} is assigned to ${receiver.fullname} already.`);
      }
      return this.give([ship], receiver);
    });
  }

  /** Ends one of a ship's assignments; the last one can only be handed over. */
  async end(assignmentId: string): Promise<void> {
    await this.documents.change(() => {
      const assignment = this.inForce().find(({ _id }) => _id === assignmentId);
      if (!assignment) refuse('This user is not assigned to the ship any more.');
      if (this.of(assignment['shipid']).length === 1) refuse('Nobody else works on this ship: reassign it instead.');
      return [changed(assignment, { status: Status.INACTIVE })];
    });
  }

  private inForce(): Revision[] {
    return this.documents.ofType('ship_assignment').filter(({ status }) => status === Status.ACTIVE);
  }

  private readShip(id: string): Revision {
    return this.documents.read(id) ?? refuse('The ship is not on the server any more.');
  }

  private nameOf(ship: Revision): string {
    return String(this.documents.read(String(ship['general_details']))?.['ship_name'] ?? 'The ship');
  }

  private give(ships: readonly Revision[], receiver: Colleague): Content[] {
    return [...ships.map((ship) => this.assignment(ship, receiver)), this.profileWith(ships, receiver.username)];
  }

  /** The user's one assignment to the ship: an earlier one comes into force again. */
  private assignment({ _id: shipid, channels = '' }: Revision, user: Colleague): Content {
    const earlier = this.documents
      .ofType('ship_assignment')
      .find((assignment) => assignment['shipid'] === shipid && assignment['user_id'] === user.username);
    return earlier
      ? changed(earlier, { status: Status.ACTIVE, usertype: user.roles, channels })
      : newAssignment(shipid, channels, user, timeStamp());
  }

  /** The user's profile, with the channels that bring the ships to their devices. */
  private profileWith(ships: readonly Revision[], username: string): Content {
    const profile = this.documents.ofType('user_profile').find((candidate) => candidate['username'] === username);
    const user_channels = [...new Set([...channelsOf(profile), ...ships.map(({ channels = '' }) => channels)])];
    return profile ? changed(profile, { user_channels }) : newProfile(username, user_channels, timeStamp());
  }
}

/** A ship's assignment to a user, from its beginning. */
export function newAssignment(shipid: string, channel: string, user: Colleague, cdt: string): Content {
  const [firstname, lastname] = user.fullname.split(' ');
  return document(ShipAssignmentModel, `${shipid}-${user.username}`, channel, {
    cdt,
    shipid,
    usertype: user.roles,
    user_id: user.username,
    firstname,
    lastname,
    emailid: user.email,
  });
}

/** The ships that a user's devices synchronise. */
export function newProfile(username: string, user_channels: string[], cdt: string): Content {
  return document(UserProfileModel, `profile-${username}`, `USERPROFILE_${username}`, { cdt, username, user_channels });
}

/** The channels of the ships on which a user works. A device may have written them as one text. */
export function channelsOf(profile: Revision | undefined): string[] {
  return String(profile?.['user_channels'] ?? '')
    .split(',')
    .filter(Boolean);
}
