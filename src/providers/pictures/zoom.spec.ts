import { AT_REST, Grip, Zoom, pictureAt, zoomBetween, zoomByStep } from './zoom';

const MIDDLE: Grip = { x: 0, y: 0, spread: 1 };

describe('zoom', () => {
  it.each<[string, Zoom, Grip, Grip, Zoom]>([
    ['doesn’t move a whole picture', AT_REST, MIDDLE, { x: 0.4, y: 0.2, spread: 1 }, AT_REST],
    ['never shrinks below the whole picture', { scale: 2, x: 0.2, y: 0 }, MIDDLE, { ...MIDDLE, spread: 0.3 }, AT_REST],
    [
      'follows one finger until the picture’s edge',
      { scale: 2, x: 0, y: 0 },
      MIDDLE,
      { x: 0.2, y: -3, spread: 1 },
      { scale: 2, x: 0.1, y: -0.25 },
    ],
    [
      'keeps to the same edge when it shrinks',
      { scale: 3, x: -1 / 3, y: 0 },
      MIDDLE,
      { ...MIDDLE, spread: 2 / 3 },
      { scale: 2, x: -0.25, y: 0 },
    ],
  ])('%s', (_, zoom, from, to, expected) => {
    const moved = zoomBetween(zoom, from, to);
    expect(moved.scale).toBeCloseTo(expected.scale);
    expect(moved.x).toBeCloseTo(expected.x);
    expect(moved.y).toBeCloseTo(expected.y);
  });

  it('keeps under two fingers what they hold', () => {
    const start = { scale: 2, x: 0.1, y: -0.05 };
    const [from, to] = [
      { x: 0.1, y: 0.2, spread: 100 },
      { x: 0.15, y: 0.1, spread: 170 },
    ];
    const held = pictureAt(start, from);
    const seen = pictureAt(zoomBetween(start, from, to), to);
    expect([seen.x, seen.y]).toEqual([expect.closeTo(held.x), expect.closeTo(held.y)]);
  });

  it.each([
    [1, -1, 1],
    [1, 1, 2],
    [3.2, 1, 4],
    [4, 1, 4],
    [6, -1, 4],
  ] as const)('goes from %d by %d step to %d', (scale, step, expected) => {
    expect(zoomByStep({ scale, x: 0, y: 0 }, step).scale).toBe(expected);
  });

  it('finds the picture’s own point behind a point of the view', () => {
    expect(pictureAt(AT_REST, MIDDLE)).toEqual({ x: 0.5, y: 0.5 });
    expect(pictureAt({ scale: 2, x: 0.1, y: 0 }, MIDDLE)).toEqual({ x: 0.4, y: 0.5 });
  });
});
