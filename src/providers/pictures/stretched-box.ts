import type { Box } from './marks';
import type { Point } from './zoom';

/** Which sides of a box a handle takes along; none stands for a handle in the middle of the other two. */
export interface Handle {
  readonly x?: 'left' | 'right';
  readonly y?: 'top' | 'bottom';
}

export const HANDLES: readonly Handle[] = [
  { x: 'left', y: 'top' },
  { y: 'top' },
  { x: 'right', y: 'top' },
  { x: 'left' },
  { x: 'right' },
  { x: 'left', y: 'bottom' },
  { y: 'bottom' },
  { x: 'right', y: 'bottom' },
];

/** The box after its handle was moved to the point, the opposite sides staying where they are. */
export function stretched({ x, y, width, height }: Box, handle: Handle, to: Point): Box {
  const xs = { left: x, right: x + width, ...(handle.x && { [handle.x]: to.x }) };
  const ys = { top: y, bottom: y + height, ...(handle.y && { [handle.y]: to.y }) };
  return {
    x: Math.min(xs.left, xs.right),
    y: Math.min(ys.top, ys.bottom),
    width: Math.abs(xs.right - xs.left),
    height: Math.abs(ys.bottom - ys.top),
  };
}

/** Where on the box the handle sits. */
export function handleAt({ x, y, width, height }: Box, handle: Handle): Point {
  const along = { left: 0, top: 0, middle: 0.5, right: 1, bottom: 1 };
  return { x: x + width * along[handle.x ?? 'middle'], y: y + height * along[handle.y ?? 'middle'] };
}
