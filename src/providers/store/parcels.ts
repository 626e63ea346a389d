import type { Revision } from './revision-graph';

/** About so much is sent at a time: a slow connection brings it through before it breaks. */
const WEIGHT = 100_000;
/** A request for documents should be answered in about so many milliseconds. */
const ANSWER_TIME = 3000;
const FIRST_COUNT = 50;
const HIGHEST_COUNT = 1000;

/** How many documents are asked for at a time: what they weigh shows only when they come. */
export class Pace {
  count = FIRST_COUNT;

  async follow<T>(request: Promise<T>): Promise<T> {
    const start = Date.now();
    const answer = await request;
    const factor = ANSWER_TIME / Math.max(Date.now() - start, 1);
    this.count = Math.min(Math.max(Math.floor(this.count * Math.min(factor, 4)), 1), HIGHEST_COUNT);
    return answer;
  }
}

/** Parcels of about the same weight; the revisions of one document stay together. */
export function packed(revisions: readonly Revision[]): Revision[][] {
  const parcels: Revision[][] = [];
  let weight = WEIGHT;
  let last: string | undefined;
  for (const revision of revisions) {
    if (weight >= WEIGHT && revision._id !== last) {
      parcels.push([]);
      weight = 0;
    }
    parcels.at(-1)?.push(revision);
    weight += JSON.stringify(revision).length;
    last = revision._id;
  }
  return parcels;
}

/** Hands over all of them at once or, when the receiver takes offence at that, by halves; completes with those at fault. */
export async function handOver<T>(
  entries: readonly T[],
  receive: (entries: readonly T[]) => Promise<void>,
  isOffence: (error: unknown) => boolean,
): Promise<T[]> {
  try {
    if (entries.length) await receive(entries);
    return [];
  } catch (error) {
    if (!isOffence(error)) throw error;
    if (entries.length === 1) return [...entries];
    const middle = Math.ceil(entries.length / 2);
    const first = await handOver(entries.slice(0, middle), receive, isOffence);
    return [...first, ...(await handOver(entries.slice(middle), receive, isOffence))];
  }
}
