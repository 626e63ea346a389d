import type { Box, Marks } from './marks';

/** A piece of a mark, for the screen and the stored picture alike. */
export interface Shape {
  /** In the notation of SVG paths. */
  readonly path: string;
  readonly fill: string;
  readonly stroke: string;
  readonly strokeWidth: number;
}

const NOTHING = 'transparent';
const RING = { fill: NOTHING, stroke: '#d3002d', strokeWidth: 3 };
/** Lets the ring stand out from dark pictures too. */
const RIM = { fill: NOTHING, stroke: '#ffffff', strokeWidth: 6 };
const SHADE = { fill: 'rgb(0 0 255 / 30%)', border: 'rgb(0 0 139 / 28%)' };
const PICKED_SHADE = { fill: 'rgb(255 0 0 / 30%)', border: 'rgb(0 0 139 / 9%)' };
const BORDER_WIDTH = 3;

export function shapesOf({ circle, boxes, selected, isPicked }: Marks): readonly Shape[] {
  const ring = circle ? [RIM, RING].map((look) => ({ path: circlePath(circle), ...look })) : [];
  return [...ring, ...boxes.flatMap((box, index) => shadeOf(box, isPicked && index === selected))];
}

function shadeOf(box: Box, isPicked = false): Shape[] {
  const { fill, border } = isPicked ? PICKED_SHADE : SHADE;
  return [
    { path: boxPath(box, 0), fill, stroke: NOTHING, strokeWidth: 1 },
    { path: boxPath(box, BORDER_WIDTH / 2), fill: NOTHING, stroke: border, strokeWidth: BORDER_WIDTH },
  ];
}

function circlePath({ x, y, width, height }: Box): string {
  const radius = (width - RIM.strokeWidth) / 2;
  const half = (direction: 1 | -1) => `a ${radius} ${radius} 0 0 0 ${direction * 2 * radius} 0`;
  return `M ${x + RIM.strokeWidth / 2} ${y + height / 2} ${half(1)} ${half(-1)} Z`;
}

function boxPath({ x, y, width, height }: Box, inset: number): string {
  return `M ${x + inset} ${y + inset} h ${width - 2 * inset} v ${height - 2 * inset} h ${2 * inset - width} Z`;
}
