import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import type { ImageModel } from '../../models/pictures/image-model';

/** A location that an inspection is to have, worked out from somewhere else. */
export interface PlannedLocation {
  readonly fields: Pick<LocationCreateModel, 'ihm_inventory' | 'general_details'> &
    Partial<Pick<LocationCreateModel, 'tag'>>;
  /** The picture on which the location is marked. */
  readonly picture?: ImageModel;
  readonly materials: readonly PlannedMaterial[];
}

export type PlannedMaterial = Pick<
  ExpectedHazardMaterialModel,
  'material_name' | 'doc_analysis_result' | 'check_procedures' | 'serial_no'
>;
