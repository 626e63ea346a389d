import type { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import type { FileEntry } from '../../models/pictures/chosen-file';
import type { FiledFields } from '../pictures/chosen-files';

interface Files {
  readonly ship_photo: FileEntry;
  /** The general arrangement as a picture. */
  readonly arrangement: FileEntry;
  readonly ship_general_arrangement_pdf: FileEntry;
}

/** A ship's particulars as a form has them. */
export type GeneralDetailsEntries = Omit<ShipGeneralDetailsModel, keyof Files | 'ship_general_arrangements'> & Files;

export function entriesOf(details: ShipGeneralDetailsModel): GeneralDetailsEntries {
  const { ship_general_arrangements: [arrangement = ''] = [] } = details;
  return { ...details, arrangement };
}

/** The entries as they are stored. A ship's numbers are compared and make up its channel: they have one spelling. */
export function tidied(entries: Partial<GeneralDetailsEntries>): Partial<GeneralDetailsEntries> {
  const tidy = { ...entries };
  for (const name of ['ship_name', 'flag'] as const) tidy[name] &&= tidy[name].trim();
  for (const name of ['ship_reg_no', 'ship_imo_no'] as const) tidy[name] &&= tidy[name].trim().toUpperCase();
  return tidy;
}

/** What a record that names its files by id becomes by these entries. */
export function fieldsOf(
  { arrangement, ...fields }: FiledFields<Partial<GeneralDetailsEntries>>['fields'],
  { ship_general_arrangements: [, ...others] = [] }: ShipGeneralDetailsModel,
): Partial<ShipGeneralDetailsModel> {
  return arrangement === undefined ? fields : { ...fields, ship_general_arrangements: [arrangement, ...others] };
}
