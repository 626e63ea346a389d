import { Selector, matcher } from './selector';

const SHIP = { type: 'ship', status: 0, cdt: '2024', client: null };

describe('matcher', () => {
  it.each<[wanted: boolean, selector: Selector]>([
    [true, { type: 'ship' }],
    [true, { type: { $eq: 'ship' }, status: 0 }],
    [false, { type: 'ship', status: '0' }],
    [false, { status: false }],
    [true, { type: { $in: ['image', 'ship'] } }],
    [false, { type: { $in: [] } }],
    [true, { cdt: { $exists: true }, mdt: { $exists: false } }],
    [false, { mdt: { $exists: true } }],
    [true, { cdt: { $gt: null } }],
    [false, { mdt: { $gt: null } }],
    [true, { cdt: { $gt: '2023' } }],
    [false, { cdt: { $gt: 2023 } }],
    [true, { $or: [{ type: 'image' }, { status: 0 }] }],
    [false, { $or: [] }],
    [true, { $and: [{ type: 'ship' }, { status: 0 }] }],
    [false, { type: 'image', $and: [{ status: 0 }] }],
  ])('answers %s to %j', (wanted, selector) => {
    expect(matcher(selector)(SHIP)).toBe(wanted);
  });

  it('matches nothing by an absent value', () => {
    const selectors: Selector[] = [
      { mdt: undefined },
      { mdt: { $eq: undefined } },
      { mdt: { $in: [undefined] } },
      { mdt: {} },
    ];
    for (const selector of selectors) {
      expect(matcher(selector)(SHIP)).toBe(false);
      expect(matcher({ type: 'ship', $or: [selector, { status: 1 }] })(SHIP)).toBe(false);
    }
  });

  it('refuses an operator that it does not know', () => {
    expect(() => matcher({ type: { $regex: 's' } as never })).toThrow();
  });
});
