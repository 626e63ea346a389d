import { randomStr } from './random-id';
import { removeNonAsciiChara } from './text-checks';

const SPECIAL = /[&/\\#,+()$~%'":.;*?<>{} ]/g;

/** What follows the name's last dot, in small letters; empty without a dot. */
export function fileType(name: string): string {
  return name.includes('.') ? name.slice(name.lastIndexOf('.') + 1).toLowerCase() : '';
}

/** The name under which a file that the user picked is kept: plain characters after a random prefix. */
export function removeSpecialCharacters(fileName: string): string {
  const name = fileName.replaceAll('PDF', 'pdf').replaceAll(' ', '_');
  const dot = name.lastIndexOf('.');
  const base = removeNonAsciiChara(name.slice(0, Math.max(dot, 0)).replace(SPECIAL, ''));
  const extension = fileType(name) === 'pdf' ? 'pdf' : name.slice(dot + 1);
  return `${randomStr(6)}_${base}.${extension}`;
}

/** Without what makes a stored file's name the only one of its kind. */
export function shownName(fileName: string): string {
  return fileName.replace(/^[A-Za-z0-9]{6}_(?=[^.])/, '');
}
