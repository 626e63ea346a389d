import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY, STATUS_HISTORY } from '../../models/app-constants/status';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import type { Refused } from '../documents/refusals';
import type { Written } from '../documents/writes';
import { MaterialChecks } from './material-checks';
import { awaitsExpert } from './modification-progress';

/** What becomes of the modifications that clients make to materials. */
export abstract class Modifications extends MaterialChecks {
  /** Whether an IHM expert has been asked to sample the material, or is about to be. */
  checkIfHazmatIsPendingExpert(materialId: string): boolean {
    const material = this.database.documents.get<ExpectedHazardMaterialModel>(materialId);
    return material !== undefined && awaitsExpert(material.last_modification_status);
  }

  /**
   * How many of the inspection's materials have one of the statuses. When the first of these is "validated", those that
   * a report holds already don't count.
   */
  getInventorModificationCounts(statuses: readonly MODIFICATION_HISTORY[], inspection_id: string): number {
    const materials = this.find<ExpectedHazardMaterialModel>({
      type: DocumentType.EXPECTED_HAZARD,
      inspection_id,
      last_modification_status: { $in: statuses },
    });
    if (statuses[0] !== MODIFICATION_HISTORY.VALIDATED) return materials.length;
    return materials.filter(({ report_generated }) => !report_generated).length;
  }

  /** Shows on the material where its newest modification stands. */
  updateLastStatusInHazrad(
    materialId: string,
    status: MODIFICATION_HISTORY,
    { history_status }: Pick<HistoryClientModel, 'history_status'>,
  ): Promise<Written | Refused> {
    return this.database.changeDocument<ExpectedHazardMaterialModel>(materialId, {
      last_modification_status: status,
      last_history_status: status === MODIFICATION_HISTORY.DELETED ? STATUS_HISTORY.DELETED : history_status,
    });
  }
}
