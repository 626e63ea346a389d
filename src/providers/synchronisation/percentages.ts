/** How far a run is, in per cent, once it has the list of ships, their documents, and those of their inspections. */
interface Percentages {
  readonly shipList: number;
  readonly ships: number;
  readonly inspections: number;
}

export const DESKTOP: Percentages = { shipList: 10, ships: 25, inspections: 50 };
/** Here the files follow. */
export const DEVICE: Percentages = { shipList: 2, ships: 5, inspections: 20 };

/** When the file at this place of the list has come. */
export function downloaded(index: number, count: number): number {
  return 20 + Math.floor((50 * index) / count);
}

/** When the file at this place of the list has gone. */
export function uploaded(index: number, count: number): number {
  return 70 + Math.floor((30 * index) / count);
}
