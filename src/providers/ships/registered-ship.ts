import { chagneDateFormat } from '../formats/time-stamp';
import { ClientTypeData } from '../value-lists/ship-lists';

/** What the ship register tells of a ship. Any of it may be missing. */
export type RegisteredShip = Readonly<Record<string, string | number | null | undefined>>;

/** The register's name for each field of a form. */
type Names<Field extends string> = Readonly<Record<Field, string>>;

const DAY = /^\d\d\/\d\d\/\d{4}$/;
/** Of a text that means a whole day: west of the register's time zone, it would tell the day before. */
const MIDNIGHT = /T00:00(:00(\.0+)?)?(Z|[+-]\d\d:?\d\d)$/;

const PARTICULARS = {
  ship_reg_no: 'registerNumber',
  ship_imo_no: 'imoNumber',
  ship_name: 'name',
  flag: 'shipFlag',
  connectingDistrict: 'connectingDistrict',
  connectingDistrictCode: 'connectingDistrictCode',
  distinctive_n_letter: 'distinctiveNLetters',
  port_of_registry: 'registrationPort',
  ship_type: 'type',
  gross_tonnage: 'tonnage',
  ship_builder_name: 'builderName',
  ship_owner_name: 'ownerName',
  date_of_delivery: 'deliveryDate',
};

type ClientNames = Names<'company_name' | 'address' | 'contact' | 'telephone_number'>;

const MANAGER: ClientNames = {
  company_name: 'managerName',
  address: 'managerAddress',
  contact: 'managerEmailId',
  telephone_number: 'managerTelNumber',
};
const OWNER: ClientNames = {
  company_name: 'ownerName',
  address: 'regOwnerAddress',
  contact: 'regOwnerEmailId',
  telephone_number: 'regOwnerTelNumber',
};
const BUILDER: ClientNames = {
  company_name: 'builderName',
  address: 'shipBuilderAddress',
  contact: 'shipBuilderEmailId',
  telephone_number: 'shipBuilderTelNumber',
};

export function particularsOf(ship: RegisteredShip) {
  const particulars = read(ship, PARTICULARS);
  const date = chagneDateFormat(particulars.date_of_delivery.replace(MIDNIGHT, ''));
  return { ...particulars, date_of_delivery: DAY.test(date) ? date : '' };
}

/** The ship's manager, owner or builder, whichever the client is. */
export function clientOf(ship: RegisteredShip, clientType: string) {
  return read(ship, [MANAGER, OWNER][ClientTypeData.indexOf(clientType)] ?? BUILDER);
}

/**
 * Those of the register's texts that go into a form. `isFree` tells the fields in which nobody has typed meanwhile. What the
 * register doesn't tell stays as it is, unless it is left of what was told `before`, of another ship or company.
 */
export function worthFillingIn<Field extends string>(
  told: Readonly<Record<Field, string>>,
  before: Partial<Record<Field, string>>,
  current: Partial<Record<Field, unknown>>,
  isFree: (field: Field) => boolean,
): Partial<Record<Field, string>> {
  const isWorth = (field: Field) => current[field] === before[field] || (told[field] !== '' && isFree(field));
  const fields = (Object.keys(told) as Field[]).filter(isWorth);
  return Object.fromEntries(fields.map((field) => [field, told[field]])) as Partial<Record<Field, string>>;
}

function read<Field extends string>(ship: RegisteredShip, names: Names<Field>): Record<Field, string> {
  const fields = Object.entries<string>(names).map(([field, name]) => [field, String(ship[name] ?? '').trim()]);
  return Object.fromEntries(fields) as Record<Field, string>;
}
