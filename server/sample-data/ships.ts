import { UserRole } from '../../src/models/app-constants/users';
import { IhmLibraryModel } from '../../src/models/ships/ihm-library-model';
import { ShipClientModel } from '../../src/models/ships/ship-client-model';
import { ShipCreationModel } from '../../src/models/ships/ship-creation-model';
import { ShipGeneralDetailsModel } from '../../src/models/ships/ship-general-details-model';
import { type Content, document } from '../document.ts';
import { newAssignment } from '../ship-assignments.ts';
import { daysAgo } from './values.ts';
import { fileName, image, pdf } from './files.ts';
import { FLEET, type FleetShip, OWNERS, shipChannel, shipId } from './fleet.ts';
import { SAMPLE_USERS } from './users.ts';

const DECKS = [
  'Nav. Bridge Deck',
  'Boat Deck',
  'Poop Deck',
  'Upper Deck',
  'Main Deck',
  'ER Upper Platform',
  'Tanktop ',
];

export const LIBRARY_DOCUMENT = 'Material Declaration Gaskets';

/** A ship with its details, client, pictures, plans and the people who work on it. */
export function shipDocuments(ship: FleetShip, inspections: string[]): Content[] {
  const id = shipId(ship);
  const channel = shipChannel(ship);
  const number = String(FLEET.indexOf(ship) + 1).padStart(2, '0');
  const cdt = daysAgo(400 - FLEET.indexOf(ship) * 20);
  const file = { parent_doc_id: id, cdt };
  const owner = OWNERS[ship.owner];
  const contact = { full_name: owner.contact, email: owner.email, phone_number: owner.telephone, cdt, mdt: cdt };
  return [
    document(ShipCreationModel, id, channel, {
      cdt,
      user_id: 'dora',
      user_type: [UserRole.DO],
      ship_reg_no: ship.registerNumber,
      ship_imo_no: ship.imoNumber,
      general_details: `${id}-details`,
      client: `${id}-client`,
      inspections,
    }),
    document(ShipGeneralDetailsModel, `${id}-details`, channel, {
      cdt,
      ship_id: id,
      applicable_regulation: 'EU_SRR',
      ship_reg_no: ship.registerNumber,
      ship_imo_no: ship.imoNumber,
      ship_name: ship.name,
      flag: ship.flag,
      distinctive_n_letter: ship.callSign,
      port_of_registry: ship.port,
      ship_type: ship.type,
      gross_tonnage: String(ship.grossTonnage),
      ship_builder_name: ship.builder,
      ship_owner_name: owner.company,
      date_of_delivery: ship.delivered,
      deck_array: DECKS,
      ship_photo: `${id}-photo`,
      ship_general_arrangements: [`${id}-plan`],
      ship_general_arrangement_pdf: `${id}-plan-pdf`,
      old_inspection: false,
    }),
    document(ShipClientModel, `${id}-client`, channel, {
      cdt,
      ship_id: id,
      client_type: 'Reg owner',
      company_name: owner.company,
      address: owner.address,
      contact_name: owner.contact,
      contact: owner.email,
      telephone_number: owner.telephone,
      responsible_person: { ...contact, position: 'Technical superintendent' },
      procurement_manager: contact,
      assigned_to: [owner.email],
    }),
    image(`${id}-photo`, channel, `ship-${number}.jpg`, file),
    image(`${id}-plan`, channel, `plan-${number}.jpg`, file),
    pdf(`${id}-plan-pdf`, channel, `plan-${number}.pdf`, file),
    document(IhmLibraryModel, `${id}-declaration`, channel, {
      cdt,
      ship_id: id,
      ihmlib_pdf: `${id}-declaration-pdf`,
      name: 'Material Declaration',
      reference: `MD-${ship.imoNumber}-01`,
      product_component_name: 'Gaskets of the fuel oil system',
    }),
    pdf(`${id}-declaration-pdf`, channel, fileName(LIBRARY_DOCUMENT), file),
    ...SAMPLE_USERS.filter(({ worksOn }) => worksOn.includes(ship.name)).map((user) =>
      newAssignment(id, channel, user, cdt),
    ),
  ];
}
