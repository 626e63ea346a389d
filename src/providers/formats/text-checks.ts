import { GlobalValidators } from '../../models/global-validators';

const EMAIL = new RegExp(GlobalValidators.EMAIL_REGEX);
const NUMBER = /^([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?)?$/i;
const NON_ASCII = /[\u0080-\uffff]/g;

export function isValidEmailId(value: unknown): boolean {
  return EMAIL.test(String(value).toLowerCase());
}

/** An empty text counts as a number, an absent value doesn't. */
export function isNumber(value: unknown): boolean {
  return value != null && NUMBER.test(String(value).trim());
}

export function isASCII(text: string | null | undefined): boolean {
  return removeNonAsciiChara(text ?? '') === (text ?? '');
}

export function removeNonAsciiChara(text: string): string {
  return text.replace(NON_ASCII, '');
}
