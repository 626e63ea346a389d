import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import type { ShipClientModel } from '../../models/ships/ship-client-model';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { DbHelperProvider } from '../documents/db-helper';
import type { Refused } from '../store/refusals';
import type { Written } from '../store/writes';
import { getCurrentTimeStamp } from '../formats/time-stamp';
import { Refusal } from '../server/refusal';
import { ServerCalls, isText } from '../server/server-calls';
import { OwnedShip, channelsOfShips } from '../synchronisation/owned-ships';
import { shipKey } from '../synchronisation/sync-times';
import {
  ShownManager,
  ShownPerson,
  changedProcurementManager,
  changedResponsiblePerson,
  procurementManagerOf,
  responsiblePersonOf,
} from './client-people';

/** The client's people in charge of a ship's inventory, who are part of the client's document. */
@Injectable({ providedIn: 'root' })
export class ResponsiblePersonProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly server = inject(ServerCalls);

  /** The person on board as a screen shows them, with both people as they are stored; "nodata" without a client. */
  async getClientData(clientId: string) {
    const client = await this.database.getRecordById(clientId, DocumentType.I_CLIENT);
    if (client === 'fail') return 'nodata';
    const { responsible_person, procurement_manager } = client;
    return { ...responsiblePersonOf(client), responsible_person, procurement_manager };
  }

  async getprocurementManager(clientId: string): Promise<ShownManager | 'nodata'> {
    const client = await this.database.getRecordById(clientId, DocumentType.I_CLIENT);
    return client === 'fail' ? 'nodata' : procurementManagerOf(client);
  }

  createNewOrUpdateResponsiblePerson(changes: Partial<ShownPerson>, clientId: string): Promise<Written | Refused> {
    return this.database.changeDocument<ShipClientModel>(clientId, (client) => ({
      responsible_person: changedResponsiblePerson(client, changes, getCurrentTimeStamp()),
    }));
  }

  createNewOrUpdateProcurementManager(changes: Partial<ShownManager>, clientId: string): Promise<Written | Refused> {
    return this.database.changeDocument<ShipClientModel>(clientId, (client) => ({
      procurement_manager: changedProcurementManager(client, changes, getCurrentTimeStamp()),
    }));
  }

  /** Whether the address belongs to somebody who has the ship; also false when the server can't tell. */
  async isShipOf(email: string, { shipRegno, shipIMONo }: ShipViewModel): Promise<boolean> {
    const login = await this.getUsrnameFromEmailApi(email);
    const ships = login ? await this.callListOfShipsApiForClient(login) : [];
    const channel = channel_type.SHIP_CHANNEL + shipKey({ ship_reg_no: shipRegno, ship_imo_no: shipIMONo });
    return channelsOfShips(ships).includes(channel);
  }

  private async getUsrnameFromEmailApi(email: string): Promise<string | undefined> {
    const login = await this.server.ask(AppConstants.USERNAME_FROM_EMAIL, isText, { email });
    return login instanceof Refusal ? undefined : login;
  }

  private async callListOfShipsApiForClient(username: string): Promise<readonly OwnedShip[]> {
    const ships = await this.server.list(AppConstants.CLIENT_SHIP_LIST_ENDPOINT, { username });
    return ships instanceof Refusal ? [] : ships;
  }
}
