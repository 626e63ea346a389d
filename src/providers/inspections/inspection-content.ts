import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import type { ShipClientModel } from '../../models/ships/ship-client-model';
import { calculateHistoryStatus, getMajorMinorStatus } from '../checks/history-status';
import { MaterialChecks } from '../checks/material-checks';
import { Modifications } from '../checks/modifications';
import { DbHelperProvider } from '../documents/db-helper';
import { isOngoing } from '../documents/inspection-state';
import { MyRights } from '../rights/my-rights';
import { SyncRequests } from '../synchronisation/sync-requests';
import { InspectionCounts } from './inspection-counts';
import { InspectionLocationsProvider } from './inspection-locations';

/**
 * The names by which other parts of the system ask about inspections. Each passes on to the service whose subject it is:
 * inject that one where you write something new.
 */
@Injectable({ providedIn: 'root' })
export class InspectionContentProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly counts = inject(InspectionCounts);
  private readonly database = inject(DbHelperProvider);
  private readonly locations = inject(InspectionLocationsProvider);
  private readonly modifications = inject(Modifications);
  private readonly rights = inject(MyRights);
  private readonly syncRequests = inject(SyncRequests);

  readonly calculateHistoryStatus = calculateHistoryStatus;
  readonly getMajorMinorStatus = getMajorMinorStatus;

  readonly getAllVisualCheckAndSampleCheckVersion = bound(this.checks, 'getAllVisualCheckAndSampleCheckVersion');
  readonly getInitialVisualCheckOrSampleCheckVersion = bound(this.checks, 'getInitialVisualCheckOrSampleCheckVersion');
  readonly getLastVisualCheckOrSampleCheckVersion = bound(this.checks, 'getLastVisualCheckOrSampleCheckVersion');
  readonly getLastVisualOrSampleValidatedVersion = bound(this.checks, 'getLastVisualOrSampleValidatedVersion');
  readonly getLastClientHistoryVersion = bound(this.checks, 'getLastClientHistoryVersion');
  readonly getAllClientHistoryVersion = bound(this.checks, 'getAllClientHistoryVersion');
  readonly getVisualOrSampleHistoryClient = bound(this.checks, 'getVisualOrSampleHistoryClient');
  readonly getCheckResultDataFromLabdataForSingleHazard = bound(
    this.checks,
    'getCheckResultDataFromLabdataForSingleHazard',
  );
  readonly getLastCheckResultForHazard = bound(this.checks, 'getLastCheckResultForHazard');
  readonly getVscpLocExpectedMaterialsDataFromDb = bound(this.checks, 'getVscpLocExpectedMaterialsDataFromDb');

  readonly getInventorModificationCounts = bound(this.modifications, 'getInventorModificationCounts');
  readonly updateHazmatMainAndHistoryStatus = bound(this.modifications, 'updateHazmatMainAndHistoryStatus');
  readonly updateLastStatusInHazrad = bound(this.modifications, 'updateLastStatusInHazrad');

  readonly makeLocationViewModel = bound(this.locations, 'viewOf');
  readonly updateInspectionHazrdMaxCount = bound(this.counts, 'noteHighestNumber');
  readonly getSampleData = (id: string) => this.database.getRecordById(id, DocumentType.SAMPLE_CHECK);
  readonly getExpectedHazardDataByHazardId = (id: string) =>
    this.database.getRecordById(id, DocumentType.EXPECTED_HAZARD);

  checkCurrentInspectionIsOngoing(inspectionId: string): boolean {
    return isOngoing(this.database.documents, inspectionId);
  }

  async checkClientHasAccessToDoIhmInspection(client: ShipClientModel | 'fail'): Promise<boolean> {
    return client !== 'fail' && this.rights.mayInspectFor(client);
  }

  async checkClientHasAccessToDoIhmMaintenance(client: Partial<ShipClientModel> | 'fail'): Promise<boolean> {
    return client !== 'fail' && this.rights.mayMaintainFor(client);
  }

  publishSyncStartEvent(type: 'INSPECTION' | 'SHIP', id: string): void {
    if (type === 'SHIP') this.syncRequests.ofShip(id);
    else this.syncRequests.ofInspection(id);
  }
}

function bound<S extends object, N extends keyof S>(service: S, name: N): S[N] {
  const operation = service[name];
  return typeof operation === 'function' ? operation.bind(service) : operation;
}
