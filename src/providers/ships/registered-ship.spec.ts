import { particularsOf, worthFillingIn } from './registered-ship';

describe('What the ship register tells', () => {
  afterEach(() => vi.unstubAllEnvs());

  it.each<[string, { told: string; before?: string; current: string; isFree: boolean }, string | undefined]>([
    ['fills an empty field', { told: 'Heron', current: '', isFree: true }, 'Heron'],
    ['takes the place of what stood there before', { told: 'Heron', current: 'Tern', isFree: true }, 'Heron'],
    ['keeps what was typed meanwhile', { told: 'Heron', current: 'Tern', isFree: false }, undefined],
    ['empties nothing', { told: '', current: 'Tern', isFree: true }, undefined],
    ['leaves nothing of another ship', { told: '', before: 'Tern', current: 'Tern', isFree: false }, ''],
  ])('%s', (_what, { told, before, current, isFree }, expected) => {
    expect(worthFillingIn({ name: told }, { name: before }, { name: current }, () => isFree).name).toBe(expected);
  });

  it.each([
    ['2019-01-31T00:00:00', '31/01/2019'],
    ['2019-01-31T00:00:00.000Z', '31/01/2019'],
    ['2019-01-31T00:00:00+01:00', '31/01/2019'],
    ['31/01/2019', '31/01/2019'],
    ['unknown', ''],
    [null, ''],
  ])('gives %o as the day %o, also in America', (deliveryDate, expected) => {
    vi.stubEnv('TZ', 'America/Los_Angeles');
    expect(particularsOf({ deliveryDate }).date_of_delivery).toBe(expected);
  });
});
