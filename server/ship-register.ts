import { NON_ZL_SHIP } from '../src/models/app-constants/document-types';
import { BUILDERS, FLEET, type FleetShip, OWNERS } from './sample-data/fleet.ts';
import { NEW_SHIPS } from './sample-data/new-ships.ts';

const REGISTER = [...FLEET, ...NEW_SHIPS].filter(({ registerNumber }) => registerNumber !== NON_ZL_SHIP);

/** What the ship register tells of the ship with a number, if there is one. */
export function lookUpShip(registerNumber: string) {
  const wanted = registerNumber.trim().toUpperCase();
  const ship = REGISTER.find((candidate) => candidate.registerNumber === wanted);
  return ship && describe(ship);
}

function describe(ship: FleetShip) {
  const owner = OWNERS[ship.owner];
  const manager = OWNERS[ship.manager ?? ship.owner];
  const builder = BUILDERS[ship.builder];
  return {
    registerNumber: ship.registerNumber,
    imoNumber: ship.imoNumber,
    name: ship.name,
    shipFlag: ship.flag,
    connectingDistrict: owner.district,
    connectingDistrictCode: owner.surveyCentre,
    distinctiveNLetters: ship.callSign,
    registrationPort: ship.port,
    type: ship.type,
    tonnage: String(ship.grossTonnage),
    deliveryDate: `${ship.delivered.split('/').reverse().join('-')}T00:00:00`,
    managerName: manager.company,
    managerAddress: manager.address,
    managerEmailId: manager.email,
    managerTelNumber: manager.telephone,
    ownerName: owner.company,
    regOwnerAddress: owner.address,
    regOwnerEmailId: owner.email,
    regOwnerTelNumber: owner.telephone,
    builderName: ship.builder,
    shipBuilderAddress: builder.address,
    shipBuilderEmailId: builder.email,
    shipBuilderTelNumber: builder.telephone,
  };
}
