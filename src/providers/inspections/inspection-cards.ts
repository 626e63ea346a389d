import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import { DbHelperProvider } from '../documents/db-helper';
import { isOngoing } from '../documents/inspection-state';
import { MyRights } from '../rights/my-rights';
import { StoredFiles } from '../pictures/stored-files';
import { sortDatawithKey } from '../formats/lists';
import { Refusal, SLOW_CONNECTION } from '../server/refusal';
import { Sync1Provider } from '../synchronisation/sync1';
import { InspectionAccess, accessTo } from '../rights/inspection-access';

/** A ship's inspections as cards, and how the user may open them. All documents come from the in-memory copy. */
@Injectable({ providedIn: 'root' })
export class InspectionCardsProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly files = inject(StoredFiles);
  private readonly rights = inject(MyRights);
  private readonly sync = inject(Sync1Provider);

  /**
   * The newest first; an inspection that isn't on this device has no card. Those of a ship that the online search has
   * found are brought first.
   */
  async cardsOf(shipId: string, origin: ShipOrigin): Promise<InspectionViewModel[] | Refusal> {
    // A ship that several devices have changed may name one twice.
    const ids = [...new Set(this.database.documents.get(shipId, DocumentType.SHIP)?.inspections)];
    if (origin === 'SEARCH' && !(await this.fetch(ids))) return SLOW_CONNECTION;
    const cards = await Promise.all(ids.map((id) => this.cardOf(id)));
    return sortDatawithKey(
      cards.filter((card) => card !== undefined),
      'timestamp',
    );
  }

  /** As it stands at this moment: a synchronisation may have closed it since its card was made. */
  async accessTo(
    { id, isCompleted, inspectionCreatedBy }: InspectionViewModel,
    origin: ShipOrigin,
  ): Promise<InspectionAccess> {
    const inspection = this.database.documents.get(id, DocumentType.INSPECTION);
    const client = this.database.documents.get(inspection?.client ?? '', DocumentType.I_CLIENT);
    const opened = {
      isDraft: !isCompleted,
      isOngoing: isOngoing(this.database.documents, id),
      createdBy: inspectionCreatedBy,
      isClientAssigned: await this.rights.mayInspectFor(client ?? {}),
    };
    return accessTo(opened, origin, AppConstants.LOGGED_IN_USER_ROLE);
  }

  /** Nothing when the inspection or its ship's particulars aren't on this device. */
  async cardOf(id: string): Promise<InspectionViewModel | undefined> {
    const inspection = this.database.documents.get(id, DocumentType.INSPECTION);
    const details = this.database.documents.get(inspection?.general_details ?? '', DocumentType.I_GENERAL_DETAILS);
    if (!inspection || !details) return undefined;
    return Object.assign(new InspectionViewModel(), {
      id,
      flag: details.flag,
      shipName: details.ship_name,
      shipRegno: details.ship_reg_no,
      shipIMONo: details.ship_imo_no,
      shipImage: await this.files.thumbnailOf(this.database.documents.get(details.ship_photo, DocumentType.IMAGE)),
      inspectionNumber: inspection.inspection_number,
      isCompleted: inspection.is_completed,
      status: inspection.status,
      labResultCount: inspection.lab_result_summary,
      timestamp: inspection.cdt,
      inspectionCreatedBy: inspection.user_type ?? [],
    });
  }

  private async fetch(inspections: readonly string[]): Promise<boolean> {
    const channels = inspections.map((id) => channel_type.INSPECTION_CHANNEL + id);
    return (await this.sync.replicateRemoteDbToLocalSearchDbForInspection(channels)) === 'complete';
  }
}
