import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { DbHelperProvider } from '../documents/db-helper';
import { inOrderOf } from '../formats/lists';
import { Refusal } from '../server/refusal';
import { Done, ServerCalls, isRecord } from '../server/server-calls';
import { assignsForOthers } from '../rights/rights';
import { ShipEntry, cardOfEntry } from '../ships/ship-entry';
import { ShipSearchProvider } from '../overview/ship-search';
import { AssignmentResult, resultsOf } from './assignment-texts';

type Assignment = Stored<ShipAssignmentModel>;

/** Who works on which ship. The server alone changes it, and a synchronisation brings the change. */
@Injectable({ providedIn: 'root' })
export class ShipAssignmentsProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly search = inject(ShipSearchProvider);
  private readonly server = inject(ServerCalls);

  /** The assignments in force of a ship on this device; "fail" when they can't be read. */
  async ofShip(shipid: string): Promise<readonly Assignment[] | 'fail'> {
    const inForce = { type: DocumentType.SHIPASSIGNMENT, shipid, status: Status.ACTIVE };
    const found = await this.database.getDataFromLocalDb(inForce);
    return found === 'fail' ? found : found.docs;
  }

  /** Brings the card of a ship that the online search has found up to date with what the server has made of it. */
  async refresh(ship: ShipViewModel): Promise<void> {
    const ships = await this.search.getSHipDataFromServer(ship.shipName);
    const found = ships instanceof Refusal ? undefined : ships.find(({ id }) => id === ship.id);
    if (found) ship.shipAssignmentModels = found.shipAssignmentModels;
  }

  /** The ships of the expert or manager with this address, in the order of their names. */
  async shipsOf(userEmail: string): Promise<readonly ShipViewModel[] | Refusal> {
    const question = { fromUsername: AppConstants.USERNAME, userEmail, username: '' };
    const entries = await this.server.list(AppConstants.GET_ASSIGNED_SHIPS_INFO, question);
    if (entries instanceof Refusal) return entries;
    return inOrderOf('shipName', (entries as readonly ShipEntry[]).flatMap(cardWithPicture));
  }

  /** Gives a ship to somebody else, in place of the assigned user; experts only give away what is theirs. */
  handOver({ shipid: shipId, user_id }: ShipAssignmentModel, assignToEmail: string): Promise<Done | Refusal> {
    const fromUsername = assignsForOthers(AppConstants.LOGGED_IN_USER_ROLE) ? user_id : AppConstants.USERNAME;
    return this.server.tell(AppConstants.SHIP_ASGN_ENDPOINT, { shipId, fromUsername, assignToEmail, ...assigner() });
  }

  handOverSeveral(shipIds: readonly string[], shipNames: readonly string[], assignToEmail: string) {
    const request = { shipIds, shipNames, fromUsername: AppConstants.USERNAME, assignToEmail, ...assigner() };
    return this.server.tell(AppConstants.SHIP_ASGN_MULTI_SHIPS_ENDPOINT, request);
  }

  /** Lets more users work on a ship; each of them may be refused. */
  async add(shipId: string, assignToEmails: readonly string[]): Promise<readonly AssignmentResult[] | Refusal> {
    const request = { shipId, assignToEmails, ...assigner() };
    const done = await this.server.tell(AppConstants.SHIP_ASGN_SHIP_TO_MULTI_USERS_ENDPOINT, request);
    if (done instanceof Refusal) return done;
    return resultsOf(isRecord(done.data) ? done.data['assignmentStatus'] : undefined);
  }

  end({ _id: docId }: ShipAssignmentModel): Promise<Done | Refusal> {
    return this.server.tell(AppConstants.SHIP_UNASGN_ENDPOINT, { docId });
  }
}

function cardWithPicture(entry: ShipEntry): ShipViewModel[] {
  const ship = cardOfEntry(entry);
  // Without the ship's own document there is nothing to hand over.
  return ship?.id ? [Object.assign(ship, { shipImage: entry.shipPhotoUrl ?? '' })] : [];
}

function assigner() {
  return { assignerUsername: AppConstants.USERNAME, assignerUserType: AppConstants.LOGGED_IN_USER_ROLE };
}
