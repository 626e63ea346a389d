import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { BucketType } from '../../models/maintenance/bucket-type';
import { MaterialChecks } from '../checks/material-checks';
import { Modifications } from '../checks/modifications';
import { DbHelperProvider } from '../documents/db-helper';
import { timeAgo } from '../formats/time-stamp';
import { inspectedShip } from '../ships/inspected-ship';
import { ShipSyncTimesProvider } from '../synchronisation/ship-sync-times';
import { shipKey } from '../synchronisation/sync-times';
import { BUCKETS, statusesIn } from './buckets';

/** How things stand with a ship's inventory. */
export interface MaintenanceFigures {
  /** How many materials are on board, or may be. */
  readonly materialCount: number;
  readonly modificationCounts: Readonly<Record<BucketType, number>>;
  /** When the society's answers last came to this device, in words. */
  readonly lastSync: string;
}

@Injectable({ providedIn: 'root' })
export class MaintenanceHubProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);
  private readonly modifications = inject(Modifications);
  private readonly syncTimes = inject(ShipSyncTimesProvider);

  /** Nothing when the inspection can't be read. */
  async figuresOf(inspectionId: string): Promise<MaintenanceFigures | undefined> {
    const isUpToDate = await this.database.bringCopyUpToDate();
    if (!isUpToDate || !this.database.documents.get(inspectionId, DocumentType.INSPECTION)) return undefined;
    const types: readonly BucketType[] = Object.keys(BUCKETS).map(Number);
    const counts = types.map((type) => [
      type,
      this.modifications.getInventorModificationCounts(statusesIn(type), inspectionId),
    ]);
    return {
      materialCount: this.checks.listedMaterials(inspectionId).filter(({ showInContained }) => showInContained).length,
      modificationCounts: Object.fromEntries(counts) as Record<BucketType, number>,
      lastSync: await this.lastSyncOf(inspectionId),
    };
  }

  private async lastSyncOf(inspectionId: string): Promise<string> {
    const ship = inspectedShip(this.database.documents, inspectionId);
    const time = ship && (await this.syncTimes.getlastSyncTimeForIndividualShip(shipKey(ship)));
    return time ? timeAgo(time) : AppConstants.ErrorMessage.NOT_SYNCED;
  }
}
