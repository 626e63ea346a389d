import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import { DbHelperProvider } from '../documents/db-helper';
import { type InspectionRights, type Visit, whatMayBeDone } from './inspection-rights';

/** What whoever is logged in may do. */
@Injectable({ providedIn: 'root' })
export class MyRights {
  private readonly database = inject(DbHelperProvider);

  /** In the inspection as it stands at this moment. */
  in(inspectionId: string, { mode, isEditable = false }: Partial<Omit<Visit, 'isOngoing'>>): InspectionRights {
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    const isOngoing = Number(inspection?.status) === Status.PENDING;
    return whatMayBeDone({ mode, isEditable, isOngoing }, AppConstants.LOGGED_IN_USER_ROLE);
  }
}
