import { DocumentType } from '../app-constants/document-types';

/** Who answers on board for a ship's inventory during its maintenance. */
export class ResponsiblePerson {
  full_name = '';
  position = '';
  email = '';
  phone_number = '';
  mdt = '';
  cdt = '';
}

/** Who buys for the ship. */
export class ProcurementManager {
  full_name = '';
  email = '';
  phone_number = '';
  cdt = '';
  mdt = '';
}

/** The client of a ship, and the client's people. */
export class ShipClientModel {
  _id = '';
  _rev = '';
  uid = '';
  ship_id = '';
  type = DocumentType.I_CLIENT;
  client_type = '';
  company_name = '';
  address = '';
  contact_name = '';
  /** The contact person's e-mail address. */
  contact = '';
  /** As typed. */
  telephone_number: string | number = 0;
  cdt = '';
  /** Id of an image document. */
  logo_photo = '';
  responsible_person = new ResponsiblePerson();
  procurement_manager = new ProcurementManager();
  /** E-mail addresses of the client's users who may work on the ship. */
  assigned_to: string[] = [];

  /** The reports name both; the server fills them in. */
  declare city?: string;
  declare postal?: string;
}
