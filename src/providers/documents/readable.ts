import type { DocumentsByType } from '../../models/documents-by-type';
import { UserRole } from '../../models/app-constants/users';
import { LabResultModel } from '../../models/checks/lab-result-model';
import { SampleCheckModel } from '../../models/checks/sample-check-model';
import { VisualCheckModel } from '../../models/checks/visual-check-model';
import { DocRef, InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import { InspectionHazmatExpertModel } from '../../models/inspections/inspection-hazmat-expert-model';
import { InspectionLaboratoryModel } from '../../models/inspections/inspection-laboratory-model';
import { Inspection_Org_DocModel, Inspection_Other_DocModel } from '../../models/inspections/inspection-ref-doc-model';
import { InspectionReportPreparedByModel } from '../../models/inspections/inspection-report-prepared-by-model';
import { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { LocationCreateModel } from '../../models/locations/location-create-model';
import { EmailToManagerModel } from '../../models/maintenance/email-to-manager-model';
import { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { ImageModel } from '../../models/pictures/image-model';
import { PdfModel } from '../../models/pictures/pdf-model';
import { IhmLibraryModel } from '../../models/ships/ihm-library-model';
import { LastAccessedShipModel } from '../../models/session/last-accessed-ship-model';
import { userData } from '../../models/session/user-data';
import { UserProfileModel } from '../../models/session/user-profile-model';
import { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';
import { ShipClientModel } from '../../models/ships/ship-client-model';
import { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import { listOf } from '../formats/lists';
import type { StoreDocument } from '../store/document-copy';

type Fields = Readonly<Record<string, unknown>>;

/** A new record of each type: what its fields hold is an example of their kind. */
const NEW_RECORDS: DocumentsByType = {
  email_to_manager: new EmailToManagerModel(),
  expected_hazard: new ExpectedHazardMaterialModel(),
  history: new HistoryClientModel(),
  i_client: new ShipClientModel(),
  i_general_details: new ShipGeneralDetailsModel(),
  i_ihm_hazmat_expert_company: new InspectionHazmatExpertModel(),
  i_laboratory: new InspectionLaboratoryModel(),
  i_org_docs_ref: new Inspection_Org_DocModel(),
  i_other_docs_ref: new Inspection_Other_DocModel(),
  i_report_by: new InspectionReportPreparedByModel(),
  ihm_library: new IhmLibraryModel(),
  image: new ImageModel(),
  inspection: { ...new InspectionCreationModel(), docs_ref: new DocRef(), user_type: [UserRole.EXPERT] },
  lab_result: new LabResultModel(),
  last_accessed_ship: new LastAccessedShipModel(),
  location: new LocationCreateModel(),
  pdf: new PdfModel(),
  sample_check: new SampleCheckModel(),
  ship: { ...new ShipCreationModel(), user_type: [UserRole.EXPERT] },
  ship_assignment: new ShipAssignmentModel(),
  user: new userData(),
  user_profile: new UserProfileModel(),
  visual_check: new VisualCheckModel(),
};

/** Fields that may hold another kind than in a new record. */
const OF_ANY_KIND = [
  ...['check_result', 'risk_assessment', 'serial_no', 'telephone_number', 'total_max_hazard_count'],
  ...['user_role', 'usertype'],
  // Only the number 0 says that a ship is somebody's.
  'ship_assignment.status',
];

/** Fields that say something by being absent: without a place in the inventory, for example, a location isn't in the plan. */
const TELLING = [
  ...['contained_conclusion', 'contained_pchm', 'ihm_inventory', 'portOfSurvey', 'procurement_manager'],
  ...['proposedSurveyDate', 'remark_notcontained', 'responsible_person'],
];

const MODELS = new Map(Object.entries(NEW_RECORDS).map(([type, record]) => [type, withOneKind(type, record)]));

function withOneKind(type: string, record: object): Fields {
  const isOfAnyKind = (name: string) => OF_ANY_KIND.includes(name) || OF_ANY_KIND.includes(`${type}.${name}`);
  return Object.fromEntries(Object.entries(record).filter(([name]) => !isOfAnyKind(name)));
}

/**
 * A document as screens and reports can take it. Other versions and servers have left out texts and lists, or have written
 * numbers, "null" or worse in their place: such a field counts as empty, a number as its digits, so that one record doesn't
 * take a whole list away. It stays stored as it is.
 */
export function readable<T extends StoreDocument>(document: T): T {
  const model = MODELS.get(document.type);
  return model ? likeIn(model, document) : document;
}

/** What was changed in a document as it was read: the rest of it, in parts too, stays as it is stored. */
export function storable(changed: object, read: Fields, stored: Fields): Fields {
  const fields = Object.entries(changed).map(([name, value]: [string, unknown]) => {
    const [before, kept] = [read[name], stored[name]];
    if (value === before) return [name, kept];
    return [name, isRecord(value) && isRecord(before) && isRecord(kept) ? storable(value, before, kept) : value];
  });
  return Object.fromEntries(fields) as Fields;
}

function likeIn<T extends Fields>(model: Fields, fields: T): T {
  let changed: Record<string, unknown> | undefined;
  for (const name in model) {
    const [example, stored] = [model[name], fields[name]];
    const value = isLacking(example, stored) && TELLING.includes(name) ? undefined : like(example, stored);
    if (value !== stored) (changed ??= { ...fields })[name] = value;
  }
  return (changed as T | undefined) ?? fields;
}

function isLacking(example: unknown, value: unknown): boolean {
  return isRecord(example) ? !isRecord(value) : value === undefined || value === null;
}

/** The value as one of the example's kind. */
function like(example: unknown, value: unknown): unknown {
  if (typeof example === 'string') return textOf(value);
  if (typeof example === 'number') return numberOf(value);
  if (Array.isArray(example)) return entriesOf(value, example[0] ?? '');
  if (isRecord(example)) return likeIn(example, isRecord(value) ? value : {});
  return value ?? undefined;
}

function textOf(value: unknown): string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' ? String(value) : '';
}

/** A status may be written in digits, that of a location as whether it is done. Other texts mean something else. */
function numberOf(value: unknown): unknown {
  return typeof value === 'boolean' || (typeof value === 'string' && /^\d+$/.test(value)) ? Number(value) : value;
}

function entriesOf(value: unknown, example: unknown): readonly unknown[] {
  const stored = listOf(value);
  const entries = stored.map((entry) => like(example, entry));
  return entries.some((entry, place) => entry !== stored[place]) ? entries : stored;
}

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
