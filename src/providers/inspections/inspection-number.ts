import { randomStr } from '../formats/random-id';
import { getCurrentYear } from '../formats/time-stamp';

/** What an inspection number is made of; absent while its document isn't on this device. */
export interface NumberParts {
  readonly surveyCentre: string | undefined;
  /** Stays empty for a ship without one. */
  readonly imoNumber: string | undefined;
}

/** The number of an inspection whose set-up is finished: one that it has already stays, whatever has changed since. */
export function finalNumber(current = '', parts: NumberParts): string {
  return current || makeNumber('', parts);
}

/** The number after the survey centre was saved: another centre makes it anew, with the same ending. */
export function numberForCentre(current = '', parts: NumberParts): string {
  const [centre] = current.split('/');
  return centre?.toUpperCase() === parts.surveyCentre?.toUpperCase() ? current : makeNumber(current, parts);
}

/** Without all its parts there is no new number. */
function makeNumber(current: string, { surveyCentre, imoNumber }: NumberParts): string {
  if (!surveyCentre || imoNumber === undefined) return current;
  const ending = current.split('/').at(-1) || randomStr(3);
  return [surveyCentre.toUpperCase(), getCurrentYear(), imoNumber, ending].join('/');
}
