import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import type { TagImageModel } from '../../models/locations/location-sections';
import type { ImageModel } from '../../models/pictures/image-model';

/** A location that an inspection is to have, worked out from somewhere else. */
export interface PlannedLocation extends Pick<LocationCreateModel, 'ihm_inventory' | 'general_details'> {
  /** Where another inspection has marked it. */
  readonly mark?: { readonly tag: TagImageModel; readonly picture: ImageModel };
  readonly materials: readonly PlannedMaterial[];
}

export type PlannedMaterial = Pick<
  ExpectedHazardMaterialModel,
  'material_name' | 'doc_analysis_result' | 'check_procedures' | 'serial_no'
>;
