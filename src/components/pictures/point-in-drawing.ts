import type { Point } from '../../providers/pictures/zoom';

/** Where in the SVG drawing the pointer is, in the drawing's own units, however it is scaled and moved. */
export function pointInDrawing({ clientX, clientY, target }: MouseEvent): Point {
  const element = target as SVGGraphicsElement;
  const drawing = element.ownerSVGElement ?? element;
  return new DOMPoint(clientX, clientY).matrixTransform(drawing.getScreenCTM()?.inverse());
}
