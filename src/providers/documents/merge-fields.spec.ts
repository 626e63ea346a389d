import { mergeFields } from './merge-fields';

describe('mergeFields', () => {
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
    expect(mergeFields(base, newer, older)).toEqual(merged);
  });
});
