import { MODIFICATION_HISTORY } from '../../src/models/app-constants/status';
import { LabResultModel } from '../../src/models/checks/lab-result-model';
import { SampleCheckModel } from '../../src/models/checks/sample-check-model';
import type { NewDocument } from '../../src/models/document';
import { ExpectedHazardMaterialModel } from '../../src/models/locations/expected-hazard-material-model';
import { LocationCreateModel } from '../../src/models/locations/location-create-model';
import { GeneralDetailsModel } from '../../src/models/locations/location-sections';
import { HistoryClientModel } from '../../src/models/maintenance/history-client-model';
import { stored } from './fleet';

export const LOCATIONS = 300;
const MATERIALS_EACH = 3;
export const MATERIALS = LOCATIONS * MATERIALS_EACH;

/** By which its documents name the inspection. */
export const INSPECTION = 'inspection';
const CHANNEL = `INSPECTION_${INSPECTION}`;

export function largeInspection(): NewDocument[] {
  return Array.from({ length: LOCATIONS }, (_, number) => locationDocuments(`location-${number}`, number)).flat();
}

function locationDocuments(id: string, number: number): NewDocument[] {
  const materials = Array.from({ length: MATERIALS_EACH }, (_, place) => `${id}-${place}`);
  const general_details = Object.assign(new GeneralDetailsModel(), { location_zone: `Zone ${number % 15}` });
  const fields = { inspection_id: INSPECTION, expected_hazard_materials: materials, general_details };
  return [stored(new LocationCreateModel(), id, CHANNEL, fields), ...materials.flatMap(materialDocuments)];
}

/** Sampled, analysed, and changed by the client since. */
function materialDocuments(hazard_id: string): NewDocument[] {
  const sample_id = `${hazard_id}-sample`;
  const modification_status = MODIFICATION_HISTORY.VALIDATED;
  const material = { inspection_id: INSPECTION, last_modification_status: modification_status };
  return [
    stored(new ExpectedHazardMaterialModel(), hazard_id, CHANNEL, { ...material, material_name: 'Asbestos' }),
    stored(new SampleCheckModel(), sample_id, CHANNEL, { hazard_id }),
    stored(new LabResultModel(), `${hazard_id}-result`, CHANNEL, { sample_check_id: sample_id, check_result: 1 }),
    stored(new HistoryClientModel(), `${hazard_id}-history`, CHANNEL, { hazard_id, sample_id, modification_status }),
  ];
}
