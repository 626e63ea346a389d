import { mergeRecords, timesAfter } from './merge-records';

describe('mergeRecords', () => {
  const base = { text: 'old', list: ['a', 'b'], where: { deck: '1', zone: '' }, photos: ['a', 'b'] };

  it.each([
    ['what either changed', { ...base, text: 'new' }, { ...base, flag: 'NO' }, { ...base, text: 'new', flag: 'NO' }],
    ['the newer of two changes', { ...base, text: 'new' }, { ...base, text: 'older' }, { ...base, text: 'new' }],
    ['a cleared field', { ...base, text: '' }, { ...base, list: [] }, { ...base, text: '', list: [] }],
    [
      'what either added to a list, without what either removed',
      { ...base, list: ['c', 'a', 'b'] },
      { ...base, list: ['b', 'd'] },
      { ...base, list: ['c', 'b', 'd'] },
    ],
    [
      'fields of a part',
      { ...base, where: { deck: '2', zone: '' } },
      { ...base, where: { deck: '1', zone: 'Aft' } },
      { ...base, where: { deck: '2', zone: 'Aft' } },
    ],
    [
      'each place of a list that has places',
      { ...base, photos: ['', 'b'] },
      { ...base, photos: ['a', 'c', 'd'] },
      { ...base, photos: ['', 'c', 'd'] },
    ],
    [
      'a list whose end is gone',
      { ...base, photos: ['a'] },
      { ...base, photos: ['c', 'b'] },
      { ...base, photos: ['c'] },
    ],
  ])('keeps %s', (_, newer, older, merged) => {
    const later = { ...newer, changed_at: { text: 2, list: 2, photos: 2, where: 2 } };
    const earlier = { ...older, changed_at: { text: 1, list: 1, photos: 1, where: 1, flag: 1 } };
    expect(mergeRecords(base, later, earlier)).toMatchObject(merged);
    expect(mergeRecords(base, earlier, later)).toEqual(mergeRecords(base, later, earlier));
  });

  it('times a change after those that it follows, also when the clock is behind', () => {
    const times = timesAfter({ a: 1, b: { c: [1] }, gone: 1, changed_at: { a: 8e12 } }, { a: 1, b: { c: [2] } });
    expect(times).toEqual({ a: 8e12, b: 8e12 + 1, gone: 8e12 + 1 });
  });
});
