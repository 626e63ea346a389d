import { AppConstants } from '../../models/app-constants';
import { COMMENT_STATUS, STATUS_HISTORY, STATUS_HISTORY_NAME } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { CHANGE_NAMES } from '../checks/change-names';
import { isValidated, isWithdrawn } from '../checks/modification-progress';
import { ihmLibDocumentsNames } from '../value-lists/maintenance-lists';
import type { ListedModification, Place } from './listed-modification';
import type { LibraryDocument } from './ship-library';

const { MODIFICATION_SELECTED_FILTER_TEXT: FILTER } = AppConstants;

type Material = Stored<ExpectedHazardMaterialModel>;

interface Dated {
  /** Tells the records of a list apart: a material may have two. */
  readonly id: string;
  /** Time stamp by which the records are sorted; empty where there is none. */
  readonly date: string;
  /** What was changed, or what became of the comment or document, in words. */
  readonly change: string;
}

/** Something that has happened in the maintenance of an inventory. */
export type MaintenanceEntry =
  | (Dated & Place & { readonly kind: 'material' | 'comment'; readonly material: Material })
  | (Dated & { readonly kind: 'document'; readonly document: LibraryDocument });

export function materialEntry({ material, date, locname, sublocname }: ListedModification): MaintenanceEntry {
  return { id: material._id, kind: 'material', material, date, locname, sublocname, change: changeOf(material) };
}

/** Nothing for a material on which nobody has ever commented. */
export function commentEntry(material: Material, place: Place): MaintenanceEntry | undefined {
  const { comment_date: date, comment_status } = material;
  if (!date) return undefined;
  const isDeleted = Number(comment_status) === COMMENT_STATUS.DELETED;
  const change = isDeleted ? FILTER.COMMENT_DELETED : comment_status ? FILTER.COMMENT_ARCHIVED : '';
  return { ...place, id: `comment on ${material._id}`, kind: 'comment', material, date, change };
}

export function documentEntry(document: LibraryDocument): MaintenanceEntry {
  const change = document.is_deleted ? FILTER.DOC_DELECTED_TXT : FILTER.DOC_ARCHIVED_TXT;
  return { id: document._id, kind: 'document', document, date: document.cdt ?? '', change };
}

/** Only what is settled says what it has changed. */
function changeOf({ last_modification_status: status, last_history_status }: Material): string {
  if (!isValidated(status) && !isWithdrawn(status)) return STATUS_HISTORY_NAME.PENDING;
  const change = Number(last_history_status);
  return change === STATUS_HISTORY.INITIAL ? '' : (CHANGE_NAMES[change] ?? '');
}

/** One of the filter's texts, or types of library document. */
export type RecordFilter = string | readonly string[];

export function passes(entry: MaintenanceEntry, filter: RecordFilter): boolean {
  if (typeof filter === 'string') return filter === FILTER.ALL || isChosen(entry, filter);
  // Without any type there remains what doesn't say what it has changed.
  if (filter.length === 0) return entry.kind === 'material' && entry.change === '';
  return entry.kind === 'document' && filter.includes(entry.document.name);
}

function isChosen(entry: MaintenanceEntry, filter: string): boolean {
  switch (entry.kind) {
    case 'material':
      return filter === FILTER.ALL_HAZARDS || filter === entry.change;
    case 'comment':
      return filter === entry.change && entry.material.comment !== '';
    case 'document':
      if (filter === FILTER.ALL_REFERENCE_DOCS) return true;
      return filter === (entry.document.is_deleted ? FILTER.DOC_DELECTED : FILTER.DOC_ARCHIVED);
  }
}

/** The types that the library knows, and those that users have added. */
export function documentTypes(entries: readonly MaintenanceEntry[]): string[] {
  const names = entries.flatMap((entry) => (entry.kind === 'document' ? entry.document.name : []));
  return [...new Set([...ihmLibDocumentsNames, ...names])];
}
