import type { NewDocument } from '../../src/models/document';
import { SampleCheckModel } from '../../src/models/checks/sample-check-model';
import { HistoryClientModel } from '../../src/models/maintenance/history-client-model';
import { ImageModel } from '../../src/models/pictures/image-model';
import { InspectionCreationModel } from '../../src/models/inspections/inspection-creation-model';
import { ExpectedHazardMaterialModel } from '../../src/models/locations/expected-hazard-material-model';
import { LocationCreateModel } from '../../src/models/locations/location-create-model';
import { ShipCreationModel } from '../../src/models/ships/ship-creation-model';

/** What an inspection of a fleet consists of, by frequency. */
const KINDS = [
  ExpectedHazardMaterialModel,
  SampleCheckModel,
  ImageModel,
  ExpectedHazardMaterialModel,
  LocationCreateModel,
  ImageModel,
  SampleCheckModel,
  HistoryClientModel,
];
const PER_SHIP = 150;

/** How many documents the server has. */
export const FLEET_SIZE = 20_000;

/** Ships with one inspection each and the records of those inspections, as a synchronisation brings them. */
export function fleet(size: number): (NewDocument & { _id: string })[] {
  return Array.from({ length: size }, (_, number) => {
    const ship = Math.floor(number / PER_SHIP);
    const inspection_id = id('inspection', ship);
    const own = { _id: id('document', number), _rev: '1-0', uid: id('document', number), cdt: '2024-03-01 10:00:00' };
    const channels = `INSPECTION_${inspection_id}`;
    if (number % PER_SHIP === 0) return Object.assign(new ShipCreationModel(), own, { channels: `SHIP_${ship}` });
    if (number % PER_SHIP === 1) return Object.assign(new InspectionCreationModel(), own, { channels });
    const links = { inspection_id, hazard_id: id('hazard', number >> 2), location_id: id('location', number >> 4) };
    return Object.assign(new (KINDS[number % KINDS.length] ?? ShipCreationModel)(), own, links, { channels });
  });
}

/** Like the ids of real documents in length, and in no order. */
function id(kind: string, number: number): string {
  const scattered = Math.imul(number + 1, 0x9e3779b1) >>> 0;
  return `${scattered.toString(16).padStart(8, '0')}-${kind}-${number}`.padEnd(32, '0');
}
