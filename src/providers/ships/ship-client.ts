import { ResponsiblePerson, ShipClientModel } from '../../models/ships/ship-client-model';
import type { FileEntry } from '../../models/pictures/chosen-file';

/** A ship's client as a form has it. */
export type ClientEntries = Omit<ShipClientModel, 'telephone_number' | 'logo_photo'> & {
  readonly telephone_number: string;
  readonly logo_photo: FileEntry;
};

export function entriesOfClient(client: ShipClientModel): ClientEntries {
  const telephone_number = String(client.telephone_number || '');
  return { ...client, telephone_number, assigned_to: [...client.assigned_to] };
}

/**
 * What becomes of a client when its form is saved. The contact answers for the inventory on board until somebody else is
 * nominated, and again when another contact is named.
 */
export function withResponsiblePerson(
  client: ShipClientModel,
  changes: Partial<ShipClientModel>,
): Partial<ShipClientModel> {
  const [former, contact] = [contactOf(client), contactOf({ ...client, ...changes })];
  const isSameContact = contact.full_name === former.full_name && contact.email === former.email;
  if (isSameContact && isSomebodyElse(client.responsible_person, former)) return changes;
  return { ...changes, responsible_person: { ...new ResponsiblePerson(), ...client.responsible_person, ...contact } };
}

type Contact = Pick<ResponsiblePerson, 'full_name' | 'email' | 'phone_number'>;

function contactOf({ contact_name: full_name, contact: email, telephone_number }: ShipClientModel): Contact {
  return { full_name, email, phone_number: String(telephone_number ?? '') };
}

function isSomebodyElse(person: ResponsiblePerson | undefined, contact: Contact): boolean {
  const { full_name, email, phone_number } = person ?? new ResponsiblePerson();
  const isSame = full_name === contact.full_name && email === contact.email && phone_number === contact.phone_number;
  return Boolean(full_name || email) && !isSame;
}
