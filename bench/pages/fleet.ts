import { SampleCheckModel } from '../../src/models/checks/sample-check-model';
import type { NewDocument } from '../../src/models/document';
import { InspectionCreationModel } from '../../src/models/inspections/inspection-creation-model';
import { ExpectedHazardMaterialModel } from '../../src/models/locations/expected-hazard-material-model';
import { LocationCreateModel } from '../../src/models/locations/location-create-model';
import { HistoryClientModel } from '../../src/models/maintenance/history-client-model';
import { ImageModel } from '../../src/models/pictures/image-model';
import { UserProfileModel } from '../../src/models/session/user-profile-model';
import { ShipAssignmentModel } from '../../src/models/ships/ship-assignment-model';
import { ShipCreationModel } from '../../src/models/ships/ship-creation-model';
import { ShipGeneralDetailsModel } from '../../src/models/ships/ship-general-details-model';

/** Who works on the fleet: a user to whom the sample data give no ships. */
export const USER = 'ines';

/** What an inspection consists of, by frequency. */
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

/** Ships and documents of the fleet that the server has. */
export const SERVER_FLEET = [130, 20_000] as const;

type FleetDocument = NewDocument & { _id: string; channels: string };

/** The user's profile, and ships with one inspection each, as a synchronisation brings them. */
export function fleet(ships: number, size: number): FleetDocument[] {
  const user_channels = Array.from({ length: ships }, (_, ship) => `SHIP_${ship}`);
  const profile = { username: USER, user_channels };
  const documents = [
    stored(new UserProfileModel(), `profile-${USER}`, `USERPROFILE_${USER}`, profile),
    ...user_channels.flatMap(shipDocuments),
  ];
  const records = Array.from({ length: size - documents.length }, (_, number) => recordOf(ships, number));
  return [...documents, ...records];
}

function shipDocuments(channel: string, ship: number): FleetDocument[] {
  const [id, details, photo] = [idOf('ship', ship), idOf('details', ship), idOf('photo', ship)];
  const inspection = idOf('inspection', ship);
  const numbers = { ship_reg_no: String(ship), ship_imo_no: String(9_000_000 + ship) };
  return [
    stored(new ShipCreationModel(), id, channel, { ...numbers, general_details: details, inspections: [inspection] }),
    stored(new ShipGeneralDetailsModel(), details, channel, {
      ...numbers,
      ship_name: `Ship ${ship}`,
      ship_photo: photo,
    }),
    stored(new ImageModel(), photo, channel, { thumb_remote_url: 'thumb.jpg' }),
    stored(new ShipAssignmentModel(), idOf('assignment', ship), channel, { shipid: id, user_id: USER }),
    stored(new InspectionCreationModel(), inspection, `INSPECTION_${inspection}`, { ship_id: id }),
  ];
}

/** Of the same location, and of the first of its materials, as its neighbours. */
function recordOf(ships: number, number: number): FleetDocument {
  const kind = number % KINDS.length;
  const inspection_id = idOf('inspection', Math.floor(number / KINDS.length) % ships);
  const [hazard_id, location_id] = [ExpectedHazardMaterialModel, LocationCreateModel].map((model) =>
    idOf('document', number - kind + KINDS.indexOf(model)),
  );
  const Kind = KINDS[kind] ?? ImageModel;
  const links = { inspection_id, hazard_id, location_id };
  return stored(new Kind(), idOf('document', number), `INSPECTION_${inspection_id}`, links);
}

export function stored<T extends NewDocument>(
  record: T,
  _id: string,
  channels: string,
  fields: object,
): T & FleetDocument {
  return Object.assign(record, { _id, uid: _id, _rev: '1-0', cdt: '2024-03-01 10:00:00', channels }, fields);
}

/** Like the ids of real documents in length, and in no order. */
function idOf(kind: string, number: number): string {
  const scattered = Math.imul(number + 1, 0x9e3779b1) >>> 0;
  return `${scattered.toString(16).padStart(8, '0')}-${kind}-${number}`.padEnd(32, '0');
}
