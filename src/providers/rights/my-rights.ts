import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { ShipClientModel } from '../../models/ships/ship-client-model';
import { StorageProvider } from '../device/storage';
import { DbHelperProvider } from '../documents/db-helper';
import { isOngoing } from '../documents/inspection-state';
import { isAssigned, mayInspect, mayMaintain } from './client-access';
import { type InspectionRights, type Visit, whatMayBeDone } from './inspection-rights';
import { isShipOwner } from './rights';

type Client = Partial<ShipClientModel>;

/** What whoever is logged in may do. */
@Injectable({ providedIn: 'root' })
export class MyRights {
  private readonly database = inject(DbHelperProvider);
  private readonly storage = inject(StorageProvider);

  /** In the inspection as it stands at this moment. */
  in(inspectionId: string, { mode, isEditable = false }: Partial<Omit<Visit, 'isOngoing'>>): InspectionRights {
    const visit = { mode, isEditable, isOngoing: isOngoing(this.database.documents, inspectionId) };
    return whatMayBeDone(visit, AppConstants.LOGGED_IN_USER_ROLE);
  }

  /** Whether the client has the user work on the ship's ongoing inspection. */
  async mayInspectFor(client: Client): Promise<boolean> {
    return mayInspect(client, await this.namesOfUser());
  }

  /** Whether the user is one of the client's people in charge of the ship's inventory. */
  async mayMaintainFor(client: Client): Promise<boolean> {
    return mayMaintain(client, await this.namesOfUser());
  }

  /** Who inspects and where: of that, a ship owner changes only what the digital office has set up for owners. */
  mayChangeSetUp(inspectionId: string): boolean {
    if (!isShipOwner(AppConstants.LOGGED_IN_USER_ROLE)) return true;
    const { documents } = this.database;
    const inspection = documents.get(inspectionId, DocumentType.INSPECTION);
    const preparedBy = documents.get(inspection?.report_prepared_by ?? '', DocumentType.I_REPORT_BY);
    return preparedBy?.ship_owner_inspection === true;
  }

  /** Of ship owners, only those who were assigned to the ship. */
  mayReopen(inspectionId: string): boolean {
    if (!isShipOwner(AppConstants.LOGGED_IN_USER_ROLE)) return true;
    const { documents } = this.database;
    const inspection = documents.get(inspectionId, DocumentType.INSPECTION);
    const client = documents.get(inspection?.client ?? '', DocumentType.I_CLIENT);
    return client !== undefined && isAssigned(client, AppConstants.USERNAME);
  }

  /** The login, and the e-mail address if there is one. */
  private async namesOfUser(): Promise<readonly (string | undefined)[]> {
    return [AppConstants.USERNAME, await this.storage.get('email')];
  }
}
