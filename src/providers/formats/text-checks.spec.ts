import { isASCII, isNumber, isValidEmailId, removeNonAsciiChara } from './text-checks';

it.each([
  ['', true],
  ['  ', true],
  [' 12 ', true],
  ['-1.5e3', true],
  ['.5', true],
  [7, true],
  ['1,5', false],
  ['12kg', false],
  ['0x1f', false],
  ['Infinity', false],
  [undefined, false],
  [null, false],
])('tells whether %j is a number: %s', (value, expected) => {
  expect(isNumber(value)).toBe(expected);
});

it.each([
  ['Ada.Lovelace@Example.COM', true],
  ['"ada lovelace"@example.com', true],
  ['ada@[192.168.0.1]', true],
  ['ada..lovelace@example.com', false],
  ['ada@localhost', false],
  ['ada@example.c', false],
  ['ada@example.c0m', false],
  [undefined, false],
])('tells whether %j is an e-mail address: %s', (value, expected) => {
  expect(isValidEmailId(value)).toBe(expected);
});

it('knows and removes characters beyond ASCII', () => {
  expect([undefined, '', 'deck 1~', 'café', 'ship 🚢'].map(isASCII)).toEqual([true, true, true, false, false]);
  expect(removeNonAsciiChara('Pont supérieur 🚢!')).toBe('Pont suprieur !');
});
