import { ResponsiblePerson, ShipClientModel } from '../../models/ships/ship-client-model';
import { assignedUsers } from '../rights/client-access';
import type { FileEntry } from '../../models/pictures/chosen-file';

/** A ship's client as a form has it. */
export type ClientEntries = Omit<ShipClientModel, 'telephone_number' | 'assigned_to' | 'logo_photo'> & {
  readonly telephone_number: string;
  readonly assigned_to: string[];
  readonly logo_photo: FileEntry;
};

export function entriesOfClient(client: ShipClientModel): ClientEntries {
  const telephone_number = String(client.telephone_number || '');
  return { ...client, telephone_number, assigned_to: [...assignedUsers(client)] };
}

/**
 * What becomes of a client when its form is saved. The contact answers for the inventory on board until somebody is
 * nominated, and again when the contact changes.
 */
export function withResponsiblePerson(
  client: ShipClientModel,
  changes: Partial<ShipClientModel>,
): Partial<ShipClientModel> {
  const { contact_name: full_name, contact: email, telephone_number } = { ...client, ...changes };
  const isSameContact =
    full_name === client.contact_name && email === client.contact && telephone_number === client.telephone_number;
  if (isSameContact && isNominated(client.responsible_person)) return changes;
  const contact = { full_name, email, phone_number: String(telephone_number) };
  return { ...changes, responsible_person: { ...new ResponsiblePerson(), ...client.responsible_person, ...contact } };
}

function isNominated(person: ResponsiblePerson | undefined): boolean {
  return Boolean(person?.full_name || person?.email);
}
