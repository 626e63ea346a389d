import { hullCoatings } from '../value-lists/inventory-lists';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { LabResultViewModel } from '../../models/checks/lab-result-view-model';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationGroupViewModel } from '../../models/locations/location-group-view-model';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import type { CheckedMaterial } from '../checks/material-checks';

/** A material as the list of an inspection's locations shows it. */
export interface ListedMaterial extends CheckedMaterial {
  readonly qrcode: string;
  /** What the number of the sample that is still to be taken will begin with. */
  readonly nextSampleNo: string;
  /** What a laboratory has found in the material's sample, or is to find. */
  readonly analysis?: { readonly sample: SampleCheckModel; readonly labResult: Stored<LabResultModel> };
}

export interface ListedLocation extends LocationViewModel {
  /** Whether there is a picture that shows where it is, on this device or not. */
  readonly isMarked: boolean;
  materialArrayList: ListedMaterial[];
}

export type ListedZone = LocationGroupViewModel<ListedLocation>;

export interface ListedLabResult extends LabResultViewModel {
  lab_result: Stored<LabResultModel>;
}

/** Without those that the client has added. */
export function materialsOfSurvey<M extends ExpectedHazardMaterialModel>(materials: readonly M[]): M[] {
  return materials.filter(({ created_by_client }) => !created_by_client);
}

/** What has to be said of the location before it can be checked on board. */
export function missingDetails(location: ListedLocation): string[] {
  const { isMarked, deck, subSectionName, locName, compartmentEquipment, components } = location;
  const details = {
    'marked picture': isMarked,
    deck: deck || subSectionName === hullCoatings,
    'location/zone': locName,
    'compartment or equipment': compartmentEquipment,
    components,
  };
  return Object.entries(details).flatMap(([name, isThere]) => (isThere ? [] : name));
}
