import type { Comparison } from '../pages/comparison.ts';

/** In milliseconds. */
export async function timed(action: () => Promise<void>): Promise<number> {
  const start = performance.now();
  await action();
  return performance.now() - start;
}

export function within(limit: number, time: number, name: string): Comparison {
  return { name, ratio: time / limit, limit: 1, detail: `${inSeconds(time)} of ${inSeconds(limit)}` };
}

function inSeconds(milliseconds: number): string {
  return `${(milliseconds / 1000).toFixed(1)} s`;
}
