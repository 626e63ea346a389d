import { finalNumber, numberForCentre } from './inspection-number';

describe('Inspection number', () => {
  beforeAll(() => vi.useFakeTimers({ now: new Date(2024, 5, 1) }));
  afterAll(() => vi.useRealTimers());

  const parts = { surveyCentre: 'abcd', imoNumber: '1234567' };

  it.each([
    ['begins anew with another centre and keeps its ending', 'EFGH/2021/7654321/x7Q', parts, 'ABCD/2024/1234567/x7Q'],
    ['stays while the centre differs in case only', 'ABCD/2021/7654321/x7Q', parts, 'ABCD/2021/7654321/x7Q'],
    ['has an empty part for a ship without IMO number', 'E/2021/7/x7Q', { ...parts, imoNumber: '' }, 'ABCD/2024//x7Q'],
    ['waits for the ship', 'EFGH/2021/7/x7Q', { ...parts, imoNumber: undefined }, 'EFGH/2021/7/x7Q'],
    ['waits for the centre', '', { ...parts, surveyCentre: undefined }, ''],
  ])('%s', (_what, current, parts, expected) => {
    expect(numberForCentre(current, parts)).toBe(expected);
  });

  it('is made for an inspection that has none, and final once it is there', () => {
    expect(numberForCentre(undefined, parts)).toMatch(/^ABCD\/2024\/1234567\/[A-Za-z0-9]{3}$/);
    expect(finalNumber('', parts)).toMatch(/^ABCD\/2024\/1234567\/[A-Za-z0-9]{3}$/);
    expect(finalNumber('EFGH/2021/7654321/x7Q', parts)).toBe('EFGH/2021/7654321/x7Q');
  });
});
