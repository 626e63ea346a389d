/** On a picture, measured in parts of its width and height. */
export interface Point {
  readonly x: number;
  readonly y: number;
}

/** How a picture is shown: how much larger than at rest, and how far moved, in parts of its width and height. */
export interface Zoom extends Point {
  readonly scale: number;
}

/** Where fingers hold the view: their middle, seen from the middle of the view, and how far apart they are. */
export interface Grip extends Point {
  readonly spread: number;
}

export const AT_REST: Zoom = { scale: 1, x: 0, y: 0 };
const LARGEST_STEP = 4;

/** What the fingers hold stays under them. */
export function zoomBetween(zoom: Zoom, from: Grip, to: Grip): Zoom {
  const factor = to.spread / from.spread;
  const scale = zoom.scale * factor;
  return withinPicture({
    scale,
    x: zoom.x + (to.x - factor * from.x) / scale,
    y: zoom.y + (to.y - factor * from.y) / scale,
  });
}

/** One step of the zoom buttons. */
export function zoomByStep(zoom: Zoom, step: 1 | -1): Zoom {
  return withinPicture({ ...zoom, scale: Math.min(zoom.scale + step, LARGEST_STEP) });
}

/** What of the picture lies at a point that is seen from the middle of the view. */
export function pictureAt({ scale, x, y }: Zoom, seen: Point): Point {
  return { x: seen.x / scale - x + 0.5, y: seen.y / scale - y + 0.5 };
}

/** Brings a point of the picture as near to the middle of the view as its edges allow. */
export function centredOn({ scale }: Zoom, { x, y }: Point): Zoom {
  return withinPicture({ scale, x: 0.5 - x, y: 0.5 - y });
}

/** Never smaller than at rest, and never moved so far that an edge comes inside the place that it has at rest. */
function withinPicture({ scale, x, y }: Zoom): Zoom {
  if (scale <= 1) return AT_REST;
  const limit = (scale - 1) / (2 * scale);
  return { scale, x: Math.max(-limit, Math.min(x, limit)), y: Math.max(-limit, Math.min(y, limit)) };
}
