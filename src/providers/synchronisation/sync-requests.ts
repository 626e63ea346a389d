import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { DbHelperProvider } from '../documents/db-helper';
import { Events } from '../screen/events';

/** Has a ship synchronised after somebody has changed something of it: at once, or as soon as the running one has ended. */
@Injectable({ providedIn: 'root' })
export class SyncRequests {
  private readonly database = inject(DbHelperProvider);
  private readonly events = inject(Events);

  ofShip(shipId: string): void {
    this.events.publish('syncdata', shipId);
  }

  ofInspection(inspectionId: string): void {
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    if (inspection?.ship_id) this.ofShip(inspection.ship_id);
  }
}
