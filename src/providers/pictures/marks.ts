import type { Size } from '../files/picture-size';
import type { Point } from './zoom';

/** What a tap leaves on the picture: the one circle that tags a spot, or one more box that shades an area. */
export type MarkingMode = 'tag' | 'shade';

/** A rectangle in the marking area's pixels. */
export interface Box extends Point, Size {}

/** What has been marked. There is either a circle or there are boxes; the last of them lies on top. */
export interface Marks {
  readonly circle?: Box;
  readonly boxes: readonly Box[];
  /** The box on which the tools work, by its place in the list. */
  readonly selected?: number;
  /** Whether the user has picked it out among the others. */
  readonly isPicked?: boolean;
}

export const NO_MARKS: Marks = { boxes: [] };

const LARGEST_WIDTH = 500;
const CIRCLE_SIZE = 30;
/** So much larger is a new box than a circle would be. */
const BOX_SURPLUS = 10;

/**
 * The marking area has the picture's proportions and a size that doesn't depend on the screen: the same tap leaves the same
 * mark everywhere.
 */
export function markingArea({ width, height }: Size): Size {
  const scale = Math.min(1, LARGEST_WIDTH / width);
  return { width: width * scale, height: height * scale };
}

/** The marks after a tap on the picture; the point is given in parts of its width and height. */
export function afterTap(marks: Marks, mode: MarkingMode, area: Size, tapped: Point): Marks {
  const point = { x: tapped.x * area.width, y: tapped.y * area.height };
  const size = (CIRCLE_SIZE * Math.max(area.width, area.height, LARGEST_WIDTH)) / LARGEST_WIDTH;
  if (marks.circle && holds(marks.circle, point)) return marks;
  const hit = marks.boxes.findLastIndex((box) => holds(box, point));
  const corner = marks.boxes[hit] ?? { x: point.x - size / 2, y: point.y - size / 2 };
  if (mode === 'tag') return { circle: squareAt(corner, size), boxes: [] };
  if (hit >= 0) return { ...marks, selected: hit, isPicked: true };
  return { boxes: [...marks.boxes, squareAt(corner, size + BOX_SURPLUS)], selected: marks.boxes.length };
}

export function resizeSelected(marks: Marks, size: Partial<Size>): Marks {
  return { ...marks, boxes: marks.boxes.map((box, index) => (index === marks.selected ? { ...box, ...size } : box)) };
}

export function deleteSelected({ boxes, selected }: Marks): Marks {
  return { boxes: boxes.filter((_, index) => index !== selected) };
}

function squareAt({ x, y }: Point, size: number): Box {
  return { x, y, width: size, height: size };
}

function holds(box: Box, { x, y }: Point): boolean {
  return x >= box.x && x <= box.x + box.width && y >= box.y && y <= box.y + box.height;
}
