const TIME_DIGITS = 11;
const RANDOM_BYTES = 12;

/** An id that no other device makes. Ids sort in time's order, and with them the documents of a full read. */
export function newDocumentId(): string {
  const random = crypto.getRandomValues(new Uint8Array(RANDOM_BYTES));
  return hex(Date.now()).padStart(TIME_DIGITS, '0') + Array.from(random, (byte) => hex(byte).padStart(2, '0')).join('');
}

function hex(number: number): string {
  return number.toString(16);
}
