import { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { LocationCreateModel } from '../../models/locations/location-create-model';
import { newDocumentId } from '../store/new-document';
import type { Write } from '../store/writes';
import { randomStr } from '../formats/random-id';

const DISPLAY_ID_LENGTH = 6;

/** A location that can be filled in and then stored. */
export function newLocation(inspection_id: string, fields: Partial<LocationCreateModel> = {}): LocationCreateModel {
  const own = { _id: newDocumentId(), display_uid: randomStr(DISPLAY_ID_LENGTH), inspection_id };
  return Object.assign(new LocationCreateModel(), fields, own);
}

/** A material that is expected at the location. */
export function newMaterial(
  { _id: location_id, inspection_id }: Pick<LocationCreateModel, '_id' | 'inspection_id'>,
  fields: Partial<ExpectedHazardMaterialModel>,
): ExpectedHazardMaterialModel {
  const own = { _id: newDocumentId(), display_uid: randomStr(DISPLAY_ID_LENGTH), location_id, inspection_id };
  return Object.assign(new ExpectedHazardMaterialModel(), fields, own);
}

/** Stores the location with its materials, which come first: the location makes them visible on other devices. */
export function creationOf(location: LocationCreateModel, materials: readonly ExpectedHazardMaterialModel[]): Write[] {
  const expected_hazard_materials = materials.map(({ _id }) => _id);
  const records = [...materials, { ...location, expected_hazard_materials }];
  return records.map((create) => ({ create, parent: location.inspection_id }));
}
