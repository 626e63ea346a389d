import { arrangementSize, isTooLargeForArrangement, thumbnailSize } from './picture-size';

const size = (text: string) => {
  const [width, height] = text.split('x').map(Number);
  return { width, height };
};

describe('Picture sizes', () => {
  it.each([
    ['4000x3000', '400x300'],
    ['3000x4000', '300x400'],
    ['2000x2000', '400x400'],
    ['200x100', '200x100'],
    ['9000x20', '400x1'],
  ])('make a thumbnail of %s %s', (picture, thumbnail) => {
    expect(thumbnailSize(size(picture))).toEqual(size(thumbnail));
  });

  it.each([
    ['5000x2500', '3500x1750'],
    ['2000x4000', '1750x3500'],
    ['3501x3501', '3500x3500'],
  ])('bring a general arrangement of %s down to %s', (picture, arrangement) => {
    expect(isTooLargeForArrangement(size(picture))).toBe(true);
    expect(arrangementSize(size(picture))).toEqual(size(arrangement));
  });

  it.each(['3500x3500', '3000x2000'])('leave a general arrangement of %s alone', (picture) => {
    expect(isTooLargeForArrangement(size(picture))).toBe(false);
  });
});
