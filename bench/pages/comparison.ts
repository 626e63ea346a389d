/** How long something takes, as a share of what it is held against. */
export interface Comparison {
  readonly name: string;
  readonly ratio: number;
  /** The greatest ratio that passes. */
  readonly limit: number;
  /** The two times. */
  readonly detail: string;
}

type Task = () => unknown;

/**
 * Runs the two tasks by turns and compares their fastest rounds: whatever else the machine does in the meantime slows
 * both.
 */
export async function compare(
  name: string,
  limit: number,
  measured: Task,
  against: Task,
  rounds = 5,
): Promise<Comparison> {
  let fastest = Infinity;
  let reference = Infinity;
  for (let round = 0; round < rounds; round++) {
    reference = Math.min(reference, await time(against));
    fastest = Math.min(fastest, await time(measured));
  }
  return { name, limit, ratio: fastest / reference, detail: `${inWords(fastest)} against ${inWords(reference)}` };
}

export async function time(task: Task): Promise<number> {
  const start = performance.now();
  await task();
  return performance.now() - start;
}

export function inWords(milliseconds: number): string {
  return `${milliseconds.toPrecision(3)} ms`;
}
