import type { LocationViewModel } from '../../models/locations/location-view-model';
import type { CheckedMaterial } from './material-checks';

/** A material as the list of an inspection's locations shows it. */
export interface ListedMaterial extends CheckedMaterial {
  readonly qrcode: string;
}

export interface ListedLocation extends LocationViewModel {
  materialArrayList: ListedMaterial[];
}
