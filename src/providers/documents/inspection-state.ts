import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { DocumentCopy } from '../store/document-copy';

/** Whether the ship is still being inspected: afterwards the inspection is closed, or its inventory maintained. */
export function isOngoing(documents: DocumentCopy, inspectionId: string): boolean {
  const inspection = documents.get(inspectionId, DocumentType.INSPECTION);
  return inspection !== undefined && isUnfinished(inspection);
}

/** The same for an inspection at hand. */
export function isUnfinished({ status }: Pick<InspectionCreationModel, 'status'>): boolean {
  return Number(status) === Status.PENDING;
}
