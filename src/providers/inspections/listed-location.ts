import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { LabResultViewModel } from '../../models/checks/lab-result-view-model';
import type { Stored } from '../../models/document';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import type { CheckedMaterial } from './material-checks';

/** A material as the list of an inspection's locations shows it. */
export interface ListedMaterial extends CheckedMaterial {
  readonly qrcode: string;
}

export interface ListedLocation extends LocationViewModel {
  materialArrayList: ListedMaterial[];
}

export interface ListedLabResult extends LabResultViewModel {
  lab_result: Stored<LabResultModel>;
}
