import { Injectable, inject, signal } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { IhmLibraryModel } from '../../models/ships/ihm-library-model';
import { ShipClientModel } from '../../models/ships/ship-client-model';
import { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import type { StoreDocument } from '../store/document-copy';
import { withNamed } from '../store/belonging';
import { newDocumentId, onlyIdFor } from '../store/new-document';
import { Refused, isRefused } from '../store/refusals';
import type { Creation, Write, Written } from '../store/writes';
import { ChosenFiles } from '../pictures/chosen-files';
import { Refusal, SLOW_CONNECTION } from '../server/refusal';
import { ShipNumbers, shipKey } from '../synchronisation/sync-times';
import { GeneralDetailsEntries, entriesOf, fieldsOf, tidied } from './general-details';
import { ShipAccess } from './ship-access';
import { ClientEntries, withResponsiblePerson } from './ship-client';

const { ErrorMessage } = AppConstants;
const { SHIP_CHANNEL } = channel_type;

type Ship = Stored<ShipCreationModel>;
type Result = Promise<readonly Written[] | Refused | Refusal>;

const CLIENT_ON_ITS_WAY = new Refusal(
  'The client of this ship has not reached this device yet. Please synchronize the ship, then enter your changes again.',
  ErrorMessage.INFORMATION,
);

/**
 * Sets ships up and changes them. The wizard has one ship in hand at a time, of which this always tells what is stored by
 * now; its steps save what the user has entered, each in one write.
 */
@Injectable({ providedIn: 'root' })
export class ShipCreationService extends ShipAccess {
  private readonly files = inject(ChosenFiles);
  /** Of the ship in hand; empty for a new one until it has been stored. */
  private readonly shipId = signal('');

  /** Takes a ship in hand; with the empty text, a new one. */
  setShipModelData(ship: Ship | ''): void {
    this.shipId.set(ship && ship._id);
  }

  get shipModel(): Ship | undefined {
    return this.database.documents.get(this.shipId(), DocumentType.SHIP);
  }

  get genralModel(): Stored<ShipGeneralDetailsModel> | undefined {
    return this.database.documents.get(this.shipModel?.general_details ?? '', DocumentType.I_GENERAL_DETAILS);
  }

  get clientModel(): Stored<ShipClientModel> | undefined {
    const [ship, { documents }] = [this.shipModel, this.database];
    // A new one has none yet, and records of other versions may not say to which ship they belong.
    if (!ship) return undefined;
    const linked = documents.get(ship.client, DocumentType.I_CLIENT);
    return linked ?? documents.find({ type: DocumentType.I_CLIENT, ship_id: ship._id })[0];
  }

  /** Stores what the first step's entries change; with a new ship in hand, this sets it up. */
  setGeneralDetails(entries: Partial<GeneralDetailsEntries>): Result {
    return this.shipId() ? this.changeShip(tidied(entries)) : this.createShip(tidied(entries));
  }

  /** Stores what the second step's entries change. */
  async setClientDetails(entries: Partial<ClientEntries>): Result {
    const [ship, client] = [this.shipModel, this.clientModel];
    if (!ship) return 'deleted';
    if (ship.client && !client) return CLIENT_ON_ITS_WAY;
    const parent = keyOfChannel(ship);
    const filed = await this.files.file(entries, { type: 'ship', parent, id: ship._id }, client);
    if (filed instanceof Refusal) return filed;
    const fields = (current: ShipClientModel) => withResponsiblePerson(current, filed.fields);
    const id = onlyIdFor(DocumentType.I_CLIENT, ship._id);
    const create = Object.assign(new ShipClientModel(), { _id: id, ship_id: ship._id });
    const { _id } = client ?? create;
    const linking = { change: ship._id, type: DocumentType.SHIP, fields: { client: _id } };
    return this.database.writeTogether([
      ...filed.added,
      ...(client ? [] : [{ create, parent }]),
      { change: _id, type: DocumentType.I_CLIENT, fields },
      ...(ship.client === _id ? [] : [linking]),
      ...filed.replaced,
    ]);
  }

  /** Adds an entry to the library of the ship with this key, together with its files. */
  SaveIhmLibraryDoc(
    create: IhmLibraryModel,
    parent: string,
    files: readonly Creation[],
  ): Promise<readonly Written[] | Refused> {
    return this.database.writeTogether([...files, { create, parent }]);
  }

  /** The entries of a ship's library, deleted ones included. */
  async gethmLibraryData(ship_id: string): Promise<{ docs: Stored<IhmLibraryModel>[] }> {
    return { docs: this.database.documents.find({ type: DocumentType.IHM_LIBRARY, ship_id }) };
  }

  private async createShip(entries: Partial<GeneralDetailsEntries>): Result {
    const { ship_reg_no = '', ship_imo_no = '' } = entries;
    const parent = shipKey({ ship_reg_no, ship_imo_no });
    const _id = await this.idOfNewShip(parent, ship_imo_no);
    if (_id instanceof Refusal) return _id;
    const general_details = onlyIdFor(DocumentType.I_GENERAL_DETAILS, _id);
    const ship = Object.assign(new ShipCreationModel(), { _id, ship_reg_no, ship_imo_no, general_details });
    const own = { _id: general_details, ship_id: _id, old_inspection: false };
    const details = Object.assign(new ShipGeneralDetailsModel(), own);

    const filed = await this.files.file(entries, { type: 'ship', parent, id: ship._id });
    if (filed instanceof Refusal) return filed;
    const access = await this.accessTo(parent, ship._id);
    if (access instanceof Refusal) return access;
    const result = await this.database.writeTogether([
      ...filed.added,
      { create: Object.assign(details, fieldsOf(filed.fields, details)), parent },
      { create: ship, parent },
      ...access,
    ]);
    if (!isRefused(result)) this.shipId.set(ship._id);
    return result;
  }

  /** Two people who set a ship up at the same time mean the same documents. */
  private async idOfNewShip(key: string, imoNumber: string): Promise<string | Refusal> {
    const channel = SHIP_CHANNEL + key;
    const outcome = await this.sync.replicateRemoteDbToLocalSearchDbForInspection([channel]);
    if (outcome !== 'complete') return SLOW_CONNECTION;
    const id = onlyIdFor(DocumentType.SHIP, `${key}_${imoNumber}`);
    const ship = this.database.documents.get(id);
    if (ship?.channels === channel) return new Refusal('', ErrorMessage.SHIP_ALREADY_PRESENT);
    // It was set up under this number by mistake, and has another one by now.
    return ship ? newDocumentId() : id;
  }

  private async changeShip(entries: Partial<GeneralDetailsEntries>): Result {
    const [ship, details] = [this.shipModel, this.genralModel];
    if (!ship || !details) return 'deleted';
    const key = shipKey({ ...details, ...entries });
    const parent = key === shipKey(details).trim() ? keyOfChannel(ship) : key;
    const filed = await this.files.file(entries, { type: 'ship', parent, id: ship._id }, entriesOf(details));
    if (filed instanceof Refusal) return filed;
    return this.database.writeTogether([
      ...filed.added,
      {
        change: details._id,
        type: DocumentType.I_GENERAL_DETAILS,
        fields: (current) => fieldsOf(filed.fields, current),
      },
      ...this.move(ship, SHIP_CHANNEL + parent, { ...details, ...entries }),
      ...filed.replaced,
    ]);
  }

  /** Takes along to the channel of the ship's new number whatever belongs to the ship and isn't there yet. */
  private move(ship: Ship, channel: string, { ship_reg_no, ship_imo_no }: ShipNumbers): Write[] {
    const moves = Array.from(this.belongings(ship), ({ _id: move }) => ({ move, channel }));
    if (ship.channels === channel) return moves;
    const fields = { ship_reg_no, ship_imo_no };
    const renumbering = { change: ship._id, type: DocumentType.SHIP, fields };
    return [...moves, renumbering, ...this.profileFollowing(ship.channels, channel)];
  }

  /** All that travels in ships' channels and names this one or is named by what belongs to it, such as its pictures. */
  private belongings(ship: Ship): Iterable<StoreDocument> {
    const names: readonly unknown[] = [ship._id, keyOfChannel(ship)];
    const naming = this.database.allDbRecord.filter(
      ({ _id, ship_id, shipid, parent_doc_id, channels }) =>
        [_id, ship_id, shipid, parent_doc_id].some((name) => names.includes(name)) && channels.startsWith(SHIP_CHANNEL),
    );
    const found = new Set(naming);
    // It grows meanwhile: a client names its logo.
    for (const document of found) {
      for (const named of withNamed(document, this.database.documents)) found.add(named);
    }
    return found;
  }
}

function keyOfChannel({ channels }: Ship): string {
  return channels.slice(SHIP_CHANNEL.length);
}
