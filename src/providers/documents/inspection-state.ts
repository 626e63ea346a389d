import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import type { DocumentCopy } from '../store/document-copy';

/** Whether the ship is still being inspected: afterwards the inspection is closed, or its inventory maintained. */
export function isOngoing(documents: DocumentCopy, inspectionId: string): boolean {
  return Number(documents.get(inspectionId, DocumentType.INSPECTION)?.status) === Status.PENDING;
}
