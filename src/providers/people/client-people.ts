import { ProcurementManager, ResponsiblePerson, ShipClientModel } from '../../models/ships/ship-client-model';

/** What a screen shows and changes of the people who work for a client. */
export type ShownManager = Pick<ProcurementManager, 'full_name' | 'email' | 'phone_number'>;
export type ShownPerson = ShownManager & Pick<ResponsiblePerson, 'position'>;

type Client = Partial<ShipClientModel>;

/** Ways in which documents say that they hold nothing. */
const NOTHING: readonly unknown[] = [undefined, null, '', 'null', 'fail'];

/** Who answers for the inventory on board. The client's contact stands in for whatever isn't known of that person. */
export function responsiblePersonOf(client: Client): ShownPerson {
  const person = known(client.responsible_person);
  const contact = contactOf(client);
  return {
    full_name: known(person?.full_name) ?? contact.full_name,
    position: person?.position ?? '',
    email: known(person?.email) ?? contact.email,
    phone_number: known(person?.phone_number) ?? contact.phone_number,
  };
}

/** Who buys for the ship. The client's contact stands in for nobody, not for somebody of whom nothing is known. */
export function procurementManagerOf(client: Client): ShownManager {
  const manager = known(client.procurement_manager);
  if (!manager) return contactOf(client);
  const { full_name = '', email = '', phone_number = '' } = manager;
  return { full_name, email, phone_number };
}

/** The person on board as to be stored: as shown, but for the changes. */
export function changedResponsiblePerson(
  client: Client,
  changes: Partial<ShownPerson>,
  now: string,
): ResponsiblePerson {
  const person = known(client.responsible_person) ?? { ...new ResponsiblePerson(), cdt: now };
  return { ...person, ...responsiblePersonOf(client), ...changes, mdt: now };
}

export function changedProcurementManager(
  client: Client,
  changes: Partial<ShownManager>,
  now: string,
): ProcurementManager {
  const manager = known(client.procurement_manager) ?? { ...new ProcurementManager(), cdt: now };
  return { ...manager, ...procurementManagerOf(client), ...changes, mdt: now };
}

function contactOf({ contact_name = '', contact = '', telephone_number }: Client): ShownManager {
  return { full_name: contact_name, email: contact, phone_number: String(telephone_number ?? '') };
}

function known<T>(value: T | undefined): T | undefined {
  return NOTHING.includes(value) ? undefined : value;
}
