import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Reports } from '../../models/app-constants/reports';
import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import { Status, MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { PageParameters } from '../../models/page-parameters';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { DbHelperProvider } from '../documents/db-helper';
import { isUnfinished } from '../documents/inspection-state';
import { InspectionCardsProvider } from '../inspections/inspection-cards';
import { type FoundInspection, ShipInspections, newestFound } from '../inspections/ship-inspections';
import { type CheckedMaterial, MaterialChecks } from '../checks/material-checks';
import { WITH_EXPERT } from '../checks/modification-progress';
import { Refusal, SLOW_CONNECTION } from '../server/refusal';
import { MyRights } from '../rights/my-rights';
import { isExpert, isManager, isShipOwner, keepsInventory } from '../rights/rights';
import { Sync1Provider } from '../synchronisation/sync1';

const { ErrorMessage } = AppConstants;
const { INSPECTION_CHANNEL, SHIP_CHANNEL } = channel_type;

type Inspection = Stored<InspectionCreationModel>;
type Hub = PageParameters['ShipContentPage'];

/** A ship's inventory, as the last completed inspection has left it and the client has changed it since. */
export interface ShipInventory {
  readonly inspection: Inspection;
  /** How many materials are on board, or may be. */
  readonly materialCount: number;
  /** For these the client has asked an expert; the results of some are on their way back. */
  readonly requests: readonly CheckedMaterial[];
  readonly openRequestCount: number;
}

/**
 * Tells the hub of a ship how things stand, and what the pages take to which it leads, or why the user can't go there. Of
 * a ship that the online search has found, the documents are brought first.
 */
@Injectable({ providedIn: 'root' })
export class ShipHubProvider {
  private readonly cards = inject(InspectionCardsProvider);
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);
  private readonly inspections = inject(ShipInspections);
  private readonly rights = inject(MyRights);
  private readonly sync = inject(Sync1Provider);

  /** Nothing for a ship without a completed inspection. */
  async inventoryOf(hub: Hub): Promise<ShipInventory | undefined | Refusal> {
    const inspection = await this.newestInspection(hub, [Status.COMPLETED]);
    if (!inspection || inspection instanceof Refusal) return inspection;
    const materials = this.checks.listedMaterials(inspection._id);
    const withStatus = (...statuses: number[]) =>
      materials.filter(({ last_modification_status }) => statuses.includes(Number(last_modification_status)));
    return {
      inspection,
      materialCount: materials.filter(({ showInContained }) => showInContained).length,
      requests: withStatus(...WITH_EXPERT),
      openRequestCount: withStatus(MODIFICATION_HISTORY.PENDING_EXPERT).length,
    };
  }

  async toInspections(hub: Hub): Promise<Hub | Refusal> {
    const refusal = hub.prevPage === 'SEARCH' && (await this.fetch(hub.shipData));
    return refusal || hub;
  }

  /** The reports of the ongoing inspection, or else of the last one. Clients see those of an inspection that they work on. */
  async toReports(hub: Hub): Promise<PageParameters['ReportTabsPage'] | Refusal> {
    const inspection = await this.newestInspection(hub, [Status.PENDING, Status.COMPLETED]);
    if (inspection instanceof Refusal) return inspection;
    const roles = AppConstants.LOGGED_IN_USER_ROLE;
    if (!inspection) {
      const { INFORMATION, NO_ONGOING_CLOSED_INSPECTION, NO_ONGOING_INSPECTION } = ErrorMessage;
      return new Refusal(keepsInventory(roles) ? NO_ONGOING_CLOSED_INSPECTION : NO_ONGOING_INSPECTION, INFORMATION);
    }
    const isOngoing = isUnfinished(inspection);
    const isAssigned = isShipOwner(roles) && (await this.isAssigned(inspection));
    if (isShipOwner(roles) && isOngoing && !isAssigned) return new Refusal(ErrorMessage.CANT_OPEN_REPORTS);
    const isFound = hub.prevPage === 'SEARCH';
    const maintainanceData = isShipOwner(roles) ? [] : await this.requestsOf(hub);
    return {
      data: {
        id: inspection._id,
        shipData: hub.shipData,
        isCreateReport: !isFound && (isExpert(roles) || isAssigned),
        pagetype: isFound ? 'SEARCH' : undefined,
        isExpertDoingMaintenance: !isFound && isExpert(roles) && maintainanceData.length > 0,
        maintainanceData,
        selectedTab: isOngoing ? Reports.INITIAL_TITLE : Reports.MAINTENANCE_TITLE,
      },
    };
  }

  /** The materials for which the client has asked an expert. */
  async toRequests(hub: Hub): Promise<PageParameters['InspectionContentPage'] | Refusal> {
    const inventory = await this.inventoryOf(hub);
    if (inventory instanceof Refusal) return inventory;
    if (!inventory?.requests.length) return new Refusal('There is no new or pending client maintenance request');
    const inspectionData = await this.cards.cardOf(inventory.inspection._id);
    if (!inspectionData) return new Refusal(ErrorMessage.SOME_THING_WRONG);
    return {
      inspectionData,
      prevpagename: 'CLIENT_MAINTAINANCE',
      maintainanceData: inventory.requests,
      isInspectionEditAllowed: isExpert(AppConstants.LOGGED_IN_USER_ROLE),
    };
  }

  /** For managers, and for those whom the client has put in charge. The ship's library is open to the same people. */
  async toInventory(hub: Hub): Promise<PageParameters['IhmInvenotyClientPage'] | Refusal> {
    const inventory = await this.inventoryOf(hub);
    if (inventory instanceof Refusal) return inventory;
    if (!inventory) return new Refusal('The IHM maintenance has not yet started.');
    const { inspection, materialCount } = inventory;
    if (!(await this.isInCharge(inspection))) return new Refusal(ErrorMessage.MAINTENANCE_NOT_ALLOWED, '');
    const inspectionData = await this.cards.cardOf(inspection._id);
    if (!inspectionData) return new Refusal(ErrorMessage.SOME_THING_WRONG);
    return { inspectionData, sumhazardSampleVisual: materialCount, shipData: hub.shipData };
  }

  private async requestsOf(hub: Hub): Promise<readonly CheckedMaterial[]> {
    const inventory = await this.inventoryOf(hub);
    return !inventory || inventory instanceof Refusal ? [] : inventory.requests;
  }

  private async isAssigned({ client }: Inspection): Promise<boolean> {
    const record = await this.database.getRecordById(client, DocumentType.I_CLIENT);
    return record !== 'fail' && this.rights.mayInspectFor(record);
  }

  private async isInCharge({ client }: Inspection): Promise<boolean> {
    if (isManager(AppConstants.LOGGED_IN_USER_ROLE)) return true;
    const record = await this.database.getRecordById(client, DocumentType.I_CLIENT);
    return record !== 'fail' && this.rights.mayMaintainFor(record);
  }

  /** With the first of the statuses that any inspection of the ship has. */
  private async newestInspection(
    { shipData, prevPage }: Hub,
    statuses: readonly Status[],
  ): Promise<Inspection | undefined | Refusal> {
    if (prevPage !== 'SEARCH') return this.inspections.newestWith(statuses, shipData.id);
    const found = newestFound(statuses, foundInspections(shipData));
    return (
      found &&
      ((await this.fetch(shipData, found.uid)) ?? this.database.documents.get(found.uid, DocumentType.INSPECTION))
    );
  }

  /** Brings what the server has of a ship, and of one of its inspections. */
  private async fetch({ shipCreationModel: ship }: ShipViewModel, inspection?: string): Promise<Refusal | undefined> {
    const numbers = ship ? [ship.ship_reg_no, ship.ship_imo_no].filter(Boolean) : [];
    const channels = numbers.map((number) => SHIP_CHANNEL + number);
    if (inspection) channels.push(INSPECTION_CHANNEL + inspection);
    const outcome = await this.sync.replicateRemoteDbToLocalSearchDbForInspection(channels);
    return outcome === 'complete' ? undefined : SLOW_CONNECTION;
  }
}

/** The search brings a ship's inspections in the place of their ids. */
function foundInspections({ shipCreationModel: ship }: ShipViewModel): readonly FoundInspection[] {
  return ship ? (ship.inspections as readonly unknown[] as readonly FoundInspection[]) : [];
}
