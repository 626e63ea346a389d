import { HANDLES, stretched } from './stretched-box';

describe('stretched', () => {
  const box = { x: 100, y: 100, width: 40, height: 20 };

  it('moves only the sides that the handle holds', () => {
    const boxes = HANDLES.map((handle) => stretched(box, handle, { x: 110, y: 150 }));
    expect(boxes.map(({ x, y, width, height }) => [x, y, width, height])).toEqual([
      [110, 120, 30, 30],
      [100, 120, 40, 30],
      [100, 120, 10, 30],
      [110, 100, 30, 20],
      [100, 100, 10, 20],
      [110, 100, 30, 50],
      [100, 100, 40, 50],
      [100, 100, 10, 50],
    ]);
  });
});
