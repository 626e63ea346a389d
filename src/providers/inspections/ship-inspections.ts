import { Injectable, inject } from '@angular/core';
import { parseISO } from 'date-fns';
import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import { DbHelperProvider } from '../documents/db-helper';
import { byCreation } from '../store/selector';

/** An inspection in an answer of the server. */
export interface FoundInspection {
  readonly uid: string;
  readonly status: Status;
  readonly timestamp?: string;
}

/** The inspections that a ship has had. */
@Injectable({ providedIn: 'root' })
export class ShipInspections {
  private readonly database = inject(DbHelperProvider);

  newest(ship_id: string): Stored<InspectionCreationModel> | undefined {
    return byCreation(this.database.documents.find({ type: DocumentType.INSPECTION, ship_id }), 'desc')[0];
  }

  /** With the first of these statuses that any inspection of the ship has. One in maintenance counts as completed. */
  newestWith(statuses: readonly Status[], ship_id: string): Stored<InspectionCreationModel> | undefined {
    const inspections = this.database.documents.find({ type: DocumentType.INSPECTION, ship_id });
    return firstWith(statuses, byCreation(inspections, 'desc'));
  }
}

/** The same among the inspections of a ship that the online search has found. */
export function newestFound(
  statuses: readonly Status[],
  inspections: readonly FoundInspection[],
): FoundInspection | undefined {
  return firstWith(statuses, inspections.toSorted(newestFirst));
}

function firstWith<I extends { readonly status: Status }>(
  statuses: readonly Status[],
  inspections: readonly I[],
): I | undefined {
  const found = statuses.map((status) => inspections.find((inspection) => stageOf(inspection) === status));
  return found.find((inspection) => inspection !== undefined);
}

/** The inventory of the last closed inspection is the ship's, whether its client has begun to change it or not. */
function stageOf({ status }: { readonly status: Status }): Status {
  return Number(status) === Status.MAINTENANCE_STARTED ? Status.COMPLETED : Number(status);
}

/** Those without a readable time keep their places. */
function newestFirst(a: FoundInspection, b: FoundInspection): number {
  return timeOf(b) - timeOf(a) || 0;
}

function timeOf({ timestamp }: FoundInspection): number {
  return parseISO(String(timestamp)).getTime();
}
