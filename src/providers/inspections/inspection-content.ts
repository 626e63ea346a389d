import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { Status } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import { LocationViewModel } from '../../models/locations/location-view-model';
import type { ShipClientModel } from '../../models/ships/ship-client-model';
import { LastAccessedShipModel } from '../../models/session/last-accessed-ship-model';
import { AppManagerProvider } from '../screen/app-manager';
import { byCreation } from '../store/selector';
import { Events } from '../screen/events';
import { StorageProvider } from '../device/storage';
import { highestNumber } from '../checks/sample-number';
import { isShipOwner } from '../rights/rights';
import { ShipNumbers, shipKey } from '../synchronisation/sync-times';
import { isAssigned, mayInspect, mayMaintain } from '../ships/client-access';
import { Modifications } from '../checks/modifications';

const { DocumentType, channel_type } = AppConstants;

type Inspection = Stored<InspectionCreationModel>;

/** An inspection in an answer of the server. */
interface FoundInspection {
  readonly status: Status;
  readonly timestamp?: string;
}

/**
 * What screens ask about inspections, and how they have their work on them synchronised. The classes below it add one
 * subject each: `MaterialChecks`, and `Modifications` of them.
 */
@Injectable({ providedIn: 'root' })
export class InspectionContentProvider extends Modifications {
  private readonly appManager = inject(AppManagerProvider);
  private readonly events = inject(Events);
  private readonly storage = inject(StorageProvider);

  getLastInspectionByShip(ship_id: string): Inspection | 'nodata' {
    return this.newestInspection({ ship_id });
  }

  getLastCompletedOrOnGoingInspectionByShip(ship_id: string, status: Status): Inspection | 'nodata' {
    return this.newestInspection({ ship_id, status });
  }

  /** The same among the inspections of a ship that the online search has found. */
  getLastCompletedOrOnGoingInspectionByShipForOnlineSerach<I extends FoundInspection>(
    inspections: readonly I[] | undefined,
    status: Status,
  ): I | 'nodata' {
    const withStatus = (inspections ?? []).filter((inspection) => Number(inspection.status) === status);
    return withStatus.sort(newestFirst)[0] ?? 'nodata';
  }

  /** Whether the ship is one of those that the ship owner had at login. */
  async checkClientHasAccesToShipInNavorel(ship: ShipNumbers): Promise<boolean> {
    const channels = await this.appManager.getClientShipChannles();
    return channels.includes(channel_type.SHIP_CHANNEL + shipKey(ship));
  }

  /** Whether the client's list of users holds the user's name. */
  checkClientAssignedOrnot(client: ShipClientModel): boolean {
    return isAssigned(client, AppConstants.USERNAME);
  }

  /** Whether the client has the user work on the ship's ongoing inspection. */
  async checkClientHasAccessToDoIhmInspection(client: ShipClientModel | 'fail'): Promise<boolean> {
    return client !== 'fail' && mayInspect(client, await this.namesOfUser());
  }

  /** Whether the user may change who inspects and where: a ship owner only what the digital office has set up for owners. */
  mayEditSetUp(inspectionId: string): boolean {
    if (!isShipOwner(AppConstants.LOGGED_IN_USER_ROLE)) return true;
    const { documents } = this.database;
    const inspection = documents.get(inspectionId, DocumentType.INSPECTION);
    const preparedBy = documents.get(inspection?.report_prepared_by ?? '', DocumentType.I_REPORT_BY);
    return preparedBy?.ship_owner_inspection === true;
  }

  /** Whether the user is one of the client's people in charge of the ship's inventory. */
  async checkClientHasAccessToDoIhmMaintenance(client: Partial<ShipClientModel> | 'fail'): Promise<boolean> {
    return client !== 'fail' && mayMaintain(client, await this.namesOfUser());
  }

  makeLocationViewModel(location: Stored<LocationCreateModel>): LocationViewModel {
    return Object.assign(new LocationViewModel(), {
      locid: location._id,
      displayId: location.display_uid,
      locStatus: location.status,
      mainSectionName: location.ihm_inventory.main_section,
      locName: location.general_details.location_zone,
      compartmentEquipment: location.general_details.compartment_equipment,
      taggedImageId: location.tag.image_id,
      materialArrayList: this.materialsOf(location.expected_hazard_materials),
    });
  }

  /** Those of the materials that the surveyors' side has added, not the client. */
  getHazardsCretedByExpert<M extends ExpectedHazardMaterialModel>(materials: readonly M[]): M[] {
    return materials.filter(({ created_by_client }) => !created_by_client);
  }

  /** Notes the highest number that a check of the inspection has, where an older version hasn't kept count. */
  async updateInspectionHazrdMaxCount(inspection_id: string): Promise<void> {
    const { documents } = this.database;
    const isMissing = (inspection?: InspectionCreationModel) => !Number(inspection?.total_max_hazard_count);
    const inspection = documents.get(inspection_id, DocumentType.INSPECTION);
    if (!inspection || !isMissing(inspection)) return;
    const materials = documents.find({ type: DocumentType.EXPECTED_HAZARD, inspection_id });
    const checks = materials.flatMap((material) => this.getAllVisualCheckAndSampleCheckVersion(material));
    const highest = highestNumber(checks.map(({ display_uid }) => display_uid));
    if (inspection.total_max_hazard_count === highest) return;
    await this.database.changeDocument<InspectionCreationModel>(inspection_id, (current) =>
      isMissing(current) ? { total_max_hazard_count: highest } : {},
    );
  }

  /** Notes on which ship the user works: the next synchronisation keeps to its inspections and files. */
  async createOrUpdateLastAccessedShipDoc(shipId: string): Promise<void> {
    const { USERNAME: username } = AppConstants;
    const selector = { type: DocumentType.LAST_ACCESSED_SHIP, channels: channel_type.USERPROFILE_CHANNEL + username };
    const [ship, found] = await Promise.all([
      this.database.getRecordById(shipId, DocumentType.SHIP),
      this.database.getDataFromLocalDb<LastAccessedShipModel>(selector),
    ]);
    if (ship === 'fail' || found === 'fail') return;
    const last_accessed_ships = [ship.channels];
    const [current] = found.docs;
    if (!current) {
      const document = Object.assign(new LastAccessedShipModel(), { last_accessed_ships, username });
      await this.database.createDocument(document, username);
    } else if (current.last_accessed_ships[0] !== ship.channels) {
      await this.database.changeDocument<LastAccessedShipModel>(current._id, { last_accessed_ships });
    }
  }

  /** Has the ship synchronised whose document, or whose inspection's, was changed. */
  async publishSyncStartEvent(type: 'INSPECTION' | 'SHIP', id: string): Promise<void> {
    if (type === 'SHIP') return this.events.publish('syncdata', id);
    const inspection = await this.database.getRecordById(id, DocumentType.INSPECTION);
    if (inspection !== 'fail' && inspection.ship_id) this.events.publish('syncdata', inspection.ship_id);
  }

  private newestInspection(selector: { ship_id: string; status?: Status }): Inspection | 'nodata' {
    const inspections = this.database.documents.find({ type: DocumentType.INSPECTION, ...selector });
    return byCreation(inspections, 'desc')[0] ?? 'nodata';
  }

  /** The login, and the e-mail address if there is one. */
  private async namesOfUser(): Promise<readonly (string | undefined)[]> {
    return [AppConstants.USERNAME, await this.storage.get('email')];
  }
}

/** Those without a readable time keep their places. */
function newestFirst(a: FoundInspection, b: FoundInspection): number {
  return Date.parse(b.timestamp ?? '') - Date.parse(a.timestamp ?? '') || 0;
}
