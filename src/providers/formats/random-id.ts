const DIGITS = '0123456789';
const LETTERS_AND_DIGITS = `ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz${DIGITS}`;

export function randomStr(length: number): string {
  return draw(length, LETTERS_AND_DIGITS);
}

export function randomNumber(length: number): string {
  return draw(length, DIGITS);
}

function draw(length: number, alphabet: string): string {
  return Array.from({ length }, () => alphabet[Math.floor(Math.random() * alphabet.length)]).join('');
}
