import { Marks, MarkingMode, NO_MARKS, afterTap, deleteSelected, markingArea, resizeSelected } from './marks';

const PHOTO = { width: 400, height: 300 };
const TALL = { width: 500, height: 800 };

/** Taps with their modes, at points in the area's pixels. */
function tap(area: typeof PHOTO, ...taps: [mode: MarkingMode, x: number, y: number][]): Marks {
  return taps.reduce(
    (marks, [mode, x, y]) => afterTap(marks, mode, area, { x: x / area.width, y: y / area.height }),
    NO_MARKS,
  );
}

describe('marks', () => {
  it('have the same size on every screen', () => {
    expect(markingArea({ width: 4000, height: 3000 })).toEqual({ width: 500, height: 375 });
    expect(markingArea(PHOTO)).toEqual(PHOTO);
    expect(tap(PHOTO, ['tag', 200, 150]).circle).toEqual({ x: 185, y: 135, width: 30, height: 30 });
    expect(tap(PHOTO, ['shade', 200, 150]).boxes).toEqual([{ x: 185, y: 135, width: 40, height: 40 }]);
    expect(tap(TALL, ['tag', 100, 100]).circle).toEqual({ x: 76, y: 76, width: 48, height: 48 });
    expect(tap(TALL, ['shade', 100, 100]).boxes).toEqual([{ x: 76, y: 76, width: 58, height: 58 }]);
  });

  it('are one circle or any number of boxes', () => {
    expect(tap(PHOTO, ['tag', 50, 50], ['tag', 200, 150])).toEqual(tap(PHOTO, ['tag', 200, 150]));
    expect(tap(PHOTO, ['tag', 50, 50], ['tag', 60, 60])).toEqual(tap(PHOTO, ['tag', 50, 50]));
    const shaded = tap(PHOTO, ['tag', 50, 50], ['shade', 100, 100], ['shade', 200, 200]);
    expect(shaded).toEqual(tap(PHOTO, ['shade', 100, 100], ['shade', 200, 200]));
    expect(shaded).toMatchObject({ boxes: [{ x: 85 }, { x: 185 }], selected: 1 });
  });

  it('become a circle where the tapped box was drawn', () => {
    const marks = tap(PHOTO, ['shade', 100, 100], ['shade', 200, 200], ['tag', 120, 120]);
    expect(marks).toEqual(tap(PHOTO, ['tag', 100, 100]));
  });

  it('change where the user picks a box, the upper one of two', () => {
    const drawn = resizeSelected(tap(PHOTO, ['shade', 100, 100], ['shade', 200, 100]), { width: 180 });
    expect(drawn.boxes).toMatchObject([{ width: 40 }, { width: 180, height: 40 }]);
    const overlapping = afterTap(resizeSelected({ ...drawn, selected: 0 }, { width: 180 }), 'shade', PHOTO, {
      x: 0.5,
      y: 0.35,
    });
    expect(overlapping).toMatchObject({ selected: 1, isPicked: true });
    const left = deleteSelected(overlapping);
    expect(left.boxes).toMatchObject([{ x: 85 }]);
    expect(resizeSelected(left, { height: 400 }).boxes).toEqual(left.boxes);
  });
});
