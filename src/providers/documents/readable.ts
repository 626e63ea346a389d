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
import { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { ImageModel } from '../../models/pictures/image-model';
import { PdfModel } from '../../models/pictures/pdf-model';
import { IhmLibraryModel } from '../../models/ships/ihm-library-model';
import { UserProfileModel } from '../../models/session/user-profile-model';
import { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';
import { ShipClientModel } from '../../models/ships/ship-client-model';
import { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import { betweenCommas } from '../formats/lists';
import type { StoreDocument } from '../store/document-copy';

type Fields = Readonly<Record<string, unknown>>;

/** Fields that may hold another kind than in a new record. */
const OF_SEVERAL_KINDS = ['assigned_to', 'check_result', 'risk_assessment', 'serial_no', 'total_max_hazard_count'];

/** New records: what each field holds tells its kind. */
const MODELS = new Map(
  [
    new ExpectedHazardMaterialModel(),
    new HistoryClientModel(),
    new IhmLibraryModel(),
    new ImageModel(),
    Object.assign(new InspectionCreationModel(), { docs_ref: new DocRef() }),
    new InspectionHazmatExpertModel(),
    new InspectionLaboratoryModel(),
    new InspectionReportPreparedByModel(),
    new Inspection_Org_DocModel(),
    new Inspection_Other_DocModel(),
    new LabResultModel(),
    new LocationCreateModel(),
    new PdfModel(),
    new SampleCheckModel(),
    new ShipAssignmentModel(),
    new ShipClientModel(),
    new ShipCreationModel(),
    new ShipGeneralDetailsModel(),
    new UserProfileModel(),
    new VisualCheckModel(),
  ].map((model) => [model.type as string, withOneKind(model)]),
);

function withOneKind(model: object): Fields {
  return Object.fromEntries(Object.entries(model).filter(([name]) => !OF_SEVERAL_KINDS.includes(name)));
}

/**
 * A document as screens and reports can take it. Other versions have left numbers, nothing or worse where a text or a list
 * belongs: such a field counts as empty, so that one record doesn't take a whole list away. It stays stored as it is.
 */
export function readable<T extends StoreDocument>(document: T): T {
  const model = MODELS.get(document.type);
  return model ? ofKind(document, model) : document;
}

function ofKind<T extends Fields>(fields: T, model: Fields): T {
  const changes: [string, unknown][] = [];
  for (const name in model) {
    const value = fields[name];
    const right = valueOfKind(value, model[name]);
    if (right !== value) changes.push([name, right]);
  }
  return changes.length ? { ...fields, ...(Object.fromEntries(changes) as object) } : fields;
}

function valueOfKind(value: unknown, empty: unknown): unknown {
  if (value === undefined) return value;
  if (typeof empty === 'string') return textOf(value);
  if (Array.isArray(empty)) return listOf(value);
  if (!isRecord(empty)) return value;
  // Absent, not empty: that a location has a place in the inventory says that it is part of the plan.
  return isRecord(value) ? ofKind(value, empty) : undefined;
}

function textOf(value: unknown): string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' ? String(value) : '';
}

function listOf(value: unknown): readonly unknown[] {
  if (typeof value === 'string') return betweenCommas(value);
  if (!Array.isArray(value)) return [];
  return value.includes(null) ? value.map((entry: unknown) => entry ?? '') : value;
}

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
