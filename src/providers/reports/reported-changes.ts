import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { isValidated } from '../checks/modification-progress';
import { sortData } from '../formats/lists';
import type { DocumentCopy } from '../store/document-copy';
import type { Write } from '../store/writes';

const { EXPECTED_HAZARD, HISTORY_CLIENT } = DocumentType;

/** The changes of an inspection's materials that a manual built at this moment tells as validated. */
export function validatedChanges(documents: DocumentCopy, inspection_id: string): Stored<HistoryClientModel>[] {
  const changes = documents.find({ type: HISTORY_CLIENT, inspection_id });
  return changes.filter(({ modification_status }) => isValidated(modification_status));
}

/** Notes that reports tell the changes; of a material, only while none has come after them. */
export function marksOfReported(documents: DocumentCopy, changes: readonly Stored<HistoryClientModel>[]): Write[] {
  const reported = new Set(changes.map(({ _id }) => _id));
  const materials = new Set(changes.map(({ hazard_id }) => hazard_id));
  const fields = { report_generated: true };
  const isUnmarked = (record: { report_generated?: boolean } | undefined) => record && !record.report_generated;
  const isSettled = (hazard_id: string) => {
    const [newest] = sortData(documents.find({ type: HISTORY_CLIENT, hazard_id }));
    return newest !== undefined && reported.has(newest._id);
  };
  return [
    ...[...reported]
      .filter((id) => isUnmarked(documents.get(id, HISTORY_CLIENT)))
      .map((change) => ({ change, type: HISTORY_CLIENT, fields })),
    ...[...materials]
      .filter((id) => isUnmarked(documents.get(id, EXPECTED_HAZARD)) && isSettled(id))
      .map((change) => ({ change, type: EXPECTED_HAZARD, fields })),
  ];
}
