import { DocumentType, channel_type } from '../../models/app-constants/document-types';

const TIME_DIGITS = 11;
const RANDOM_BYTES = 12;

const { USERPROFILE_CHANNEL, USER_CHANNEL, SHIP_CHANNEL, INSPECTION_CHANNEL } = channel_type;

let latest = 0;

/**
 * An id that no other device makes. Ids sort in time's order, and with them the documents of a full read: those that are
 * made at once keep the order in which they were made.
 */
export function newDocumentId(): string {
  latest = Math.max(Date.now(), latest + 1);
  const random = crypto.getRandomValues(new Uint8Array(RANDOM_BYTES));
  return hex(latest).padStart(TIME_DIGITS, '0') + Array.from(random, (byte) => hex(byte).padStart(2, '0')).join('');
}

/**
 * The id of a new document. One that exists once for its parent, such as a user's profile, is named after that: devices
 * that create it apart mean the same document.
 */
export function idFor(type: string, parent: string): string {
  const existsOnce = type === DocumentType.USER_PROFILE || type === DocumentType.LAST_ACCESSED_SHIP;
  return existsOnce && parent ? onlyIdFor(type, parent) : newDocumentId();
}

/** The id of a record that exists once for its owner, whichever device creates it. */
export function onlyIdFor(type: string, owner: string): string {
  return `${type}_${owner}`;
}

function hex(number: number): string {
  return number.toString(16);
}

/** Who receives a new document, by its type. The parent is a user name, a ship's key or an inspection's id. */
export function channelOf(type: string, id: string, parent: string): string {
  switch (type) {
    case DocumentType.USER_PROFILE:
    case DocumentType.LAST_ACCESSED_SHIP:
      return USERPROFILE_CHANNEL + parent;
    case DocumentType.USER:
      return USER_CHANNEL + id;
    case DocumentType.SHIP:
    case DocumentType.I_GENERAL_DETAILS:
    case DocumentType.I_CLIENT:
    case DocumentType.I_RESPONSIBLE_PERSON:
    case DocumentType.IHM_LIBRARY:
    case DocumentType.SHIPASSIGNMENT:
      return SHIP_CHANNEL + parent;
    case DocumentType.INSPECTION:
      return INSPECTION_CHANNEL + id;
    default:
      return INSPECTION_CHANNEL + parent;
  }
}

/** Who receives the document of a photo or PDF file, by what the file belongs to. */
export function channelOfFile(owner: string, parent: string): string {
  return (owner === DocumentType.SHIP ? SHIP_CHANNEL : INSPECTION_CHANNEL) + parent;
}
